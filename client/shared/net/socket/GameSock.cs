namespace ClientNet;

/// <summary>
/// The game connection. Owns the socket, the sender and the receiver, sends heartbeats as the server requested, and
/// notices when the server no longer answers.
/// </summary>
public sealed partial class GameSock : IUserSockCallee
{
    const double MaxFrameSeconds = 1;

    /// <summary>The type that all trace messages have.</summary>
    const int TraceType = 0;

    readonly NetCallbacks m_CallBacks = new("GameSock");
    readonly GameReceiver m_gameReceiver;
    readonly GameSender m_gameSender;
    readonly GameUdp m_gameUdp;
    readonly NetDumper mNetDumper = new();
    UserSock m_scoket;

    bool mbConnected;
    double miRecvLastMsgTime;
    double miLastSendBeatTime;
    double lastFrameTime;
    bool mbSocketBlock;

    /// <summary>The time in seconds, from a clock that is never set back. Tests can replace it.</summary>
    public Func<double> Clock { get; set; } = static () => Time.RealNow;

    public GameSock(GameClient client)
    {
        m_gameReceiver = new(client, mNetDumper);
        m_scoket = new(this, new FrameDecoder(Const.MaxFrame));
        m_gameSender = new(m_gameReceiver, (data, size) => m_scoket.Send(data, size));
        m_gameUdp = new(m_gameReceiver);
    }

    public GameSender GetGameSender() => m_gameSender;

    public GameReceiver GetGameReceiver() => m_gameReceiver;

    /// <summary>Creates a new socket for the next connection.</summary>
    public void InitUserSock() => m_scoket = new(this, new FrameDecoder(Const.MaxFrame));

    /// <inheritdoc cref="UserSock.HandledBytes"/>
    public long HandledBytes => m_scoket.HandledBytes;

    /// <inheritdoc cref="UserSock.Traffic"/>
    public ClientTraffic? Traffic => m_scoket.Traffic;

    /// <summary>Starts a connection. Returns false if there already is one or if the address is invalid.</summary>
    public bool Connect(string addr, int port)
    {
        if (m_scoket.GetSockState() is SockState.Connecting or SockState.Connected)
            return false;
        InitUserSock();
        return m_scoket.Open(addr, port);
    }

    public bool Connected() => m_scoket.Connected();

    public void Disconnect()
    {
        mbConnected = false;
        m_scoket.Close();
    }

    /// <summary>
    /// Registers the callback for on_connected, on_connect_fail, on_connect_block or on_close. Each of these events has
    /// only one callback.
    /// </summary>
    public void RegistCallBack(int iEventID, OnNetSystemEvent callBack) => m_CallBacks.Regist(iEventID, callBack);

    public void RemoveCallBack(int iEventID) => m_CallBacks.Remove(iEventID);

    /// <summary>
    /// Updates the connection. Call this once per frame. Received data is read before the timeout is checked.
    /// </summary>
    public void ProcessMessage()
    {
        if (m_gameReceiver.Dispatcher.UDPSpeedUpState)
            m_gameReceiver.ProcessUdpMessage();
        m_scoket.ProcessMessage();
        var now = Clock();
        // If the game itself was frozen, it couldn't receive anything, so this time doesn't count for the timeout.
        if (now - lastFrameTime > MaxFrameSeconds)
            miRecvLastMsgTime = Math.Max(miRecvLastMsgTime, now - MaxFrameSeconds);
        lastFrameTime = now;
        if (mbConnected && m_gameReceiver.BeatType != BeatType.None)
            KeepAlive(now);
    }

    void KeepAlive(double now)
    {
        var interval = m_gameReceiver.BeatInterval;
        var silence = now - miRecvLastMsgTime;
        if (now - miLastSendBeatTime >= interval)
        {
            if (m_gameReceiver.BeatType == BeatType.Trace)
            {
                miLastSendBeatTime = now;
                m_gameSender.SendTracert(TraceType);
            }
            else if (silence >= interval)
            {
                miLastSendBeatTime = now;
                m_gameSender.SendBeat();
            }
        }
        if (silence <= m_gameReceiver.CheckInterval)
            return;
        mbSocketBlock = true;
        mbConnected = false;
        Raise(NetEventCode.on_connect_block);
    }

    void IUserSockCallee.OnSockConnected(string addr, int port)
    {
        mbConnected = true;
        mbSocketBlock = false;
        miRecvLastMsgTime = Clock();
        Raise(NetEventCode.on_connected, addr, port);
    }

    void IUserSockCallee.OnSockConnectFail(string addr, int port)
    {
        mbConnected = false;
        Raise(NetEventCode.on_connect_fail, addr, port);
    }

    void IUserSockCallee.OnSockReceive(byte[] data, int size)
    {
        miRecvLastMsgTime = Clock();
        m_gameReceiver.ProcessMsg(data, size);
    }

    void IUserSockCallee.OnSockClose()
    {
        mbConnected = false;
        Raise(NetEventCode.on_close);
    }

    void Raise(int code, params ReadOnlySpan<Arg> values)
    {
        if (!m_CallBacks.Raise(code, values))
            LogHelper.LogWarning("can find call_function ", code);
    }
}
