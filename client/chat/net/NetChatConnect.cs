namespace Ordovan.GameLogic.Chat;

/// <summary>
/// The connection to the chat server, which is separate from that of the game. Each login from the game server opens a
/// new one. It doesn't reconnect on its own: after a silence it sends an event, and then the chat asks the game server
/// for a new login.
/// </summary>
/// <param name="onMessage">Called for each message with its values, which are valid only during the call.</param>
/// <param name="onClosed">Called when the connection has been closed or couldn't be opened.</param>
public sealed class NetChatConnect(Action<int, VarStore> onMessage, Action onClosed) : IUserSockCallee
{
    const double HeartbeatSeconds = 4;
    const double TimeoutSeconds = 10;
    const string History = "{\"his\":\"1\"}";

    /// <summary>
    /// The types of each message's values: i is an int, l a long, t a text. The second part is repeated as often as the
    /// first value says.
    /// </summary>
    static readonly Dictionary<int, (string Head, string Each)> valueTypes = new()
    {
        [ChatServerMessages.LoggedIn] = ("i", ""),
        [ChatServerMessages.RoomEntered] = ("til", ""),
        [ChatServerMessages.RoomLeft] = ("l", ""),
        [ChatServerMessages.Whispered] = ("itttt", ""),
        [ChatServerMessages.Said] = ("litttt", ""),
        [ChatServerMessages.SaidBefore] = ("i", "litttt"),
        [ChatServerMessages.VersionTold] = ("t", ""),
        [ChatServerMessages.AboutSomebody] = ("t", ""),
        [ChatServerMessages.Error] = ("i", ""),
        [ChatServerMessages.WhisperedMeanwhile] = ("i", "itttt"),
        [ChatServerMessages.LoggedOut] = ("i", ""),
        [ChatServerMessages.Translated] = ("tt", ""),
    };

    UserSock? sock;
    string LoginServerStr = "";
    double lastReceived;
    double lastHeartbeat;
    double lastTimeout;

    public bool bLoginSuccess { get; private set; }

    /// <summary>Returns whether the connection is open. The login can still be missing.</summary>
    public bool bConnected() => sock?.Connected() == true;

    /// <inheritdoc cref="UserSock.Line"/>
    public (int Port, long Sent, long Arrived)? Line => sock?.Line;

    /// <summary>Opens a new connection to the chat server.</summary>
    /// <param name="login">The text from the game server with which the client logs in.</param>
    public void SetLoginStr(string login)
    {
        UnInitNetWork();
        LoginServerStr = login;
        sock = new(this, new ChatFraming());
        if (!sock.Open(GameNetData.ChatAddr, GameNetData.ChatPort))
            onClosed();
    }

    /// <summary>Closes the connection.</summary>
    public void UnInitNetWork()
    {
        bLoginSuccess = false;
        sock?.Close();
        sock = null;
    }

    /// <summary>Sends a message. Returns false if nothing was sent.</summary>
    public bool Send(int id, params ReadOnlySpan<object> arguments)
    {
        if (sock is null || !bConnected())
            return false;
        var message = StoreArchive.Load(new byte[256], 256);
        message.WriteInt32(id);
        foreach (var argument in arguments)
            switch (argument)
            {
                case int number:
                    message.WriteInt32(number);
                    break;
                case long number:
                    message.WriteInt64(number);
                    break;
                case string text:
                    message.WriteStringNoLen(text);
                    break;
                default:
                    throw new ArgumentException($"The chat has no way to send {argument.GetType().Name}.");
            }
        return sock.Send(message.GetData(), message.GetLength());
    }

    /// <summary>Delivers the messages that have arrived. Called once per frame.</summary>
    public void UpdateChatSys() => sock?.ProcessMessage();

    /// <summary>Sends a heartbeat when the server has been silent for some seconds.</summary>
    /// <param name="reconnect">Whether to ask the chat to reconnect after a longer silence.</param>
    public void PersistentConnectProtect(bool reconnect)
    {
        if (sock is null)
            return;
        var now = Time.RealNow;
        if (now - lastReceived > HeartbeatSeconds && now - lastHeartbeat > HeartbeatSeconds)
        {
            lastHeartbeat = now;
            Send(ChatServerMessages.Beat);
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
        Send(ChatServerMessages.Login, LoginServerStr, History);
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
        var message = new LoadArchive(data, size);
        if (!message.ReadInt32(out var id) || !valueTypes.TryGetValue(id, out var types))
            return;
        var store = VarStore.CreateVarStore();
        var isComplete = ReadValues(message, types.Head, store);
        if (types.Each.Length > 0)
            for (var remaining = store.Get<int>(); isComplete && remaining > 0; remaining--)
                isComplete = ReadValues(message, types.Each, store);
        // An error can have further values.
        if (id == ChatServerMessages.Error && message.GetRemain() > 0)
            isComplete = ReadValues(message, "ti", store);
        if (!isComplete)
        {
            LogHelper.LogWarning("The chat server sent a message that is too short: ", id);
            return;
        }
        if (id == ChatServerMessages.LoggedIn)
            bLoginSuccess = true;
        onMessage(id, store);
    }

    static bool ReadValues(LoadArchive message, string types, VarStore values)
    {
        foreach (var type in types)
            switch (type)
            {
                case 'i' when message.ReadInt32(out var number):
                    values.AddInt(number);
                    break;
                case 'l' when message.ReadInt64(out var number):
                    values.AddInt64(number);
                    break;
                case 't' when message.ReadStringNoLen(out var text):
                    values.AddString(text);
                    break;
                default:
                    return false;
            }
        return true;
    }
}
