using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

namespace ClientNet;

/// <summary>The events of a socket. They are always raised on the main thread.</summary>
public interface IUserSockCallee
{
    void OnSockConnected(string addr, int port);
    void OnSockConnectFail(string addr, int port);

    /// <summary>
    /// Called for each message, which consists of the first <paramref name="size"/> bytes. They are only valid during
    /// the call.
    /// </summary>
    void OnSockReceive(byte[] data, int size);
    void OnSockClose();
}

/// <summary>
/// A TCP connection to a server. Reading and writing happen on worker threads, and <see cref="ProcessMessage"/>
/// delivers everything on the main thread. A socket is only used for one connection, so reconnecting needs a new one.
/// </summary>
public sealed class UserSock(IUserSockCallee callee, IFraming framing)
{
    readonly AsyncEvent m_AsyncEvent = new();
    readonly Channel<byte[]> m_SendQueue = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    readonly CancellationTokenSource closing = new();
    Socket? m_Socket;
    SockState m_State;
    string m_sAddr = "";
    int m_nPort;

    // The worker threads write these values, and the main thread reads them.
    volatile int localPort;
    volatile bool hasEnded;
    long receivedBytes;

    /// <summary>The number of bytes that were sent or are waiting to be sent.</summary>
    long queuedBytes;

    public SockState GetSockState() => m_State;

    public bool Connected() => m_State == SockState.Connected;

    /// <summary>The number of received bytes that the main thread has processed.</summary>
    public long HandledBytes { get; private set; }

    /// <summary>
    /// The traffic of the connection. Null unless it is open, and while too much data is waiting to be processed.
    /// </summary>
    public ClientTraffic? Traffic
    {
        get
        {
            if (
                m_Socket == null
                || hasEnded
                || closing.IsCancellationRequested
                || localPort == 0
                || m_AsyncEvent.IsFull
            )
                return null;
            return new(localPort, queuedBytes, Interlocked.Read(ref receivedBytes));
        }
    }

    /// <summary>Starts a connection to a numeric address. The callee gets the result.</summary>
    public bool Open(string addr, int port)
    {
        if (m_Socket != null || closing.IsCancellationRequested)
            return false;
        if (IPEndPointTool.GetIPEndPoint(addr, port) is not { } target)
        {
            LogHelper.LogWarning("This isn't a valid server address: ", addr, ":", port);
            return false;
        }
        m_sAddr = addr;
        m_nPort = port;
        m_Socket = new(target.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        m_State = SockState.Connecting;
        // Start both tasks right away: tests that step the game by hand wait for all work that has started.
        var socket = m_Socket;
        var stop = closing.Token;
        var connecting = BackgroundWork.Add(AsyncTask.Run(() => Connect(socket, target, stop)));
        _ = AsyncTask.Run(() => RunConnection(socket, connecting, stop));
        return true;
    }

    /// <summary>Sends a message. While the socket is still connecting, messages are queued.</summary>
    public bool Send(byte[] data, int size)
    {
        if (m_State is not (SockState.Connecting or SockState.Connected))
            return false;
        var frame = framing.Encode(data.AsSpan(0, size));
        queuedBytes += frame.Length;
        return m_SendQueue.Writer.TryWrite(frame);
    }

    /// <summary>Closes the connection, and reports this to the callee.</summary>
    public void Close()
    {
        if (m_State == SockState.Idle)
            return;
        m_State = SockState.Idle;
        framing.Clear();
        closing.Cancel();
        m_Socket?.Close();
        callee.OnSockClose();
    }

    /// <summary>
    /// Delivers the received data. Stops after a connection event, so that later data is handled in the next frame.
    /// </summary>
    public void ProcessMessage()
    {
        while (m_State != SockState.Idle && m_AsyncEvent.PeekData(out var item))
        {
            switch (item.m_eEvent)
            {
                case e_SocketEvent.E_SOCKETEVENT_CONNECTED:
                    m_State = SockState.Connected;
                    callee.OnSockConnected(m_sAddr, m_nPort);
                    return;
                case e_SocketEvent.E_SOCKETEVENT_CONNECTFAILED:
                    m_State = SockState.Failed;
                    m_Socket?.Dispose();
                    callee.OnSockConnectFail(m_sAddr, m_nPort);
                    return;
                case e_SocketEvent.E_SOCKETEVENT_CLOSED:
                    Close();
                    return;
            }
            if (!framing.Decode(item.m_abyRecvBuffer.AsSpan(0, item.m_iRecvSize), callee.OnSockReceive))
            {
                LogHelper.LogWarning("The server has sent invalid data, so the connection is closed.");
                Close();
                return;
            }
            HandledBytes += item.m_iRecvSize;
            m_AsyncEvent.PushFreeData(item);
        }
    }

    // ---------- worker threads

    async AsyncTask RunConnection(Socket socket, System.Threading.Tasks.Task<bool> connecting, CancellationToken stop)
    {
        try
        {
            if (!await connecting)
                return;
            var writing = Write(socket, stop);
            await Read(socket, stop);
            m_SendQueue.Writer.TryComplete(); // otherwise the writer waits forever and keeps the game in memory
            await m_AsyncEvent.PushEvent(e_SocketEvent.E_SOCKETEVENT_CLOSED, stop);
            hasEnded = true;
            await writing;
        }
        catch (Exception e)
            when (stop.IsCancellationRequested
                && e is OperationCanceledException or ObjectDisposedException or SocketException
            )
        {
            // The client has closed the connection itself, so the callee doesn't need to be notified.
        }
    }

    async System.Threading.Tasks.Task<bool> Connect(Socket socket, IPEndPoint target, CancellationToken stop)
    {
        try
        {
            await socket.ConnectAsync(await NamedHost.FindReachable(target), stop);
            localPort = ((IPEndPoint)socket.LocalEndPoint!).Port;
            await m_AsyncEvent.PushEvent(e_SocketEvent.E_SOCKETEVENT_CONNECTED, stop);
            return true;
        }
        catch (SocketException e) when (!stop.IsCancellationRequested)
        {
            LogHelper.LogWarning("No connection to the server: ", e.Message);
            await m_AsyncEvent.PushEvent(e_SocketEvent.E_SOCKETEVENT_CONNECTFAILED, stop);
            return false;
        }
    }

    async AsyncTask Read(Socket socket, CancellationToken stop)
    {
        try
        {
            while (true)
            {
                var buffer = m_AsyncEvent.GetBufferData();
                buffer.m_iRecvSize = await socket.ReceiveAsync(buffer.m_abyRecvBuffer, stop);
                var size = buffer.m_iRecvSize;
                if (size == 0)
                    return;
                await m_AsyncEvent.PushRecvData(buffer, stop);
                Interlocked.Add(ref receivedBytes, size);
            }
        }
        catch (SocketException e) when (!stop.IsCancellationRequested)
        {
            LogHelper.LogWarning("The connection to the server broke: ", e.Message);
        }
    }

    async AsyncTask Write(Socket socket, CancellationToken stop)
    {
        try
        {
            await foreach (var frame in m_SendQueue.Reader.ReadAllAsync(stop))
                for (var sentBytes = 0; sentBytes < frame.Length; )
                    sentBytes += await socket.SendAsync(frame.AsMemory(sentBytes), stop);
        }
        catch (SocketException) when (!stop.IsCancellationRequested)
        {
            // Ignore the error: reading from the connection fails as well, and that error is reported.
        }
    }

    // ---------- not in use

    public string GetLocalAddr() => (m_Socket?.LocalEndPoint as IPEndPoint)?.Address.ToString() ?? "";
}
