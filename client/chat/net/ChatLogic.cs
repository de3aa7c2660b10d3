namespace Ordovan.GameLogic.Chat;

/// <summary>
/// The client's side of the chat: the login, the rooms that are open to the player, and the one message that is being
/// sent. Incoming messages are passed on as game events. A window that sends a message keeps the text until <see
/// cref="Taken"/>, so that the player doesn't lose it when it is refused or the connection breaks.
/// </summary>
public sealed partial class ChatLogic
{
    const double AnswerTimeout = 10;

    sealed class ChatRoomInfo(string login)
    {
        public string LoginStr => login;
        public long roomId { get; set; }
    }

    /// <summary>A message to a room or to one player.</summary>
    sealed record Line(string Text, ChatTypeData Channel, string Name = "", string Uid = "")
    {
        public double Since { get; } = Time.RealNow;
    }

    /// <summary>The player's properties that others see next to their messages.</summary>
    static readonly string[] shown =
    [
        RolePropertyManager.NAME,
        RolePropertyManager.UID,
        RolePropertyManager.LEVEL,
        "MainCityLevel",
        "MainCityPos",
        RolePropertyManager.GUILDNAME,
        RolePropertyManager.GUILDPOSTITON,
        RolePropertyManager.GROUPNAME,
        RolePropertyManager.REGIONUID,
        RolePropertyManager.PLAYER_NOBILITY,
        RolePropertyManager.PHOTOID,
        RolePropertyManager.GUILDPOSTITONSTR,
        RolePropertyManager.GUILDSTATE,
        RolePropertyManager.HEADIMAGE,
        RolePropertyManager.BORNREGION,
        // These two open additional rooms.
        RolePropertyManager.NEWWORLDCHAT,
        RolePropertyManager.ANCIENTFLAGNEW,
    ];

    readonly Dictionary<ChatTypeData, ChatRoomInfo> rooms = [];
    readonly Dictionary<string, string> uids = [];
    readonly Dictionary<string, List<Action<string, string>>> asked = [];
    readonly Subscriptions subscriptions = new();
    readonly EventDispatcher dispatcher = new();
    readonly NetChatConnect ChatNet;
    readonly OnNextEnterFrameDelegate again;
    Line? line;
    string sentProfile = "";

    /// <summary>
    /// The login for the next connection to the chat. The game server has sent it, but it hasn't been used yet.
    /// </summary>
    string login = "";

    public ChatLogic()
    {
        ChatNet = new(OnMessage, () => Drop("UIChatOffline"));
        again = _ => Reconnect();
    }

    /// <summary>
    /// Raised when the player's message has reached the others, so that its text is no longer needed.
    /// </summary>
    public Signal<string> Taken { get; } = new();

    /// <summary>
    /// Raised when a message was refused, or may be lost after the connection broke. The window that sent it must keep
    /// the text.
    /// </summary>
    public Signal SendFailed { get; } = new();

    /// <summary>Raised when the chat filters have changed.</summary>
    public Signal FiltersChanged { get; } = new();

    /// <summary>
    /// Returns what the player was writing when they closed the window: in the chat rooms, or to one player.
    /// </summary>
    public string DraftFor(string uid = "") => drafts.GetValueOrDefault((API.Role.UniqueId, uid), "");

    public void KeepDraft(string text, string uid = "") => drafts[(API.Role.UniqueId, uid)] = text;

    readonly Dictionary<(string Writer, string To), string> drafts = [];

    /// <summary>
    /// Whether to reconnect automatically after a silence. This is the case while the chat window is open.
    /// </summary>
    public bool BeOpenReconnect { get; set; }

    /// <inheritdoc cref="NetChatConnect.Line"/>
    public (int Port, long Sent, long Arrived)? Connection => ChatNet.Line;

    public long getRoomId(ChatTypeData channel) => rooms.GetValueOrDefault(channel)?.roomId ?? 0;

    // ---------- lifecycle

    /// <summary>Starts the chat. Called each time the player enters the game.</summary>
    public void Init()
    {
        ChatHistoryDataManager.Init();
        TranslationDataManager.Init();
        subscriptions.Receive(ServerMsgDefine.SERVER_CUSTOMMSG_CHATROOM, OnGameServerChatMsg);
        subscriptions.Listen(EventDefine.ConnetChatServer, _ => Reconnect());
        foreach (var property in shown)
            subscriptions.Follow(property, OnPropChange);
        API.UpdateFrame.Add(dispatcher, OnUpdate);
        subscriptions.AtEnd(() => API.UpdateFrame?.Remove(dispatcher));
    }

    /// <summary>Asks the game server for a login to the chat.</summary>
    public void Connect()
    {
        sentProfile = OwnProfile;
        // A player who has left the alliance gets no new room for it, so its messages must be deleted here.
        if (API.Role.GuildName.Length == 0)
            Lead(ChatTypeData.CHATROOMTYPE_GUILD, "");
        Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_REQUEST_ROOM_ID, RoleInfo.ExtraData);
    }

    static string OwnProfile =>
        $"{API.Role.Name},{RoleInfo.ExtraData},{API.Role.GroupName},{API.Role.BornRegion},{API.Role.NewWorldChat},"
        + $"{API.Role.AncientFlagNew}";

    public void Rest()
    {
        subscriptions.End();
        line = null;
        login = "";
        ChatNet.UnInitNetWork();
        rooms.Clear();
        uids.Clear();
        asked.Clear();
        API.NextFrame?.Remove(again);
        TranslationDataManager.Clear();
        // Tell the windows that their messages and requests for names won't get an answer any more.
        SendFailed.Raise();
    }

    void OnUpdate(BubbleEventBase e)
    {
        ChatNet.PersistentConnectProtect(BeOpenReconnect);
        ChatNet.UpdateChatSys();
        if (line is not null && Time.RealNow - line.Since > AnswerTimeout)
            Drop("UIChatOffline");
        // Wait until the current message has been sent, because it would be lost with the old connection.
        if (login.Length > 0 && line is null)
            LogIn();
    }

    void LogIn()
    {
        foreach (var room in rooms.Values)
            room.roomId = 0;
        ChatNet.SetLoginStr(login);
        login = "";
    }

    /// <summary>
    /// Logs in again, because others should see the new values, and different rooms may be open to the player. Several
    /// properties often change at once, so this waits for the next frame.
    /// </summary>
    void OnPropChange()
    {
        if (sentProfile != OwnProfile)
            API.NextFrame.Next(again);
    }

    void Reconnect()
    {
        // Wait until the current message has been sent.
        if (line is null)
            Connect();
        else
            API.NextFrame.Next(again);
    }

    // ---------- messages from the game server

    void OnGameServerChatMsg(VarStore args)
    {
        const int first = 3;
        switch ((ChatAnswers)args.GetInt(2))
        {
            case ChatAnswers.SERVER_SUB_MSG_LOGIN_ROOM when args.GetString(first) is { Length: > 0 } given:
                login = given;
                if (line is null)
                    LogIn();
                break;
            case ChatAnswers.SERVER_SUB_MSG_ENTER_ROOM:
                var channel = (ChatTypeData)args.GetInt(first);
                var key = args.GetString(first + 1);
                // Keep the room's number if a message that is being sent still needs it.
                if (login.Length == 0 || rooms.GetValueOrDefault(channel)?.LoginStr != key)
                    rooms[channel] = new(key);
                Lead(channel, key);
                if (login.Length == 0 && ChatNet.bLoginSuccess)
                    ChatNet.Send(ChatMessages.EnterRoom, key);
                break;
            case ChatAnswers.SERVER_SUB_MSG_LEAVE_ROOM
                when rooms.Remove((ChatTypeData)args.GetInt(first), out var left):
                ChatNet.Send(ChatMessages.LeaveRoom, left.roomId);
                break;
            case ChatAnswers.SERVER_SUB_MSG_EXIT_GAME:
                foreach (var room in rooms.Values)
                    ChatNet.Send(ChatMessages.LeaveRoom, room.roomId);
                rooms.Clear();
                break;
            case ChatAnswers.SERVER_SUB_MSG_PLAY_UID:
                var name = args.GetWideStr(first);
                var uid = args.GetString(first + 1);
                if (uid.Length > 0)
                    uids[name] = uid;
                if (asked.Remove(name, out var waiting))
                    foreach (var callback in waiting)
                        callback(name, uid);
                break;
            case ChatAnswers.SERVER_SUB_MSG_SYSTEM:
                AddSystemChat(
                    API.Text.GetSysString(
                        args.GetString(first + 1),
                        [
                            .. Enumerable
                                .Range(first + 2, Math.Max(0, args.GetCount() - first - 2))
                                .Select(at => API.Tools.GetVarList(args, at)),
                        ]
                    ),
                    GameTime.GetServerTimestamp
                );
                break;
            case ChatAnswers.SERVER_SUB_MSG_CAN_WORLD_CHAT when line is { Channel: ChatTypeData.CHATROOMTYPE_WORLD }:
                Say(line);
                break;
            case ChatAnswers.SERVER_SUB_MSG_CONTINENT_CHAT_SUC
                when line is { Channel: ChatTypeData.CHATROOMTYPE_REGION }:
                Say(line);
                break;
            // The server has already told the player the reason.
            case ChatAnswers.SERVER_SUB_MSG_NOT_WORLD_CHAT:
                line = null;
                break;
            case ChatAnswers.SERVER_SUB_MSG_FILTER:
                var to = args.GetInt64(first + 1);
                var text = args.GetWideStr(first + 5);
                if (args.GetInt(first) == ToRoom)
                    ChatNet.Send(ChatMessages.Say, to, text, "");
                else if (args.GetInt(first) == ToPlayer)
                    Whisper(args.GetString(first + 3), args.GetWideStr(first + 4), text);
                break;
        }
    }

    /// <summary>
    /// Sets the room that a channel leads to. Messages from the previous room, like that of a former alliance, are
    /// deleted.
    /// </summary>
    void Lead(ChatTypeData channel, string room)
    {
        if (ChatHistoryDataManager.Enter(channel, room))
            FiltersChanged.Raise();
    }

    // ---------- messages from the chat server

    void OnMessage(int id, VarStore args)
    {
        switch (id)
        {
            case ChatMessages.LoggedIn:
                API.Event.Send(EventDefine.LoginChatServerSuccess);
                foreach (var room in rooms.Values)
                    ChatNet.Send(ChatMessages.EnterRoom, room.LoginStr);
                break;
            case ChatMessages.RoomEntered when rooms.TryGetValue((ChatTypeData)args.GetInt(1), out var room):
                room.roomId = args.GetInt64(2);
                API.Event.Send(EventDefine.OnEnterChatRoom, VarStores.Of(args.GetInt(1)));
                break;
            case ChatMessages.Said:
                var mine = UidOf(args.GetString(3)) == API.Role.UniqueId;
                API.Event.Send(EventDefine.OnReceiveNormalChatMsg, LineOf(args, 0, history: false));
                // Tell the game server, which can count the messages in the world channel.
                if (mine && args.GetInt(1) == (int)ChatTypeData.CHATROOMTYPE_WORLD)
                    Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_WORLD_CHAT_SUC);
                if (mine && line is { Uid: "" } said && args.GetInt(1) == (int)said.Channel)
                    Take(said);
                break;
            case ChatMessages.SaidBefore:
                for (var at = 1; at + LineValues <= args.GetCount(); at += LineValues)
                    API.Event.Send(EventDefine.OnReceiveNormalChatMsg, LineOf(args, at, history: true));
                break;
            case ChatMessages.Whispered:
                if (args.GetInt(0) == (int)ChatTypeData.CHATROOMTYPE_WHISPER_SHOWBACK && line is { Uid: not "" } letter)
                {
                    // Store the receiver's name as they spell it themselves, not as the player typed it.
                    Keep(letter with { Name = args.GetString(1) });
                    Take(letter);
                }
                API.Event.Send(EventDefine.OnReceiveSecretMsg, args);
                break;
            case ChatMessages.WhisperedMeanwhile:
                API.Event.Send(EventDefine.OnReceiveOffLineSecretMsg, args);
                break;
            case ChatMessages.AboutSomebody:
                API.Event.Send(EventDefine.OnChatPlayerInfoChange, args);
                break;
            case ChatMessages.Translated:
                API.Event.Send(EventDefine.Translation_Received, args);
                break;
            case ChatMessages.Error:
                LogHelper.Log("ErrorCode:", API.Text.GetSysString("sys" + args.GetInt(0)));
                if (Enum.IsDefined((ChatRefusal)args.GetInt(0)))
                    Drop("sys" + args.GetInt(0));
                API.Event.Send(EventDefine.Chat_Error, args);
                break;
        }
    }

    const int LineValues = 6;

    static VarStore LineOf(VarStore args, int at, bool history) =>
        VarStores.Of(
            args.GetInt64(at),
            args.GetInt(at + 1),
            args.GetString(at + 2),
            args.GetString(at + 3),
            args.GetString(at + 4),
            args.GetString(at + 5),
            history ? 1 : 0
        );

    static string UidOf(string senderDesc) => senderDesc.Split(',')[0];
}
