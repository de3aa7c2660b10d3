using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

namespace Server.Hosts;

/// <summary>
/// The connection to one client. A separate task sends the data in sequence, so that a slow client never delays the
/// world.
/// </summary>
public sealed class Connection
{
    /// <summary>
    /// The largest number of bytes that can wait until a client reads them. If there are more, the client has stopped
    /// reading, and the connection is closed.
    /// </summary>
    const int MaxUnread = 1 << 20;

    /// <summary>
    /// The largest number of bytes that can wait for a client before its login. It is lower than afterwards, because
    /// thousands of strangers can connect and keep asking.
    /// </summary>
    const int MaxUnreadBeforeLogin = 1 << 16;

    /// <summary>The memory that each message needs in addition to its bytes.</summary>
    const int BytesAroundMessage = 64;

    /// <summary>
    /// The number of seconds after which a connection is closed if the client's computer doesn't confirm the messages.
    /// </summary>
    internal const int TimeoutSeconds = 60;

    readonly Socket socket;
    readonly Channel<ReadOnlyMemory<byte>> queue = Channel.CreateUnbounded<ReadOnlyMemory<byte>>(
        new() { SingleReader = true }
    );
    readonly CancellationTokenSource timeout;
    long received;
    long sent;
    long queued;
    long unread;

    /// <summary>The number of bytes that were read last and are still being processed.</summary>
    int bytesInWork;

    /// <param name="timeLimit">See <see cref="TimeLimit"/>.</param>
    internal Connection(Socket socket, TimeSpan timeLimit)
    {
        this.socket = socket;
        timeout = new(timeLimit);
        var client = (IPEndPoint)socket.RemoteEndPoint!;
        var reached = ((IPEndPoint)socket.LocalEndPoint!).Address;
        Port = client.Port;
        ClientAddress = client.Address;
        ReachedAddress = reached.ToString();
        // If a client on this machine uses the machine's network address, it connects from that same address.
        IsLocal = IPAddress.IsLoopback(client.Address) || client.Address.Equals(reached);
        EnableKeepAlive();
        _ = Write();
    }

    /// <summary>The client's port.</summary>
    public int Port { get; }

    internal IPAddress ClientAddress { get; }

    /// <summary>Whether the client has logged in.</summary>
    internal bool HasLoggedIn { get; set; }

    /// <summary>
    /// The time from now on after which the server stops reading from the client, unless it has logged in. Otherwise
    /// strangers could keep connections open without end, until the server can't accept any more.
    /// </summary>
    internal TimeSpan TimeLimit
    {
        set => timeout.CancelAfter(value);
    }

    /// <summary>Whether the client runs on this machine.</summary>
    public bool IsLocal { get; }

    /// <summary>
    /// The address by which the client has reached this machine. It is given to the client for the other listeners,
    /// too.
    /// </summary>
    public string ReachedAddress { get; }

    /// <summary>The number of bytes that were read and processed.</summary>
    public long Received => Interlocked.Read(ref received);

    public long Sent => Interlocked.Read(ref sent);

    /// <summary>Whether everything that was queued has been sent.</summary>
    public bool IsFlushed => Interlocked.Read(ref queued) == 0;

    /// <summary>
    /// Whether the server has begun to read from the client. The work that sends the first messages has been queued by
    /// then.
    /// </summary>
    internal bool HasBegun { get; private set; }

    /// <summary>Whether the client has disconnected.</summary>
    internal bool IsBroken
    {
        get
        {
            try
            {
                return socket.Poll(microSeconds: 0, SelectMode.SelectRead) && socket.Available == 0;
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                return true;
            }
        }
    }

    /// <summary>
    /// Reads from the socket. Throws when the <see cref="TimeLimit"/> of a client without a login is over.
    /// </summary>
    public async ValueTask<int> Read(Memory<byte> into)
    {
        Interlocked.Add(ref received, bytesInWork);
        HasBegun = true;
        bytesInWork = await socket.ReceiveAsync(into, HasLoggedIn ? CancellationToken.None : timeout.Token);
        return bytesInWork;
    }

    /// <summary>
    /// Lets the operating system detect broken connections. Otherwise a client whose cable was unplugged would stay in
    /// the game for ever. The operating system checks silent clients, and gives up after <see cref="TimeoutSeconds"/>
    /// without an answer.
    /// </summary>
    void EnableKeepAlive()
    {
        const int secondsBetweenTries = 10;
        const int tries = 3;
        const int secondsBeforeCheck = TimeoutSeconds - secondsBetweenTries * tries;
        const int linuxTcp = 6;
        const int linuxUserTimeout = 18;
        socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, optionValue: true);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, secondsBeforeCheck);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, secondsBetweenTries);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, tries);
        // Linux doesn't check a connection on which sent data is still unconfirmed. Without this timeout it would try
        // to send the data again for a quarter of an hour.
        if (OperatingSystem.IsLinux())
        {
            const int timeoutMilliseconds = TimeoutSeconds * 1000;
            socket.SetRawSocketOption(linuxTcp, linuxUserTimeout, BitConverter.GetBytes(timeoutMilliseconds));
        }
    }

    /// <summary>Queues bytes to be sent without any change.</summary>
    public void Send(ReadOnlyMemory<byte> bytes)
    {
        if (Interlocked.Read(ref unread) > (HasLoggedIn ? MaxUnread : MaxUnreadBeforeLogin))
        {
            Close();
            return;
        }
        Interlocked.Increment(ref queued);
        Interlocked.Add(ref unread, bytes.Length + BytesAroundMessage);
        if (!queue.Writer.TryWrite(bytes))
            Interlocked.Decrement(ref queued);
    }

    /// <summary>Closes the connection after everything that was queued has been sent.</summary>
    public void CloseWhenSent() => queue.Writer.TryComplete();

    public void Close()
    {
        queue.Writer.TryComplete();
        try
        {
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
        socket.Dispose();
    }

    async Task Write()
    {
        try
        {
            await foreach (var bytes in queue.Reader.ReadAllAsync())
            {
                for (var sentBytes = 0; sentBytes < bytes.Length; )
                    sentBytes += await socket.SendAsync(bytes[sentBytes..]);
                Interlocked.Add(ref sent, bytes.Length);
                Interlocked.Add(ref unread, -bytes.Length - BytesAroundMessage);
                Interlocked.Decrement(ref queued);
            }
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }
}
