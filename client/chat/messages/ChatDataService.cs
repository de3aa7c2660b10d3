namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that stores the chat messages and the private conversations. It also keeps the cooldown until the player
/// may write again.
/// </summary>
public sealed class ChatDataService : BaseService
{
    readonly LocalSecretMsg mSecretMsg = new();
    readonly Dictionary<ChatTypeData, double> cooldownEnds = [];
    readonly OnNextEnterFrameDelegate updateWindow;

    /// <summary>
    /// For each channel, the message with which the chat window will be updated: the newest one, or the player's own.
    /// They are collected, because many can arrive together.
    /// </summary>
    readonly Dictionary<int, (ChatData Message, bool History)> newestMessages = [];

    public ChatDataService() =>
        updateWindow = _ =>
        {
            foreach (var (chatMessage, history) in newestMessages.Values)
                API.UIService.Running<ChatPanelService>()?.FrefreshChatPanel(chatMessage, history);
            newestMessages.Clear();
        };

    /// <summary>The channel that the player is reading, or has read last.</summary>
    public ChatTypeData mCurchatType { get; private set; } = ChatTypeData.CHATROOMTYPE_WORLD;

    /// <summary>The IDs of players with unread private messages, including those from earlier sessions.</summary>
    public List<string> UnreadPlayerRecord { get; } = [];

    static string UnreadKey => API.Role.AccountID + "UnreadTalks";

    void SaveUnread()
    {
        Helper.Sdk.Aided.SaveDataToDevice(UnreadKey, string.Join(',', UnreadPlayerRecord), isUpdate: true);
        API.Event.Send(EventDefine.MailRecord_Change);
    }

    protected override void OnStart(VarStore? varStore)
    {
        UnreadPlayerRecord.Clear();
        UnreadPlayerRecord.AddRange(
            Helper
                .Sdk.Aided.GetDataFromDevice(UnreadKey, "")
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Where(uid => GetSecretMsgByUID(uid) is not null)
        );
        Listen<ChatMessage, bool>(EventDefine.OnReceiveNormalChatMsg, OnReceiveMsgHandler);
        Listen<ChatTypeData>(EventDefine.OnChatChannelChange, channel => mCurchatType = channel);
        Listen<ChatMessage>(EventDefine.OnReceiveSecretMsg, OnReceiveSecretMsgHandler);
        Listen<List<ChatMessage>>(EventDefine.OnReceiveOffLineSecretMsg, OnReceiveOffLineSecretMsgHandler);
        Follow(RolePropertyManager.BORNREGION, ChatHistoryDataManager.OnPropChange);
        AtEnd(() => API.NextFrame?.Remove(updateWindow));
        // Blocked players are hidden, and so are strangers below the level that the player has set. Filter again when
        // the player's friends, block list or alliance change.
        var blockedPlayers = new BlackListRecord();
        Keep(blockedPlayers, () =>
        {
            ReapplyFilters();
            // Forget unread messages from blocked players, because the player can't open them any more.
            if (UnreadPlayerRecord.RemoveAll(uid => blockedPlayers.Data.Exists(player => player.uID == uid)) > 0)
                SaveUnread();
        });
        Keep(new FriendsRecord(), ReapplyFilters);
        Follow(RolePropertyManager.GUILDNAME, ReapplyFilters);
    }

    protected override void OnStop()
    {
        cooldownEnds.Clear();
        newestMessages.Clear();
    }

    /// <summary>Applies the chat filters again, for example after the player has blocked somebody.</summary>
    public static void ReapplyFilters()
    {
        ChatHistoryDataManager.ReapplyFilters();
        API.Chat.FiltersChanged.Raise();
    }

    // ---------- messages in chat rooms

    /// <param name="wasSentBefore">Whether the message was sent before the player entered the room.</param>
    void OnReceiveMsgHandler(ChatMessage message, bool wasSentBefore)
    {
        // Some system messages come without a sender, so add the name and the picture here.
        var (name, details) =
            message.Details.Length > 0
                ? (message.Name, message.Details)
                : (API.Chat.UIChatSysName, API.Chat.SysExtraData);
        var chatMessage = new ChatData(
            (int)message.Channel,
            name,
            message.Text,
            ChatMessage.StrToLongTime(message.Time),
            self: false,
            details
        );
        var isOwn = chatMessage.Self = !chatMessage.System && chatMessage.UID == API.Role.UniqueId;
        // Known and hidden messages change nothing in the window, and make no sound.
        if (!ChatHistoryDataManager.Add(chatMessage) || ChatHistoryDataManager.IsHidden(chatMessage))
            return;
        var isHistory = wasSentBefore && !ChatHistoryDataManager.WasMissed(chatMessage);
        if (isOwn && !isHistory)
        {
            if (chatMessage.IsBattleReport)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("UIShareBattleReportSuccess"));
            else if (chatMessage.RealShare && chatMessage.SharePosition)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("UISharePointSuccess"));
            else if (chatMessage.Hero is not null)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("UIShareHeroSuccess"));
        }
        // Play the sound only for the first unread message of a channel.
        if (
            !isOwn
            && !isHistory
            && API.UIService.Running<ChatPanelService>()?.mCurChatChannel != (ChatTypeData)chatMessage.Channel
            && ChatHistoryDataManager.UnreadChannels.Add((ChatTypeData)chatMessage.Channel)
            && !wasSentBefore
            && !chatMessage.System
        )
            API.Sound.PlayUIAudio("NewMessage");
        // Keep the player's own new message even if others follow in the same frame, because the window must scroll to
        // it.
        if (
            !newestMessages.TryGetValue(chatMessage.Channel, out var collected)
            || !collected.Message.Self
            || collected.History
        )
            newestMessages[chatMessage.Channel] = (chatMessage, isHistory);
        API.NextFrame.Next(updateWindow);
    }

    /// <summary>Returns the messages of a channel that the player can see, oldest first.</summary>
    public List<ChatData> GetChatDataList(ChatTypeData chatChannel) => ChatHistoryDataManager.Shown(chatChannel);

    /// <summary>Returns the newest message for the main screen, or null.</summary>
    public ChatData? GetLastChatNoBigEmoji() => ChatHistoryDataManager.GetLastChat();

    // ---------- limits for writing

    public int WorldChatLevelLimt => GetSetting("Internet_WorldChatLevelLimt");
    public int RegionChatLevelLimt => GetSetting("Internet_RegionChatLevelLimt");
    public int NewWorldChatLevelLimit => GetSetting("Internet_NewWorldChatLevelLimt");
    public int AncientChatLevelLimit => GetSetting("Internet_AncientChatLevelLimit");

    /// <summary>
    /// Returns whether the player can write in a channel, which requires a certain level. If not, they are told why.
    /// </summary>
    public bool CanWriteIn(ChatTypeData channel)
    {
        if (ChatDataTool.IsSilencedByIsland())
            return false;
        var (level, text) = channel switch
        {
            ChatTypeData.CHATROOMTYPE_WORLD => (WorldChatLevelLimt, "UIChatCDTips001"), // "Realm chat opens at…"
            ChatTypeData.CHATROOMTYPE_REGION => (RegionChatLevelLimt, "UIChatCDTips002"), // "Region chat opens at…"
            ChatTypeData.CHATROOMTYPE_NEWWORLD => (NewWorldChatLevelLimit, "UIChatCDTips003"), // "Chat between…"
            ChatTypeData.CHATROOMTYPE_ANCIENT => (AncientChatLevelLimit, "UIChatCDTips004"), // "Country chat opens…"
            _ => (0, ""),
        };
        if (API.Role.Level >= level)
            return true;
        API.CommonUI.ShowSystemText(API.Text.GetUIString(text, level));
        return false;
    }

    /// <summary>Returns the seconds until the player may write in a channel again; 0 if they already may.</summary>
    public int Silence(ChatTypeData channel) =>
        (int)Math.Ceiling(Math.Max(0, cooldownEnds.GetValueOrDefault(channel) - GameTime.GetDoubleServerTimestamp));

    /// <summary>Starts the cooldown of a channel, after the player has written there.</summary>
    public void StartCooldown(ChatTypeData channel)
    {
        var seconds = channel switch
        {
            ChatTypeData.CHATROOMTYPE_WORLD => GetSetting("WroldChatCD"),
            ChatTypeData.CHATROOMTYPE_REGION => GetSetting("RegionChatCD"),
            ChatTypeData.CHATROOMTYPE_ANCIENT => GetSetting("AncientChatCD"),
            _ => 0,
        };
        cooldownEnds[channel] = GameTime.GetDoubleServerTimestamp + seconds;
    }

    /// <summary>Returns a number from the game settings, which differs between editions of the game.</summary>
    /// <param name="key">The key of the international edition. Other editions have it without "Internet_".</param>
    public static int GetSetting(string key) =>
        Tolerant.Int(API.Text.GetGameConfigString(LaunchInfo.bInternet ? key : key.Replace("Internet_", "")));

    // ---------- private conversations

    public int GetUnreadSecretMsgCount() => UnreadPlayerRecord.Count;

    /// <summary>Marks the private messages from a player as read.</summary>
    public void RemoveUnreadScretMsg(string playerUID)
    {
        if (UnreadPlayerRecord.Remove(playerUID))
            SaveUnread();
    }

    /// <summary>
    /// Saves new messages of a private conversation on this device. Those that are already saved remain.
    /// </summary>
    public void SaveSecretMsg(FriendChatData data) => mSecretMsg.SaveFriendFile(data);

    /// <summary>Returns the private conversation with a player that is saved on this device, or null.</summary>
    public FriendChatData? GetSecretMsgByUID(string playerUID) =>
        mSecretMsg.LoadFriendFile(playerUID) is { } conversation ? WithTimes(conversation) : null;

    /// <summary>Deletes the private conversation with a player from this device.</summary>
    public void DeleteSecreMsg(string playerUID) => mSecretMsg.DelFriendFile(playerUID);

    /// <summary>Returns all conversations. The one with the newest message is first.</summary>
    public List<FriendChatData> GetAllSecretList() =>
        [
            .. mSecretMsg
                .LoadAllFile()
                .Select(WithTimes)
                .OrderByDescending(static conversation => conversation.mChatRecordList.LastOrDefault()?.Timer ?? 0),
        ];

    static FriendChatData WithTimes(FriendChatData conversation)
    {
        for (var i = 0; i < conversation.mChatRecordList.Count; i++)
            conversation.mChatRecordList[i].SetTime(i > 0 ? conversation.mChatRecordList[i - 1] : null);
        return conversation;
    }

    /// <summary>Adds a private message from another player, or confirms that the player's own one was sent.</summary>
    void OnReceiveSecretMsgHandler(ChatMessage message)
    {
        if (message.Channel != ChatTypeData.CHATROOMTYPE_WHISPER_SHOWBACK)
            OnReceiveOffLineSecretMsgHandler([message]);
        // Confirm that the message was sent, unless the player has the conversation open and sees it there.
        else if (API.UIService.Running<MailPanelService>()?.IsShowing(ChatPlayer.Read(message.Details).Uid) != true)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("MailPanel35")); // "The letter is on its way."
    }

    /// <summary>Adds private messages that have just arrived, or that were sent while the player was offline.</summary>
    void OnReceiveOffLineSecretMsgHandler(List<ChatMessage> messages)
    {
        var conversations = new Dictionary<string, FriendChatData>();
        foreach (var message in messages)
        {
            var chatMessage = new ChatData(
                message.Name,
                message.Text,
                ChatMessage.StrToLongTime(message.Time) / 1000,
                self: false,
                message.Details
            );
            if (
                chatMessage.UID.Length == 0
                || API.DataService.Running<FriendsDataService>()?.ContainsBlackByUID(chatMessage.UID) == true
            )
                continue;
            // The level limit for strangers doesn't apply when the player already has a conversation with them.
            if (API.ChatDataTool.FilterMailChat(chatMessage) && mSecretMsg.LoadFriendFile(chatMessage.UID) is null)
                continue;
            if (!conversations.TryGetValue(chatMessage.UID, out var conversation))
                conversations[chatMessage.UID] = conversation = new() { PlayerUID = chatMessage.UID };
            conversation.Name = chatMessage.Name;
            conversation.mChatRecordList.Add(chatMessage);
        }
        foreach (var conversation in conversations.Values)
        {
            // Save first, because those who listen to the event read the saved conversation.
            SaveSecretMsg(conversation);
            if (!UnreadPlayerRecord.Contains(conversation.PlayerUID))
                UnreadPlayerRecord.Add(conversation.PlayerUID);
            foreach (var chatMessage in conversation.mChatRecordList)
                API.Event.Send(EventDefine.MailRecord_Change, VarStores.Of(chatMessage));
        }
        SaveUnread();
        API.CommonUI.ShowGotMail(conversations.Values.Sum(static conversation => conversation.mChatRecordList.Count));
    }
}
