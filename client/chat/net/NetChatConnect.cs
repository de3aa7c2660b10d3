namespace Ordovan.GameLogic.Chat;

/// <summary>
/// The connection to the chat, which is not the game's. Each login text that the game server gives opens a new one. It does not
/// come back by itself: after a silence it says so, and the chat asks the game server for a new login text.
/// </summary>
/// <param name="received">Hears each message with its values. They are gone after the call.</param>
/// <param name="closed">Also when it could not be opened.</param>
public sealed class NetChatConnect(Action<int, VarStore> received, Action closed) : IUserSockCallee
{
    const double BeatSeconds = 4, SilenceSeconds = 10;
    const string History = "{\"his\":\"1\"}";

    /// <summary>The values of each message: i a number, l a long one, t a text; and those that come as often as the first one says.</summary>
    static readonly Dictionary<int, (string Head, string Each)> values = new()
    {
        [ChatMessages.LoggedIn] = ("i", ""),
        [ChatMessages.RoomEntered] = ("til", ""),
        [ChatMessages.RoomLeft] = ("l", ""),
        [ChatMessages.Whispered] = ("itttt", ""),
        [ChatMessages.Said] = ("litttt", ""),
        [ChatMessages.SaidBefore] = ("i", "litttt"),
        [ChatMessages.VersionTold] = ("t", ""),
        [ChatMessages.AboutSomebody] = ("t", ""),
        [ChatMessages.Error] = ("i", ""),
        [ChatMessages.WhisperedMeanwhile] = ("i", "itttt"),
        [ChatMessages.LoggedOut] = ("i", ""),
        [ChatMessages.Translated] = ("tt", ""),
    };

    UserSock? sock;
    string LoginServerStr = "";
    double lastHeard, lastBeat, lastAlarm;

    public bool bLoginSuccess { get; private set; }
    public bool bConnected() => sock?.Connected() == true;

    /// <inheritdoc cref="UserSock.Line"/>
    public (int Port, long Sent, long Arrived)? Line => sock?.Line;

    public void SetLoginStr(string login)
    {
        UnInitNetWork();
        LoginServerStr = login;
        sock = new(this, new ChatFraming());
        if (!sock.Open(GameNetData.ChatAddr, GameNetData.ChatPort)) closed();
    }

    public void UnInitNetWork()
    {
        bLoginSuccess = false;
        sock?.Close();
        sock = null;
    }

    /// <summary>False: nothing was sent.</summary>
    public bool Send(int id, params ReadOnlySpan<object> arguments)
    {
        if (sock is null || !bConnected()) return false;
        var message = StoreArchive.Load(new byte[256], 256);
        message.WriteInt32(id);
        foreach (var argument in arguments)
            switch (argument)
            {
                case int number: message.WriteInt32(number); break;
                case long number: message.WriteInt64(number); break;
                case string text: message.WriteStringNoLen(text); break;
                default: throw new ArgumentException($"The chat has no way to send {argument.GetType().Name}.");
            }
        return sock.Send(message.GetData(), message.GetLength());
    }

    /// <summary>Delivers what has arrived: once a frame.</summary>
    public void UpdateChatSys() => sock?.ProcessMessage();

    /// <summary>Tells a silent server that this side is there, and after a longer silence that the chat should come back.</summary>
    public void PersistentConnectProtect(bool reconnect)
    {
        if (sock is null) return;
        var now = Time.RealNow;
        if (now - lastHeard > BeatSeconds && now - lastBeat > BeatSeconds)
        {
            lastBeat = now;
            Send(ChatMessages.Beat);
        }
        if (now - lastHeard <= SilenceSeconds || now - lastAlarm <= SilenceSeconds) return;
        lastAlarm = now;
        if (reconnect) API.Event.Send(EventDefine.ConnetChatServer);
    }

    void IUserSockCallee.OnSockConnected(string addr, int port)
    {
        LogHelper.Log("Chat server connect success");
        lastHeard = Time.RealNow;
        Send(ChatMessages.Login, LoginServerStr, History);
    }

    void IUserSockCallee.OnSockConnectFail(string addr, int port)
    {
        LogHelper.Log("Connect chat server fail");
        closed();
    }

    void IUserSockCallee.OnSockClose()
    {
        LogHelper.Log("Chat server closed");
        bLoginSuccess = false;
        closed();
    }

    void IUserSockCallee.OnSockReceive(byte[] data, int size)
    {
        lastHeard = Time.RealNow;
        var message = new LoadArchive(data, size);
        if (!message.ReadInt32(out var id) || !values.TryGetValue(id, out var kinds)) return;
        var store = VarStore.CreateVarStore();
        var whole = Read(message, kinds.Head, store);
        if (kinds.Each.Length > 0)
            for (var left = store.GetInt(0); whole && left > 0; left--) whole = Read(message, kinds.Each, store);
        // An error may say more about itself.
        if (id == ChatMessages.Error && message.GetRemain() > 0) whole = Read(message, "ti", store);
        if (!whole)
        {
            LogHelper.LogWarning("The chat server sent a message that is too short: ", id);
            return;
        }
        if (id == ChatMessages.LoggedIn) bLoginSuccess = true;
        received(id, store);
    }

    static bool Read(LoadArchive message, string kinds, VarStore into)
    {
        foreach (var kind in kinds)
            switch (kind)
            {
                case 'i' when message.ReadInt32(out var number): into.AddInt(number); break;
                case 'l' when message.ReadInt64(out var number): into.AddInt64(number); break;
                case 't' when message.ReadStringNoLen(out var text): into.AddString(text); break;
                default: return false;
            }
        return true;
    }
}
