namespace Ordovan.GameLogic.Chat;

/// <summary>
/// The player's side of the chat: his login, the rooms that are open to him, and the one line that is on its way. What arrives
/// goes out as events of the game. Whoever writes a line keeps its text until <see cref="Taken"/>: what is refused, or lost with the
/// connection, is not lost for the player.
/// </summary>
public sealed partial class ChatLogic
{
    const double LongestWait = 10;

    sealed class ChatRoomInfo(string login)
    {
        public string LoginStr => login;
        public long roomId { get; set; }
    }

    /// <summary>To a room, or to one player.</summary>
    sealed record Line(string Text, ChatTypeData Channel, string Name = "", string Uid = "")
    {
        public double Since { get; } = Time.RealNow;
    }

    /// <summary>Others see the player's name, rank and place beside what he says.</summary>
    static readonly string[] shown =
    [
        RolePropertyManager.NAME, RolePropertyManager.UID, RolePropertyManager.LEVEL, "MainCityLevel", "MainCityPos", RolePropertyManager.GUILDNAME,
        RolePropertyManager.GUILDPOSTITON, RolePropertyManager.GROUPNAME, RolePropertyManager.REGIONUID, RolePropertyManager.PLAYER_NOBILITY,
        RolePropertyManager.PHOTOID, RolePropertyManager.GUILDPOSTITONSTR, RolePropertyManager.GUILDSTATE, RolePropertyManager.HEADIMAGE,
        RolePropertyManager.BORNREGION,
        // These two open rooms.
        RolePropertyManager.NEWWORLDCHAT, RolePropertyManager.ANCIENTFLAGNEW,
    ];

    readonly Dictionary<ChatTypeData, ChatRoomInfo> rooms = [];
    readonly Dictionary<string, string> uids = [];
    readonly Dictionary<string, List<Action<string, string>>> asked = [];
    readonly Subscriptions subscriptions = new();
    readonly EventDispatcher dispatcher = new();
    readonly NetChatConnect ChatNet;
    readonly OnNextEnterFrameDelegate again;
    Line? line;
    string toldOfMe = "";
    /// <summary>Given by the game server for the next connection to the chat, and not used yet.</summary>
    string login = "";

    public ChatLogic()
    {
        ChatNet = new(OnMessage, () => Drop("UIChatOffline"));
        again = _ => Reconnect();
    }

    /// <summary>A line that the player wrote or shared has reached the others: its text is no longer needed.</summary>
    public Signal<string> Taken { get; } = new();

    /// <summary>One that will not, or of which nobody knows after a lost connection: its text is still there.</summary>
    public Signal Dropped { get; } = new();

    /// <summary>The player wants to see other lines than before.</summary>
    public Signal Sifted { get; } = new();

    /// <summary>What the player was writing when he closed the window: in the rooms, or to one player.</summary>
    public string DraftFor(string uid = "") => drafts.GetValueOrDefault((API.Role.UniqueId, uid), "");
    public void KeepDraft(string text, string uid = "") => drafts[(API.Role.UniqueId, uid)] = text;
    readonly Dictionary<(string Writer, string To), string> drafts = [];

    /// <summary>Whether the chat comes back by itself after a silence: while its window is there.</summary>
    public bool BeOpenReconnect { get; set; }

    /// <inheritdoc cref="NetChatConnect.Line"/>
    public (int Port, long Sent, long Arrived)? Connection => ChatNet.Line;

    public long getRoomId(ChatTypeData channel) => rooms.GetValueOrDefault(channel)?.roomId ?? 0;

    // ---------- life

    /// <summary>At each entry into the game.</summary>
    public void Init()
    {
        ChatHistoryDataManager.Init();
        TranslationDataManager.Init();
        subscriptions.Receive(ServerMsgDefine.SERVER_CUSTOMMSG_CHATROOM, OnGameServerChatMsg);
        subscriptions.Listen(EventDefine.ConnetChatServer, _ => Reconnect());
        foreach (var property in shown) subscriptions.Follow(property, OnPropChange);
        API.UpdateFrame.Add(dispatcher, OnUpdate);
        subscriptions.AtEnd(() => API.UpdateFrame?.Remove(dispatcher));
    }

    /// <summary>Asks the game server for a login to the chat.</summary>
    public void Connect()
    {
        toldOfMe = AboutMe;
        // No room follows for who has left his alliance: its words go here.
        if (API.Role.GuildName.Length == 0) Lead(ChatTypeData.CHATROOMTYPE_GUILD, "");
        Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_REQUEST_ROOM_ID, RoleInfo.ExtraData);
    }

    static string AboutMe => $"{API.Role.Name},{RoleInfo.ExtraData},{API.Role.GroupName},{API.Role.BornRegion},{API.Role.NewWorldChat},{API.Role.AncientFlagNew}";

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
        // No answer comes any more, neither to a line nor to a question for a name.
        Dropped.Raise();
    }

    void OnUpdate(BubbleEventBase e)
    {
        ChatNet.PersistentConnectProtect(BeOpenReconnect);
        ChatNet.UpdateChatSys();
        if (line is not null && Time.RealNow - line.Since > LongestWait) Drop("UIChatOffline");
        // A line that was written meanwhile goes first: it would be lost with the old connection.
        if (login.Length > 0 && line is null) LogIn();
    }

    void LogIn()
    {
        foreach (var room in rooms.Values) room.roomId = 0;
        ChatNet.SetLoginStr(login);
        login = "";
    }

    /// <summary>Others shall see what the player is now, and other rooms may be open to him. Several of these often change at once.</summary>
    void OnPropChange()
    {
        if (toldOfMe != AboutMe) API.NextFrame.Next(again);
    }

    void Reconnect()
    {
        // A line that is on its way goes first.
        if (line is null) Connect();
        else API.NextFrame.Next(again);
    }

    // ---------- what the game server says

    void OnGameServerChatMsg(VarStore args)
    {
        const int first = 3;
        switch ((ChatAnswers)args.GetInt(2))
        {
            case ChatAnswers.SERVER_SUB_MSG_LOGIN_ROOM when args.GetString(first) is { Length: > 0 } given:
                login = given;
                if (line is null) LogIn();
                break;
            case ChatAnswers.SERVER_SUB_MSG_ENTER_ROOM:
                var (channel, key) = ((ChatTypeData)args.GetInt(first), args.GetString(first + 1));
                // A line that is on its way still needs the number of its room.
                if (login.Length == 0 || rooms.GetValueOrDefault(channel)?.LoginStr != key) rooms[channel] = new(key);
                Lead(channel, key);
                if (login.Length == 0 && ChatNet.bLoginSuccess) ChatNet.Send(ChatMessages.EnterRoom, key);
                break;
            case ChatAnswers.SERVER_SUB_MSG_LEAVE_ROOM when rooms.Remove((ChatTypeData)args.GetInt(first), out var left): ChatNet.Send(ChatMessages.LeaveRoom, left.roomId); break;
            case ChatAnswers.SERVER_SUB_MSG_EXIT_GAME:
                foreach (var room in rooms.Values) ChatNet.Send(ChatMessages.LeaveRoom, room.roomId);
                rooms.Clear();
                break;
            case ChatAnswers.SERVER_SUB_MSG_PLAY_UID:
                var (name, uid) = (args.GetWideStr(first), args.GetString(first + 1));
                if (uid.Length > 0) uids[name] = uid;
                if (asked.Remove(name, out var waiting))
                    foreach (var callback in waiting) callback(name, uid);
                break;
            case ChatAnswers.SERVER_SUB_MSG_SYSTEM:
                AddSystemChat(API.Text.GetSysString(args.GetString(first + 1),
                    [.. Enumerable.Range(first + 2, Math.Max(0, args.GetCount() - first - 2)).Select(at => API.Tools.GetVarList(args, at))]),
                        GameTime.GetServerTimestamp);
                break;
            case ChatAnswers.SERVER_SUB_MSG_CAN_WORLD_CHAT when line is { Channel: ChatTypeData.CHATROOMTYPE_WORLD }: Say(line); break;
            case ChatAnswers.SERVER_SUB_MSG_CONTINENT_CHAT_SUC when line is { Channel: ChatTypeData.CHATROOMTYPE_REGION }: Say(line); break;
            // The player has read why.
            case ChatAnswers.SERVER_SUB_MSG_NOT_WORLD_CHAT: line = null; break;
            case ChatAnswers.SERVER_SUB_MSG_FILTER:
                var (to, text) = (args.GetInt64(first + 1), args.GetWideStr(first + 5));
                if (args.GetInt(first) == ToRoom) ChatNet.Send(ChatMessages.Say, to, text, "");
                else if (args.GetInt(first) == ToPlayer) Whisper(args.GetString(first + 3), args.GetWideStr(first + 4), text);
                break;
        }
    }

    /// <summary>What was said in a channel's former room, as that of an alliance that he has left, is gone, and no news any more.</summary>
    void Lead(ChatTypeData channel, string room)
    {
        if (ChatHistoryDataManager.Enter(channel, room)) Sifted.Raise();
    }

    // ---------- what the chat says

    void OnMessage(int id, VarStore args)
    {
        switch (id)
        {
            case ChatMessages.LoggedIn:
                API.Event.Send(EventDefine.LoginChatServerSuccess);
                foreach (var room in rooms.Values) ChatNet.Send(ChatMessages.EnterRoom, room.LoginStr);
                break;
            case ChatMessages.RoomEntered when rooms.TryGetValue((ChatTypeData)args.GetInt(1), out var room):
                room.roomId = args.GetInt64(2);
                API.Event.Send(EventDefine.OnEnterChatRoom, VarStores.Of(args.GetInt(1)));
                break;
            case ChatMessages.Said:
                var mine = UidOf(args.GetString(3)) == API.Role.UniqueId;
                API.Event.Send(EventDefine.OnReceiveNormalChatMsg, LineOf(args, 0, history: false));
                // The server may count what reached the realm.
                if (mine && args.GetInt(1) == (int)ChatTypeData.CHATROOMTYPE_WORLD) Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_WORLD_CHAT_SUC);
                if (mine && line is { Uid: "" } said && args.GetInt(1) == (int)said.Channel) Take(said);
                break;
            case ChatMessages.SaidBefore:
                for (var at = 1; at + LineValues <= args.GetCount(); at += LineValues)
                    API.Event.Send(EventDefine.OnReceiveNormalChatMsg, LineOf(args, at, history: true));
                break;
            case ChatMessages.Whispered:
                if (args.GetInt(0) == (int)ChatTypeData.CHATROOMTYPE_WHISPER_SHOWBACK && line is { Uid: not "" } letter)
                {
                    // He is called as he writes himself, however the player wrote it.
                    Keep(letter with { Name = args.GetString(1) });
                    Take(letter);
                }
                API.Event.Send(EventDefine.OnReceiveSecretMsg, args);
                break;
            case ChatMessages.WhisperedMeanwhile: API.Event.Send(EventDefine.OnReceiveOffLineSecretMsg, args); break;
            case ChatMessages.AboutSomebody: API.Event.Send(EventDefine.OnChatPlayerInfoChange, args); break;
            case ChatMessages.Translated: API.Event.Send(EventDefine.Translation_Received, args); break;
            case ChatMessages.Error:
                LogHelper.Log("ErrorCode:", API.Text.GetSysString("sys" + args.GetInt(0)));
                if (Enum.IsDefined((ChatRefusal)args.GetInt(0))) Drop("sys" + args.GetInt(0));
                API.Event.Send(EventDefine.Chat_Error, args);
                break;
        }
    }
    const int LineValues = 6;

    static VarStore LineOf(VarStore args, int at, bool history) => VarStores.Of(args.GetInt64(at), args.GetInt(at + 1), args.GetString(at + 2),
        args.GetString(at + 3), args.GetString(at + 4), args.GetString(at + 5), history ? 1 : 0);

    static string UidOf(string senderDesc) => senderDesc.Split(',')[0];
}
