using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

namespace Server.Hosts;

/// <summary>One socket. Whatever is sent leaves in order on a thread of its own, so that a slow peer never holds the world.</summary>
public sealed class Connection
{
    /// <summary>Who has so much waiting for him reads nothing. Strangers may come by thousands, and ask for one thing after the other.</summary>
    const int MostUnread = 1 << 20, MostOfStranger = 1 << 16;
    /// <summary>What each message takes in memory beside its bytes.</summary>
    const int Wrapping = 64;
    static readonly TimeSpan silence = TimeSpan.FromSeconds(30);

    readonly Socket socket;
    readonly Channel<ReadOnlyMemory<byte>> queue = Channel.CreateUnbounded<ReadOnlyMemory<byte>>(new() { SingleReader = true });
    readonly CancellationTokenSource patience = new(silence);
    long received, sent, queued, unread;
    int inWork;

    internal Connection(Socket socket)
    {
        this.socket = socket;
        var there = (IPEndPoint)socket.RemoteEndPoint!;
        var here = ((IPEndPoint)socket.LocalEndPoint!).Address;
        // By its address in the network, a machine reaches itself from that same address.
        IsNear = IPAddress.IsLoopback(there.Address) || there.Address.Equals(here);
        (Port, There, Here) = (there.Port, there.Address, here.ToString());
        NoticeBrokenLine();
        _ = Write();
    }

    /// <summary>The client's port.</summary>
    public int Port { get; }

    internal IPAddress There { get; }

    /// <summary>Has said who he is.</summary>
    internal bool IsKnown { private get; set; }

    /// <summary>The client runs on this machine.</summary>
    public bool IsNear { get; }

    /// <summary>This machine's address, as the client reached it: there he finds the other listeners too.</summary>
    public string Here { get; }

    /// <summary>Bytes that were read and dealt with.</summary>
    public long Received => Interlocked.Read(ref received);
    public long Sent => Interlocked.Read(ref sent);
    public bool Flushed => Interlocked.Read(ref queued) == 0;

    /// <summary>Whoever serves it listens, so what he says first was said.</summary>
    internal bool Begun { get; private set; }

    internal bool HungUp
    {
        get
        {
            try { return socket.Poll(0, SelectMode.SelectRead) && socket.Available == 0; }
            catch (Exception e) when (e is SocketException or ObjectDisposedException) { return true; }
        }
    }

    /// <summary>Who connects and says nothing at all is given up after a while.</summary>
    public async ValueTask<int> Read(Memory<byte> into)
    {
        Interlocked.Add(ref received, inWork);
        Begun = true;
        inWork = await socket.ReceiveAsync(into, patience.Token);
        patience.CancelAfter(Timeout.InfiniteTimeSpan);
        return inWork;
    }

    /// <summary>
    /// Whose cable was pulled says no farewell. The system asks whoever is silent whether he is there, and gives up after a minute
    /// without an answer; else he would stay in the game for ever.
    /// </summary>
    void NoticeBrokenLine()
    {
        const int quiet = 30, between = 10, tries = 3, linuxTcp = 6, linuxUserTimeout = 18;
        socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, quiet);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, between);
        socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, tries);
        // While something waits to be taken, Linux asks nobody and tries for a quarter of an hour.
        if (OperatingSystem.IsLinux()) socket.SetRawSocketOption(linuxTcp, linuxUserTimeout, BitConverter.GetBytes((quiet + between * tries) * 1000));
    }

    /// <summary>Sends bytes as they are.</summary>
    public void Send(ReadOnlyMemory<byte> bytes)
    {
        if (Interlocked.Read(ref unread) > (IsKnown ? MostUnread : MostOfStranger))
        {
            Close();
            return;
        }
        Interlocked.Increment(ref queued);
        Interlocked.Add(ref unread, bytes.Length + Wrapping);
        if (!queue.Writer.TryWrite(bytes)) Interlocked.Decrement(ref queued);
    }

    /// <summary>Ends the connection after what was sent before.</summary>
    public void CloseWhenSent() => queue.Writer.TryComplete();

    public void Close()
    {
        queue.Writer.TryComplete();
        try { socket.Shutdown(SocketShutdown.Both); } catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
        socket.Dispose();
    }

    async Task Write()
    {
        try
        {
            await foreach (var bytes in queue.Reader.ReadAllAsync())
            {
                for (var at = 0; at < bytes.Length;) at += await socket.SendAsync(bytes[at..]);
                Interlocked.Add(ref sent, bytes.Length);
                Interlocked.Add(ref unread, -bytes.Length - Wrapping);
                Interlocked.Decrement(ref queued);
            }
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }
}
