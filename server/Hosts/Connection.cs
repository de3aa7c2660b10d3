using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

namespace Server.Hosts;

/// <summary>
/// One socket. Data is sent in order by a task of its own, so that a slow client never delays the world.
/// </summary>
public sealed class Connection
{
    /// <summary>
    /// The most bytes that can wait for a client: if there are more, it has stopped reading, and the connection is
    /// closed. The limit is lower before the login, because thousands of strangers may connect and keep asking.
    /// </summary>
    const int MaxUnread = 1 << 20;
    const int MaxUnreadBeforeLogin = 1 << 16;

    /// <summary>The memory that each message needs in addition to its bytes.</summary>
    const int Wrapping = 64;
    static readonly TimeSpan silence = TimeSpan.FromSeconds(30);

    readonly Socket socket;
    readonly Channel<ReadOnlyMemory<byte>> queue = Channel.CreateUnbounded<ReadOnlyMemory<byte>>(
        new() { SingleReader = true }
    );
    readonly CancellationTokenSource timeout = new(silence);
    long received;
    long sent;
    long queued;
    long unread;
    int inWork;

    internal Connection(Socket socket)
    {
        this.socket = socket;
        var there = (IPEndPoint)socket.RemoteEndPoint!;
        var here = ((IPEndPoint)socket.LocalEndPoint!).Address;
        // If a client on this machine uses the machine's network address, it connects from that same address.
        IsLocal = IPAddress.IsLoopback(there.Address) || there.Address.Equals(here);
        (Port, There, Here) = (there.Port, there.Address, here.ToString());
        EnableKeepAlive();
        _ = Write();
    }

    /// <summary>The client's port.</summary>
    public int Port { get; }

    internal IPAddress There { get; }

    /// <summary>Whether the client has logged in.</summary>
    internal bool IsKnown { private get; set; }

    /// <summary>Whether the client runs on this machine.</summary>
    public bool IsLocal { get; }

    /// <summary>
    /// The address of this machine that the client used. The client can reach the other listeners there, too.
    /// </summary>
    public string Here { get; }

    /// <summary>Bytes that were read and processed.</summary>
    public long Received => Interlocked.Read(ref received);
    public long Sent => Interlocked.Read(ref sent);
    public bool Flushed => Interlocked.Read(ref queued) == 0;

    /// <summary>
    /// Whether the connection's host has begun to read, so everything that it sends at first has been sent.
    /// </summary>
    internal bool HasBegun { get; private set; }

    internal bool HungUp
    {
        get
        {
            try
            {
                return socket.Poll(0, SelectMode.SelectRead) && socket.Available == 0;
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                return true;
            }
        }
    }

    /// <summary>
    /// Reads from the socket. A client that connects but sends nothing at all is disconnected after a while.
    /// </summary>
    public async ValueTask<int> Read(Memory<byte> into)
    {
        Interlocked.Add(ref received, inWork);
        HasBegun = true;
        inWork = await socket.ReceiveAsync(into, timeout.Token);
        timeout.CancelAfter(Timeout.InfiniteTimeSpan);
        return inWork;
    }

    /// <summary>
    /// Detects broken connections. A client whose cable was unplugged sends nothing, and would stay in the game for
    /// ever. So the system checks silent clients, and gives up after a minute without an answer.
    /// </summary>
    void EnableKeepAlive()
    {
        const int quiet = 30;
        const int between = 10;
        const int tries = 3;
        const int linuxTcp = 6;
        const int linuxUserTimeout = 18;
        socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, quiet);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, between);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, tries);
        // While data is waiting to be received, Linux doesn't do these checks, and would try for a quarter of an hour.
        if (OperatingSystem.IsLinux())
            socket.SetRawSocketOption(
                linuxTcp,
                linuxUserTimeout,
                BitConverter.GetBytes((quiet + between * tries) * 1000)
            );
    }

    /// <summary>Queues bytes to be sent without any change.</summary>
    public void Send(ReadOnlyMemory<byte> bytes)
    {
        if (Interlocked.Read(ref unread) > (IsKnown ? MaxUnread : MaxUnreadBeforeLogin))
        {
            Close();
            return;
        }
        Interlocked.Increment(ref queued);
        Interlocked.Add(ref unread, bytes.Length + Wrapping);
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
                for (var at = 0; at < bytes.Length; )
                    at += await socket.SendAsync(bytes[at..]);
                Interlocked.Add(ref sent, bytes.Length);
                Interlocked.Add(ref unread, -bytes.Length - Wrapping);
                Interlocked.Decrement(ref queued);
            }
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }
}
