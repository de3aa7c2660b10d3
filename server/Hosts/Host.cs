using System.Net;
using System.Net.Sockets;

namespace Server.Hosts;

/// <summary>A listener on the loopback address and the connections it took.</summary>
public abstract class Host : IAsyncDisposable
{
    readonly TcpListener listener;
    readonly CancellationTokenSource closing = new();
    readonly HashSet<Connection> connections = [];
    readonly Task accepting;
    readonly Action<string> log;
    readonly Action<Exception> fault;

    protected Host(int port, Action<string> log, Action<Exception> fault)
    {
        (this.log, this.fault) = (log, fault);
        listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        accepting = Accept();
    }

    public int Port { get; }
    public FaultPlan Faults { get; } = new();

    /// <summary>Reads until the peer leaves. The connection is closed afterwards.</summary>
    protected abstract Task Serve(Connection connection, CancellationToken closing);

    /// <summary>Bytes that connections received or sent, those already gone included.</summary>
    public (long Received, long Sent) Traffic
    {
        get { lock (connections) return (received + connections.Sum(c => c.Received), sent + connections.Sum(c => c.Sent)); }
    }
    long received, sent;

    /// <summary>The connection that a client on this machine opened from this port.</summary>
    public Connection? From(int port)
    {
        lock (connections)
            foreach (var connection in connections)
                if (connection.Port == port) return connection;
        return null;
    }

    /// <summary>A client has left, and this side does not know it yet.</summary>
    public bool SomebodyHungUp
    {
        get
        {
            lock (connections)
                foreach (var connection in connections)
                    if (connection.HungUp) return true;
            return false;
        }
    }

    public async ValueTask DisposeAsync()
    {
        closing.Cancel();
        listener.Stop();
        Connection[] open;
        lock (connections) open = [.. connections];
        foreach (var connection in open) connection.Close();
        await accepting;
        GC.SuppressFinalize(this);
    }

    async Task Accept()
    {
        while (!closing.IsCancellationRequested)
        {
            Socket socket;
            try { socket = await listener.AcceptSocketAsync(closing.Token); }
            catch (Exception e) when (e is OperationCanceledException or SocketException or ObjectDisposedException) { return; }
            if (Faults.Refuse) { socket.Close(0); continue; }
            socket.NoDelay = true;
            _ = Run(new Connection(socket, Faults));
        }
    }

    async Task Run(Connection connection)
    {
        lock (connections) connections.Add(connection);
        try { await Serve(connection, closing.Token); }
        catch (Wire.BadMessage e) { log($"{GetType().Name}: connection closed: {e.Message}"); }
        catch (Exception e) when (e is IOException or SocketException or OperationCanceledException or ObjectDisposedException) { }
        catch (Exception e) { fault(e); }
        connection.Close();
        lock (connections)
        {
            connections.Remove(connection);
            received += connection.Received;
            sent += connection.Sent;
        }
    }
}
