using System.Net;
using System.Net.Sockets;
using Common;

namespace Server.Hosts;

/// <summary>
/// A listener and its connections. The constructor adds it to the server, which opens and closes all of them.
/// </summary>
public abstract class Host : IAsyncDisposable
{
    /// <summary>
    /// The number of files that connections must leave free for the runtime, because the program ends if the runtime
    /// can't open any.
    /// </summary>
    const int SpareFiles = 64;

    static readonly int maxFiles = FilesAllowed() - SpareFiles;

    /// <summary>
    /// The largest number of connections from one address, at all listeners together, so that nobody can use up all
    /// files. It is high, because many players can share an address behind a router.
    /// </summary>
    public static readonly int MaxPerAddress = Math.Min(2000, maxFiles / 4);

    /// <summary>
    /// How many more connections without a login than with one an address can have, so that somebody without an account
    /// can't take up much of the server. The limit rises with each player who logs in, because their game also keeps
    /// connections to the web server, which never log in.
    /// </summary>
    public static readonly int MaxStrangersPerAddress = MaxPerAddress / 4;

    readonly TcpListener listener;
    readonly CancellationTokenSource closing = new();
    readonly HashSet<Connection> connections = [];

    Task accepting = Task.CompletedTask;
    bool hasLoggedProblem;

    protected Host(LocalServer server)
    {
        Server = server;
        listener = new TcpListener(server.Address, server.NextPort);
        try
        {
            listener.Start();
        }
        catch (SocketException e)
        {
            throw new StartException(
                $"The server cannot listen at {server.Address}, port {server.NextPort}: {e.Message}"
            );
        }
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        server.Add(this);
    }

    protected LocalServer Server { get; }

    public int Port { get; }
    public FaultPlan Faults { get; } = new();

    /// <summary>
    /// How long a client can be connected before it logs in, or sends its first request to the web server. The game only
    /// connects after the player has entered the password.
    /// </summary>
    public TimeSpan MaxTimeBeforeLogin { private get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>Reads until the client disconnects. The connection is closed afterwards.</summary>
    protected abstract Task Serve(Connection connection);

    /// <summary>
    /// Returns the connection of a client on this machine by the client's port, or null if there is none.
    /// </summary>
    public Connection? ConnectionFrom(int port)
    {
        lock (connections)
            foreach (var connection in connections)
                if (connection.Port == port)
                    return connection;
        return null;
    }

    /// <summary>Whether a client has disconnected, but its connection isn't closed on this side yet.</summary>
    public bool HasBrokenConnection
    {
        get
        {
            lock (connections)
                foreach (var connection in connections)
                    if (connection.IsBroken)
                        return true;
            return false;
        }
    }

    /// <summary>Starts to accept connections. Clients that connected earlier have been waiting for this.</summary>
    internal void Open() => accepting = Accept();

    public async ValueTask DisposeAsync()
    {
        closing.Cancel();
        listener.Stop();
        await accepting;
        Connection[] open;
        lock (connections)
            open = [.. connections];
        foreach (var connection in open)
            connection.Close();
        GC.SuppressFinalize(this);
    }

    async Task Accept()
    {
        const int pauseMilliseconds = 200;
        while (!closing.IsCancellationRequested)
        {
            Socket socket;
            try
            {
                socket = await listener.AcceptSocketAsync(closing.Token);
            }
            catch (Exception) when (closing.IsCancellationRequested)
            {
                return;
            }
            catch (SocketException e)
            {
                // Usually the reason is that too many files are open. Connections work again once other clients have
                // disconnected.
                LogProblem($"takes no connection for now: {e.Message}");
                await Task.Delay(pauseMilliseconds);
                continue;
            }
            if (!OperatingSystem.IsWindows() && socket.Handle > maxFiles)
            {
                LogProblem("is full: hardly any more files can be open");
                socket.Close(timeout: 0);
                continue;
            }
            hasLoggedProblem = false;
            try
            {
                Take(socket);
            }
            catch (SocketException)
            {
                // The client has already disconnected again.
                socket.Dispose();
            }
        }
    }

    /// <summary>Logs why connections fail, but only once until a connection succeeds again.</summary>
    void LogProblem(string problem)
    {
        if (!hasLoggedProblem)
            Server.Log($"{GetType().Name} {problem}");
        hasLoggedProblem = true;
    }

    void Take(Socket socket)
    {
        var from = ((IPEndPoint)socket.RemoteEndPoint!).Address;
        if (Faults.Refuse || IsFull(from))
        {
            socket.Close(timeout: 0);
            return;
        }
        socket.NoDelay = true;
        _ = Run(new Connection(socket, MaxTimeBeforeLogin));
    }

    /// <summary>Returns whether an address can't have another connection.</summary>
    bool IsFull(IPAddress address)
    {
        var loggedIn = Server.Hosts.Sum(host => host.CountFrom(address, hasLoggedIn: true));
        var strangers = Server.Hosts.Sum(host => host.CountFrom(address, hasLoggedIn: false));
        return loggedIn + strangers >= MaxPerAddress || strangers >= loggedIn + MaxStrangersPerAddress;
    }

    int CountFrom(IPAddress address, bool hasLoggedIn)
    {
        lock (connections)
            return connections.Count(connection =>
                connection.HasLoggedIn == hasLoggedIn && connection.ClientAddress.Equals(address)
            );
    }

    /// <summary>
    /// Returns how many files the program can have open, including sockets. They are numbered from 0 on.
    /// </summary>
    static int FilesAllowed()
    {
        const string limits = "/proc/self/limits";
        const string name = "Max open files";
        var line = File.Exists(limits)
            ? File.ReadLines(limits).FirstOrDefault(static line => line.StartsWith(name, StringComparison.Ordinal))
            : null;
        return int.TryParse(line?[name.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries)[0], out var count)
            ? count
            : int.MaxValue;
    }

    async Task Run(Connection connection)
    {
        lock (connections)
            connections.Add(connection);
        try
        {
            await Serve(connection);
        }
        catch (Wire.BadMessage e)
        {
            Server.Note($"{GetType().Name}: connection closed: {e.Message}");
        }
        catch (Exception e)
            when (e is IOException or SocketException or OperationCanceledException or ObjectDisposedException) { }
        catch (Exception e)
        {
            Server.Fault(e);
        }
        connection.Close();
        lock (connections)
            connections.Remove(connection);
    }
}
