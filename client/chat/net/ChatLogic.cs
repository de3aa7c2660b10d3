namespace Ordovan.GameLogic.Chat;

/// <summary>
/// The client's side of the chat: the login, the rooms that are open to the player, and the one message that is being
/// sent. Incoming messages are passed on as game events. A window that sends a message keeps the text until
/// <see cref="Delivered"/>, so that the player doesn't lose it when it is refused or the connection breaks.
/// </summary>
public sealed partial class ChatLogic
{
    const double TimeoutSeconds = 10;

    /// <summary>A chat room, with the login text that opens it.</summary>
    sealed class ChatRoomInfo(string login)
    {
        public string LoginStr => login;

        /// <summary>The room's id on the chat server; 0 until the player has entered it.</summary>
        public long roomId { get; set; }
    }

    /// <summary>A message that the player sends to a room or to another player.</summary>
    sealed record OwnMessage(string Text, ChatTypeData Channel, string Name = "", string Uid = "")
    {
        public double Since { get; } = Time.RealNow;
    }

    /// <summary>
    /// The player's properties that others see next to their messages, or that decide which rooms are open to the
    /// player.
    /// </summary>
    static readonly string[] visibleProperties =
    [
        RolePropertyManager.NAME,
        RolePropertyManager.UID,
        RolePropertyManager.LEVEL,
        RolePropertyManager.MAINCITYLEVEL,
        RolePropertyManager.MAINCITYPOS,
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
        RolePropertyManager.NEWWORLDCHAT,
        RolePropertyManager.ANCIENTFLAGNEW,
    ];

    readonly Dictionary<ChatTypeData, ChatRoomInfo> rooms = [];
    readonly Dictionary<string, string> uids = [];

    /// <summary>The callbacks that are waiting for the id of a player, by the player's name.</summary>
    readonly Dictionary<string, List<Action<string, string>>> uidRequests = [];

    readonly Subscriptions subscriptions = new();
    readonly EventDispatcher dispatcher = new();
    readonly NetChatConnect ChatNet;
    readonly OnNextEnterFrameDelegate reconnect;

    /// <summary>The message that is being sent, until the chat server confirms it.</summary>
    OwnMessage? sending;

    string sentProfile = "";

    /// <summary>
    /// The login for the next connection to the chat. The game server has sent it, but it hasn't been used yet.
    /// </summary>
    string login = "";

    public ChatLogic()
    {
        ChatNet = new(OnMessage, () => GiveUp("UIChatOffline"));
        reconnect = _ => Reconnect();
    }

    /// <summary>
    /// Raised when the player's message has reached the others, so that its text is no longer needed.
    /// </summary>
    public Signal<string> Delivered { get; } = new();

    /// <summary>
    /// Raised when a message was refused, or may be lost after the connection broke. The window that sent it must keep
    /// the text.
    /// </summary>
    public Signal SendFailed { get; } = new();

    /// <summary>
    /// Raised when other messages must be shown than before, for example because a chat filter has changed.
    /// </summary>
    public Signal FiltersChanged { get; } = new();

    /// <summary>
    /// Returns the text that the player was writing when they closed the window: in the chat rooms, or to one player.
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

    /// <summary>Returns the ID of a channel's chat room, or 0 if the player has none there.</summary>
    public long getRoomId(ChatTypeData channel) => rooms.GetValueOrDefault(channel)?.roomId ?? 0;

    // ---------- lifecycle

    /// <summary>Starts the chat. Called each time the player enters the game.</summary>
    public void Init()
    {
        ChatHistoryDataManager.Init();
        TranslationDataManager.Init();
        ListenToGameServer();
        subscriptions.Listen(EventDefine.ConnetChatServer, _ => Reconnect());
        foreach (var property in visibleProperties)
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
            SetRoom(ChatTypeData.CHATROOMTYPE_GUILD, "");
        Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_REQUEST_ROOM_ID, RoleInfo.ExtraData);
    }

    static string OwnProfile =>
        $"{API.Role.Name},{RoleInfo.ExtraData},{API.Role.GroupName},{API.Role.BornRegion},{API.Role.NewWorldChat},"
        + $"{API.Role.AncientFlagNew}";

    /// <summary>Disconnects from the chat, and forgets its rooms and open requests.</summary>
    public void Rest()
    {
        subscriptions.End();
        sending = null;
        login = "";
        ChatNet.UnInitNetWork();
        rooms.Clear();
        uids.Clear();
        uidRequests.Clear();
        API.NextFrame?.Remove(reconnect);
        TranslationDataManager.Clear();
        // Tell the windows that their messages and requests for names won't get an answer any more.
        SendFailed.Raise();
    }

    void OnUpdate(BubbleEventBase e)
    {
        ChatNet.PersistentConnectProtect(BeOpenReconnect);
        ChatNet.UpdateChatSys();
        if (sending is not null && Time.RealNow - sending.Since > TimeoutSeconds)
            GiveUp("UIChatOffline");
        // Wait until the current message has been sent, because it would be lost with the old connection.
        if (login.Length > 0 && sending is null)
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
    /// properties often change together, so this waits for the next frame.
    /// </summary>
    void OnPropChange()
    {
        if (sentProfile != OwnProfile)
            API.NextFrame.Next(reconnect);
    }

    void Reconnect()
    {
        // Wait until the current message has been sent.
        if (sending is null)
            Connect();
        else
            API.NextFrame.Next(reconnect);
    }

    // ---------- messages from the game server

    void ListenToGameServer()
    {
        subscriptions.Receive<string>(ChatAnswers.SERVER_SUB_MSG_LOGIN_ROOM, OnLogin);
        subscriptions.Receive<OpenChatRoom>(ChatAnswers.SERVER_SUB_MSG_ENTER_ROOM, OnRoomOpened);
        subscriptions.Receive<ChatTypeData>(ChatAnswers.SERVER_SUB_MSG_LEAVE_ROOM, channel =>
        {
            if (rooms.Remove(channel, out var room))
                ChatNet.Send(ChatServerMessages.LeaveRoom, room.roomId);
        });
        subscriptions.Receive(ChatAnswers.SERVER_SUB_MSG_EXIT_GAME, LeaveAllRooms);
        subscriptions.Receive<PlayerId>(ChatAnswers.SERVER_SUB_MSG_PLAY_UID, OnPlayerId);
        subscriptions.Receive(ChatAnswers.SERVER_SUB_MSG_SYSTEM, OnSystemText);
        subscriptions.Receive(ChatAnswers.SERVER_SUB_MSG_CAN_WORLD_CHAT, () =>
            SendIfWaiting(ChatTypeData.CHATROOMTYPE_WORLD)
        );
        subscriptions.Receive(ChatAnswers.SERVER_SUB_MSG_CONTINENT_CHAT_SUC, () =>
            SendIfWaiting(ChatTypeData.CHATROOMTYPE_REGION)
        );
        // The server has refused the player's message, and has already told them why.
        subscriptions.Receive(ChatAnswers.SERVER_SUB_MSG_NOT_WORLD_CHAT, () => sending = null);
        subscriptions.Receive<CheckedChatMessage>(ChatAnswers.SERVER_SUB_MSG_FILTER, OnChecked);
    }

    void OnLogin(string ticket)
    {
        if (ticket.Length == 0)
            return;
        login = ticket;
        if (sending is null)
            LogIn();
    }

    void OnRoomOpened(OpenChatRoom room)
    {
        // Keep the room's number if a message that is being sent still needs it.
        if (login.Length == 0 || rooms.GetValueOrDefault(room.Channel)?.LoginStr != room.Key)
            rooms[room.Channel] = new(room.Key);
        SetRoom(room.Channel, room.Key);
        if (login.Length == 0 && ChatNet.bLoginSuccess)
            ChatNet.Send(ChatServerMessages.EnterRoom, room.Key);
    }

    /// <summary>Not in use with this server, which doesn't send the message.</summary>
    void LeaveAllRooms()
    {
        foreach (var room in rooms.Values)
            ChatNet.Send(ChatServerMessages.LeaveRoom, room.roomId);
        rooms.Clear();
    }

    void OnPlayerId(PlayerId player)
    {
        if (player.Uid.Length > 0)
            uids[player.Name] = player.Uid;
        if (uidRequests.Remove(player.Name, out var callbacks))
            foreach (var callback in callbacks)
                callback(player.Name, player.Uid);
    }

    /// <summary>Not in use with this server, which doesn't send the message.</summary>
    void OnSystemText(VarStore args)
    {
        const int keyIndex = 4;
        AddSystemChat(
            API.Text.GetSysString(
                args.GetString(keyIndex),
                [
                    .. Enumerable
                        .Range(keyIndex + 1, Math.Max(0, args.GetCount() - keyIndex - 1))
                        .Select(index => API.Tools.GetVarList(args, index)),
                ]
            ),
            GameTime.GetServerTimestamp
        );
    }

    /// <summary>Sends the message that has waited for permission to write in a channel.</summary>
    void SendIfWaiting(ChatTypeData channel)
    {
        if (sending?.Channel == channel)
            Send(sending);
    }

    void OnChecked(CheckedChatMessage message)
    {
        if (message.Target == CheckedChatTarget.Room)
            ChatNet.Send(ChatServerMessages.Say, message.Room, message.Text, "");
        else
            Whisper(message.Uid, message.Name, message.Text);
    }

    /// <summary>
    /// Sets the room that a channel leads to. Messages from the previous room, like that of a former alliance, are
    /// deleted.
    /// </summary>
    void SetRoom(ChatTypeData channel, string room)
    {
        if (ChatHistoryDataManager.Enter(channel, room))
            FiltersChanged.Raise();
    }

    // ---------- messages from the chat server

    void OnMessage(int id, VarStore args)
    {
        switch (id)
        {
            case ChatServerMessages.LoggedIn:
                API.Event.Send(EventDefine.LoginChatServerSuccess);
                foreach (var room in rooms.Values)
                    ChatNet.Send(ChatServerMessages.EnterRoom, room.LoginStr);
                break;
            case ChatServerMessages.RoomEntered:
                OnRoomEntered(args);
                break;
            case ChatServerMessages.Said:
                OnSaid(ReadRoomMessage(args, 0, isHistory: false));
                break;
            case ChatServerMessages.SaidBefore:
                for (var index = 1; index + RoomMessageValues <= args.GetCount(); index += RoomMessageValues)
                    API.Event.Send(
                        EventDefine.OnReceiveNormalChatMsg,
                        VarStores.Of(ReadRoomMessage(args, index, isHistory: true))
                    );
                break;
            case ChatServerMessages.Whispered:
                OnWhispered(ReadPrivateMessage(args, 0));
                break;
            case ChatServerMessages.WhisperedMeanwhile:
                var missedMessages = new List<ReceivedChatMessage>();
                for (var index = 1; index + PrivateMessageValues <= args.GetCount(); index += PrivateMessageValues)
                    missedMessages.Add(ReadPrivateMessage(args, index));
                API.Event.Send(EventDefine.OnReceiveOffLineSecretMsg, VarStores.Of(missedMessages));
                break;
            case ChatServerMessages.AboutSomebody:
                API.Event.Send(EventDefine.OnChatPlayerInfoChange, args);
                break;
            case ChatServerMessages.Translated:
                API.Event.Send(EventDefine.Translation_Received, args);
                break;
            case ChatServerMessages.Error:
                var error = args.Get<ChatRefusal>();
                LogHelper.Log("ErrorCode:", API.Text.GetSysString($"sys{(int)error}"));
                if (Enum.IsDefined(error))
                    GiveUp($"sys{(int)error}");
                API.Event.Send(EventDefine.Chat_Error, args);
                break;
        }
    }

    void OnRoomEntered(VarStore args)
    {
        args.Position = 1;
        var channel = args.GetInt();
        if (!rooms.TryGetValue((ChatTypeData)channel, out var room))
            return;
        room.roomId = args.GetInt64();
        API.Event.Send(EventDefine.OnEnterChatRoom, VarStores.Of(channel));
    }

    void OnSaid(ReceivedChatMessage message)
    {
        API.Event.Send(EventDefine.OnReceiveNormalChatMsg, VarStores.Of(message));
        if (message.SenderUid != API.Role.UniqueId)
            return;
        // Tell the game server, which can count the messages in the world channel.
        if (message.Channel == ChatTypeData.CHATROOMTYPE_WORLD)
            Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_WORLD_CHAT_SUC);
        if (sending is { Uid: "" } ownMessage && ownMessage.Channel == message.Channel)
            OnDelivered(ownMessage);
    }

    void OnWhispered(ReceivedChatMessage message)
    {
        if (message.Channel == ChatTypeData.CHATROOMTYPE_WHISPER_SHOWBACK && sending is { Uid: not "" } ownMessage)
        {
            // Store the receiver's name as they spell it themselves, not as the player typed it.
            Store(ownMessage with { Name = message.Name });
            OnDelivered(ownMessage);
        }
        API.Event.Send(EventDefine.OnReceiveSecretMsg, VarStores.Of(message));
    }

    const int PrivateMessageValues = 5;

    /// <summary>
    /// The number of values of a message in a room: the id of the room, and then the same values as in a private
    /// message.
    /// </summary>
    const int RoomMessageValues = 1 + PrivateMessageValues;

    static ReceivedChatMessage ReadRoomMessage(VarStore args, int index, bool isHistory) =>
        ReadPrivateMessage(args, index + 1) with
        {
            IsHistory = isHistory,
        };

    static ReceivedChatMessage ReadPrivateMessage(VarStore args, int index) =>
        new(
            args.Get<ChatTypeData>(index),
            args.GetString(index + 1),
            args.GetString(index + 2),
            args.GetString(index + 3),
            ReceivedChatMessage.StrToLongTime(args.GetString(index + 4))
        );
}
