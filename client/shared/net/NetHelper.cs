namespace Ordovan.Core.Helpers;

/// <summary>
/// All access to the game server: connection, login, requests, callbacks, and the client's copy of the server's world.
/// Until the connection is set up, its methods do nothing and return empty values.
/// </summary>
public sealed partial class NetHelper : BaseHelper, IUpdate
{
    readonly NetSystem mNetSystem = new();

    GameClient? GameClient => mNetSystem.GameClient;
    GameSock? GameSock => mNetSystem.GameSock;
    GameReceiver? GameRecv => GameSock?.GetGameReceiver();
    GameSender? GameSender => GameSock?.GetGameSender();

    /// <summary>The changes of the server's records. Listeners register for a record by its name.</summary>
    public RecordSystem Record { get; } = new();

    /// <summary>The changes of the lists that the server keeps for the player, see <see cref="GameView"/>.</summary>
    public ViewSystem View { get; } = new();

    public NetHelper()
    {
        Init(mNetSystem);
        mNetSystem.OnSystemCreate();
    }

    public override void OnSystemLoad()
    {
        base.OnSystemLoad();
        View.RegistCallback(this);
        Record.RegistCallback(this);
    }

    public override void OnSystemUnload()
    {
        Record.UnRegistCallback(this);
        View.UnRegistCallback(this);
        Reset();
        base.OnSystemUnload();
    }

    public void Update() => mNetSystem.OnSystemUpdate();

    /// <summary>Removes all listeners for records and views.</summary>
    public void Reset()
    {
        Record.Clear();
        View.Clear();
    }

    // ---------- connection

    public bool Connect(string strServerIP, int iServerPort) => GameSock?.Connect(strServerIP, iServerPort) ?? false;

    public bool Connected() => GameSock?.Connected() ?? false;

    public void Disconnect() => GameSock?.Disconnect();

    /// <inheritdoc cref="UserSock.HandledBytes"/>
    public long HandledBytes => GameSock?.HandledBytes ?? 0;

    /// <inheritdoc cref="UserSock.Traffic"/>
    public ClientTraffic? Traffic => GameSock?.Traffic;

    /// <inheritdoc cref="GameReceiver.EchoTime"/>
    public long EchoTime => GameRecv?.EchoTime ?? 0;

    // ---------- callbacks

    /// <summary>Registers the callback for an event of the socket. It replaces the earlier one.</summary>
    /// <param name="iEventID">A code of <see cref="NetEventCode"/>.</param>
    public void RegistSockCallBack(int iEventID, OnNetSystemEvent onEvent) =>
        GameSock?.RegistCallBack(iEventID, onEvent);

    public void UnRegistSockCallBack(int iEventID) => GameSock?.RemoveCallBack(iEventID);

    /// <summary>Registers the callback for a message of the server. It replaces the earlier one.</summary>
    /// <param name="iEventID">A code of <see cref="NetEventCode"/>.</param>
    public void RegistRecvCallBack(int iEventID, OnNetSystemEvent onEvent) =>
        GameRecv?.RegistCallBack(iEventID, onEvent);

    public void UnRegistRecvCallBack(int iEventID) => GameRecv?.RemoveCallBack(iEventID);

    // ---------- login and roles

    public bool Login(string account, string password, string device_uid) =>
        GameSender?.Login(account, password, device_uid) ?? false;

    /// <summary>Logs in with a ticket instead of the password.</summary>
    public bool LoginByString(string account, string login_string, string device_uid) =>
        GameSender?.LoginByString(account, login_string, device_uid) ?? false;

    /// <summary>Logs in after a broken connection, with the role that was being played.</summary>
    public bool LoginReconnect(
        string account,
        string password,
        string login_string,
        string device_uid,
        bool in_stub,
        string strRoleName,
        string strRoleInfo
    ) =>
        GameSender?.LoginReconnect(account, password, login_string, device_uid, in_stub, strRoleName, strRoleInfo)
        ?? false;

    /// <summary>Answers the server's verification parameters.</summary>
    public bool ClientRetEncode() => GameSender?.ClientRetEncode() ?? false;

    /// <summary>Tells the server that the client has received the player and can enter the game.</summary>
    public bool ClientReady() => GameSender?.ClientReady() ?? false;

    /// <summary>
    /// Creates a role. The first value is an int and the second one the role's name. The others describe the role.
    /// </summary>
    public bool CreateRole(VarStore args) => GameSender?.CreateRole(args) ?? false;

    public bool ChooseRole(string role_name) => GameSender?.ChooseRole(role_name) ?? false;

    public int GetRoleCount() => GameRecv?.Roles.Count ?? 0;

    public string GetRoleName(int index) => Role(index)?.Name ?? "";

    RoleData? Role(int index) => GameRecv?.Roles.ElementAtOrDefault(index);

    // ---------- copy of the server's world

    public GameSceneObj? GetCurrentPlayer() => GameClient?.GetCurrentPlayer();

    /// <summary>Returns whether this is the id of the player's own object.</summary>
    public bool IsPlayer(UniqueID ident) => GameClient?.IsPlayer(ident) ?? false;

    /// <summary>
    /// Returns the client's copy of one of the server's lists, such as that of the player's heroes, or null if the
    /// server hasn't sent it.
    /// </summary>
    public GameView? GetView(int view) => GameClient?.GetView(view);

    /// <summary>Returns the item in a slot of a <see cref="GameView"/>, or null if there is none.</summary>
    public GameViewObj? GetViewObj(int view, int item) => GameClient?.GetViewObj(view, item);

    /// <summary>Clears the client's copy of the server's world.</summary>
    public void ClearAll() => GameClient?.ClearAll();

    // ---------- requests

    /// <summary>Sends an order to the server, followed by its arguments.</summary>
    public bool Send(Order order, params ReadOnlySpan<object?> about) =>
        SendCustom(order.Message, VarStores.Of(order.Number is { } number ? [number, .. about] : about));

    /// <summary>Sends an order whose values a record describes.</summary>
    public bool Send(Order order, IMessageValues values) => Send(order, [.. MessageFormat.ToValues(values)]);

    /// <summary>Sends a message that has only one order, whose values a record describes.</summary>
    public bool Send(int message, IMessageValues values) => Send(new Order(message), values);

    /// <summary>Sends a message that has only one order, followed by its arguments.</summary>
    public bool Send(int message, params ReadOnlySpan<object?> about) => SendCustom(message, VarStores.Of(about));

    /// <summary>Sends a message with these arguments. The list is cleared after it has been written.</summary>
    public bool SendCustom(int iMSG, VarStore? varStore = null) => GameSender?.Custom(iMSG, varStore) ?? false;

    /// <summary>
    /// Sends a command of a game master. The command is either plain text, or "C2S" followed by types and values, such
    /// as "INT 205 STRING abc".
    /// </summary>
    public bool SendGM(string content)
    {
        if (content.StartsWith(GmValuesPrefix, StringComparison.Ordinal))
            return SendCustomGM(content.Replace(GmValuesPrefix, "", StringComparison.Ordinal).Trim());
        var text = VarStore.CreateVarStore();
        text.AddWideStr(content);
        return SendCustom(CustomHeader.CUSTOMMSG_GM, text);
    }

    const string GmValuesPrefix = "C2S";

    /// <summary>
    /// Sends typed values, the first of which is the message number. If a value doesn't match its type, this throws and
    /// nothing is sent.
    /// </summary>
    public bool SendCustomGM(string content)
    {
        var words = new Queue<string>(content.Split(' '));
        // With an odd number of words, a type or a value is missing. An empty message is sent then.
        if (words.Count % 2 != 0)
            words.Clear();
        var args = VarStore.CreateVarStore();
        while (words.TryDequeue(out var type))
            AddTyped(args, type.ToUpperInvariant(), words);
        return GameSender?.Custom(args) ?? false;
    }

    /// <summary>Adds the next word as a value of this type. If there is no such type, nothing is added.</summary>
    static void AddTyped(VarStore args, string type, Queue<string> words)
    {
        var culture = System.Globalization.CultureInfo.InvariantCulture;
        switch (type)
        {
            case "BOOL":
                args.AddBool(bool.Parse(words.Dequeue()));
                break;
            case "INT":
                args.AddInt(int.Parse(words.Dequeue(), culture));
                break;
            case "INT64":
                args.AddInt64(long.Parse(words.Dequeue(), culture));
                break;
            case "FLOAT":
                args.AddFloat(float.Parse(words.Dequeue(), culture));
                break;
            case "DOUBLE":
                args.AddDouble(double.Parse(words.Dequeue(), culture));
                break;
            case "STRING":
                args.AddString(words.Dequeue());
                break;
            case "WIDESTR":
                args.AddWideStr(words.Dequeue());
                break;
        }
    }
}
