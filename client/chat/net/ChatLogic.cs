namespace Ordovan.GameLogic.Chat;

/// <summary>
/// The client's side of the chat: the login, the rooms that are open to the player, and the one message that is being
/// sent. Incoming messages are passed on as game events. A window that sends a message keeps the text until
/// <see cref="Delivered"/>, so that the player doesn't lose it when it is refused or the connection breaks.
/// </summary>
public sealed partial class ChatLogic
{
    const double TimeoutSeconds = 10;

    /// <summary>The text key of the note that a message can't be sent right now.</summary>
    const string Offline = "UIChatOffline";

    /// <param name="loginStr">The text that the client sends to enter the room.</param>
    sealed class ChatRoomInfo(string loginStr)
    {
        public string LoginStr => loginStr;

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
        RolePropertyManager.GUILDPOSTITON,
        RolePropertyManager.REGIONUID,
        RolePropertyManager.PLAYER_NOBILITY,
        RolePropertyManager.PHOTOID,
        RolePropertyManager.GUILDPOSTITONSTR,
        RolePropertyManager.HEADIMAGE,
        .. ChatTypeCellData.DecisiveProperties,
    ];

    readonly Dictionary<ChatTypeData, ChatRoomInfo> rooms = [];
    readonly Dictionary<string, string> uids = [];

    /// <summary>The callbacks that are waiting for the id of a player, by the player's name.</summary>
    readonly Dictionary<string, List<Action<string, string>>> uidRequests = [];

    /// <summary>The texts for <see cref="DraftFor"/>.</summary>
    readonly Dictionary<(string Writer, string To), string> drafts = [];

    readonly Subscriptions subscriptions = new();
    readonly EventDispatcher dispatcher = new();
    readonly NetChatConnect ChatNet;
    readonly OnNextEnterFrameDelegate reconnect;

    /// <summary>The message that is being sent, until the chat server confirms it.</summary>
    OwnMessage? sending;

    string sentProfile = "";

    /// <summary>The ticket for the next login to the chat, or empty if it has already been used.</summary>
    string nextTicket = "";

    public ChatLogic()
    {
        ChatNet = new(() => GiveUp(Offline));
        ListenToChatServer();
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
    /// Returns the text that the player was writing when they closed the window: in the chat rooms, or in the
    /// conversation with one player. <see cref="WriteMailPanel"/> stores its own draft.
    /// </summary>
    public string DraftFor(string uid = "") => drafts.GetValueOrDefault((API.Role.UniqueId, uid), "");

    public void KeepDraft(string text, string uid = "") => drafts[(API.Role.UniqueId, uid)] = text;

    /// <summary>
    /// Whether to reconnect automatically after a silence. This is the case while the chat window is open.
    /// </summary>
    public bool BeOpenReconnect { get; set; }

    /// <inheritdoc cref="UserSock.Traffic"/>
    public ClientTraffic? Traffic => ChatNet.Traffic;

    /// <summary>Returns the ID of a channel's chat room, or 0 if the player has none there.</summary>
    public long getRoomId(ChatTypeData channel) => rooms.GetValueOrDefault(channel)?.roomId ?? 0;

    // ---------- lifecycle

    /// <summary>Starts the chat. Called each time the player enters the game.</summary>
    public void Init()
    {
        ChatHistoryDataManager.Init();
        TranslationDataManager.Init();
        OnGameServerChatMsg();
        subscriptions.Listen(EventDefine.ConnetChatServer, _ => Reconnect());
        subscriptions.FollowAll(OnPropChange, visibleProperties);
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
        Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_REQUEST_ROOM_ID, OwnDetails);
    }

    static string OwnProfile =>
        $"{API.Role.Name},{OwnDetails},{API.Role.GroupName},{API.Role.BornRegion},{API.Role.NewWorldChat},"
        + $"{API.Role.AncientFlagNew}";

    /// <summary>Disconnects from the chat, and forgets its rooms and open requests.</summary>
    public void Rest()
    {
        subscriptions.End();
        sending = null;
        nextTicket = "";
        ChatNet.Close();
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
        ChatNet.KeepAlive(BeOpenReconnect);
        ChatNet.DeliverMessages();
        if (sending is not null && Time.RealNow - sending.Since > TimeoutSeconds)
            GiveUp(Offline);
        // Wait until the current message has been sent, because it would be lost with the old connection.
        if (nextTicket.Length > 0 && sending is null)
            LogIn();
    }

    void LogIn()
    {
        foreach (var room in rooms.Values)
            room.roomId = 0;
        ChatNet.Open(nextTicket);
        nextTicket = "";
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

    /// <summary>Registers what happens on each of the game server's messages about the chat.</summary>
    void OnGameServerChatMsg()
    {
        subscriptions.Receive<string>(ChatAnswers.SERVER_SUB_MSG_LOGIN_ROOM, OnLogin);
        subscriptions.Receive<OpenChatRoom>(ChatAnswers.SERVER_SUB_MSG_ENTER_ROOM, OnRoomOpened);
        subscriptions.Receive<ChatTypeData>(ChatAnswers.SERVER_SUB_MSG_LEAVE_ROOM, LeaveRoom);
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
        nextTicket = ticket;
        if (sending is null)
            LogIn();
    }

    void OnRoomOpened(OpenChatRoom room)
    {
        // Keep the room's number if a message that is being sent still needs it.
        if (nextTicket.Length == 0 || rooms.GetValueOrDefault(room.Channel)?.LoginStr != room.Key)
            rooms[room.Channel] = new(room.Key);
        SetRoom(room.Channel, room.Key);
        if (nextTicket.Length == 0 && ChatNet.bLoginSuccess)
            ChatNet.Send(ChatServerOrders.EnterRoom, room.Key);
    }

    void OnPlayerId(PlayerId player)
    {
        if (player.Uid.Length > 0)
            uids[player.Name] = player.Uid;
        if (uidRequests.Remove(player.Name, out var callbacks))
            foreach (var callback in callbacks)
                callback(player.Name, player.Uid);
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
            ChatNet.Send(ChatServerOrders.WriteToRoom, new NewRoomMessage { Room = message.Room, Text = message.Text });
        else
            WritePrivately(message.Uid, message.Name, message.Text);
    }

    /// <summary>
    /// Sets the room that a channel leads to. Messages from the previous room, like that of a former alliance, are
    /// deleted.
    /// </summary>
    void SetRoom(ChatTypeData channel, string room)
    {
        if (ChatHistoryDataManager.SetRoom(channel, room))
            FiltersChanged.Raise();
    }

    // ---------- messages from the chat server

    void ListenToChatServer()
    {
        ChatNet.Receive<int>(ChatServerAnswers.LoggedIn, _ => OnLoggedIn());
        ChatNet.Receive<EnteredChatRoom>(ChatServerAnswers.RoomEntered, OnRoomEntered);
        ChatNet.Receive<RoomMessage>(ChatServerAnswers.RoomMessage, message => OnRoomMessage(message.Message));
        ChatNet.Receive<RoomMessages>(ChatServerAnswers.EarlierRoomMessages, static earlier =>
        {
            foreach (var message in earlier.Messages)
                AnnounceRoomMessage(message.Message, isHistory: true);
        });
        ChatNet.Receive<ChatMessage>(ChatServerAnswers.PrivateMessage, OnPrivateMessage);
        ChatNet.Receive<PrivateMessages>(ChatServerAnswers.MissedPrivateMessages, static missed =>
            API.Event.Send(EventDefine.OnReceiveOffLineSecretMsg, VarStores.Of(missed.Messages))
        );
        ChatNet.Receive<string>(ChatServerAnswers.Details, static details =>
            API.Event.Send(EventDefine.OnChatPlayerInfoChange, VarStores.Of(details))
        );
        ChatNet.Receive<TranslatedText>(ChatServerAnswers.Translated, static text =>
            API.Event.Send(EventDefine.Translation_Received, VarStores.Of(text))
        );
        ChatNet.Receive<ChatError>(ChatServerAnswers.Error, OnError);
    }

    void OnLoggedIn()
    {
        API.Event.Send(EventDefine.LoginChatServerSuccess);
        foreach (var room in rooms.Values)
            ChatNet.Send(ChatServerOrders.EnterRoom, room.LoginStr);
    }

    void OnRoomEntered(EnteredChatRoom entered)
    {
        if (!rooms.TryGetValue(entered.Channel, out var room))
            return;
        room.roomId = entered.Room;
        API.Event.Send(EventDefine.OnEnterChatRoom, VarStores.Of((int)entered.Channel));
    }

    void OnError(ChatError error)
    {
        if (error.Reason != ChatRefusal.NotTranslated)
            GiveUp(error.Reason.TextKey());
        API.Event.Send(EventDefine.Chat_Error, VarStores.Of(error));
    }

    void OnRoomMessage(ChatMessage message)
    {
        AnnounceRoomMessage(message);
        if (ChatPlayer.Read(message.Details).Uid != API.Role.UniqueId)
            return;
        // Tell the game server, which can count the messages in the realm's channel.
        if (message.Channel == ChatTypeData.CHATROOMTYPE_WORLD)
            Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_WORLD_CHAT_SUC);
        if (sending is { Uid: "" } ownMessage && ownMessage.Channel == message.Channel)
            OnDelivered(ownMessage);
    }

    void OnPrivateMessage(ChatMessage message)
    {
        // Send the event first, because the windows show the stored conversation when their message is delivered.
        API.Event.Send(EventDefine.OnReceiveSecretMsg, VarStores.Of(message));
        if (message.Channel == ChatTypeData.CHATROOMTYPE_WHISPER_SHOWBACK && sending is { Uid: not "" } ownMessage)
            OnDelivered(ownMessage);
    }

    static void AnnounceRoomMessage(ChatMessage message, bool isHistory = false) =>
        API.Event.Send(EventDefine.OnReceiveNormalChatMsg, VarStores.Of(message, isHistory));

    // ---------- not in use: this server never sends these messages

    void LeaveRoom(ChatTypeData channel)
    {
        if (rooms.Remove(channel, out var room))
            ChatNet.Send(ChatServerOrders.LeaveRoom, room.roomId);
    }

    void LeaveAllRooms()
    {
        foreach (var room in rooms.Values)
            ChatNet.Send(ChatServerOrders.LeaveRoom, room.roomId);
        rooms.Clear();
    }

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
}
