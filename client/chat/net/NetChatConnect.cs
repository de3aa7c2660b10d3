namespace Ordovan.GameLogic.Chat;

/// <summary>
/// The connection to the chat server, which is separate from that of the game. Each login from the game server opens a
/// new one. It doesn't reconnect on its own: after a silence it sends an event, and then the chat asks the game server
/// for a new login.
/// </summary>
/// <param name="onClosed">Called when the connection has been closed or couldn't be opened.</param>
public sealed partial class NetChatConnect(Action onClosed) : IUserSockCallee
{
    const double HeartbeatSeconds = 4;
    const double TimeoutSeconds = 10;

    readonly Dictionary<ChatServerAnswers, Action<ChatValueReader>> handlers = [];
    UserSock? sock;
    string LoginServerStr = "";
    double lastReceived;
    double lastHeartbeat;
    double lastTimeout;

    public bool bLoginSuccess { get; private set; }

    /// <summary>Returns whether the connection is open. The login can still be missing.</summary>
    public bool bConnected() => sock?.Connected() == true;

    /// <inheritdoc cref="UserSock.Traffic"/>
    public ClientTraffic? Traffic => sock?.Traffic;

    /// <summary>Opens a new connection to the chat server.</summary>
    /// <param name="loginTicket">The text from the game server with which the client logs in.</param>
    public void Open(string loginTicket)
    {
        Close();
        LoginServerStr = loginTicket;
        sock = new(this, new ChatFraming());
        if (!sock.Open(GameNetData.ChatAddr, GameNetData.ChatPort))
            onClosed();
    }

    public void Close()
    {
        bLoginSuccess = false;
        sock?.Close();
        sock = null;
    }

    /// <summary>
    /// Sets the handler of an answer. T is the record with its values, or their type if there is only one.
    /// </summary>
    public void Receive<T>(ChatServerAnswers answer, Action<T> handler) =>
        handlers.Add(answer, values => handler(values.Read<T>()));

    /// <summary>Sends an order. Returns false if there is no connection.</summary>
    public bool Send(ChatServerOrders order, params IEnumerable<object> values)
    {
        if (sock is null || !bConnected())
            return false;
        var message = ChatServerFormat.Write(
            (int)order,
            values.Select(static value => value is string text ? PlainText.Unescape(text) : value)
        );
        return sock.Send(message, message.Length);
    }

    /// <inheritdoc cref="Send(ChatServerOrders, IEnumerable{object})"/>
    public bool Send(ChatServerOrders order, IMessageValues values) => Send(order, MessageFormat.ToValues(values));

    /// <summary>Delivers the messages that have arrived. Called once per frame.</summary>
    public void DeliverMessages() => sock?.ProcessMessage();

    /// <summary>Sends a heartbeat when the server has been silent for some seconds.</summary>
    /// <param name="reconnect">Whether to ask the chat to reconnect after a longer silence.</param>
    public void KeepAlive(bool reconnect)
    {
        if (sock is null)
            return;
        var now = Time.RealNow;
        if (now - lastReceived > HeartbeatSeconds && now - lastHeartbeat > HeartbeatSeconds)
        {
            lastHeartbeat = now;
            Send(ChatServerOrders.Heartbeat);
        }
        if (now - lastReceived <= TimeoutSeconds || now - lastTimeout <= TimeoutSeconds)
            return;
        lastTimeout = now;
        if (reconnect)
            API.Event.Send(EventDefine.ConnetChatServer);
    }

    void IUserSockCallee.OnSockConnected(string addr, int port)
    {
        LogHelper.Log("Chat server connect success");
        lastReceived = Time.RealNow;
        Send(ChatServerOrders.Login, new ChatLogin { Ticket = LoginServerStr });
    }

    void IUserSockCallee.OnSockConnectFail(string addr, int port)
    {
        LogHelper.Log("Connect chat server fail");
        onClosed();
    }

    void IUserSockCallee.OnSockClose()
    {
        LogHelper.Log("Chat server closed");
        bLoginSuccess = false;
        onClosed();
    }

    void IUserSockCallee.OnSockReceive(byte[] data, int size)
    {
        lastReceived = Time.RealNow;
        // Escape markup in texts, because players may have written them.
        var values = new ChatValueReader(data.AsMemory(0, size), PlainText.Escape);
        try
        {
            var answer = values.Read<ChatServerAnswers>();
            if (answer == ChatServerAnswers.LoggedIn)
                bLoginSuccess = true;
            if (handlers.TryGetValue(answer, out var handler))
                handler(values);
        }
        catch (EndOfStreamException)
        {
            LogHelper.LogWarning("The chat server sent a message that is too short.");
        }
    }
}
