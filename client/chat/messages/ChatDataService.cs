namespace Ordovan.GameLogic.Service;

/// <summary>The service that receives the messages of the chat, and stores the private ones.</summary>
public sealed partial class ChatDataService : BaseService
{
    Action updateWindow = static () => { };

    /// <summary>
    /// For each channel, the message with which the chat window will be updated: the newest one, or the player's own.
    /// They are collected, because many can arrive together.
    /// </summary>
    readonly Dictionary<int, (ChatData Message, bool IsHistory)> newestMessages = [];

    /// <summary>The channel that the player is reading, or has read last.</summary>
    public ChatTypeData mCurchatType { get; private set; } = ChatTypeData.CHATROOMTYPE_WORLD;

    protected override void OnStart(VarStore? varStore)
    {
        LoadUnread();
        Listen<ChatMessage, bool>(EventDefine.OnReceiveNormalChatMsg, OnReceiveMsgHandler);
        Listen<ChatTypeData>(EventDefine.OnChatChannelChange, channel => mCurchatType = channel);
        Listen<ChatMessage>(EventDefine.OnReceiveSecretMsg, OnReceiveSecretMsgHandler);
        Listen<List<ChatMessage>>(EventDefine.OnReceiveOffLineSecretMsg, OnReceiveOffLineSecretMsgHandler);
        Follow(RolePropertyManager.BORNREGION, ChatHistoryDataManager.OnPropChange);
        updateWindow = OncePerFrame(ShowNewestMessages);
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
        ChatLimits.EndCooldowns();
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
        var chatMessage = ReadRoomMessage(message);
        // Known and hidden messages change nothing in the window, and make no sound.
        if (!ChatHistoryDataManager.Add(chatMessage) || ChatFilters.IsHidden(chatMessage))
            return;
        var isHistory = wasSentBefore && !ChatHistoryDataManager.WasMissed(chatMessage);
        if (chatMessage.Self && !isHistory)
            ConfirmSharing(chatMessage);
        else if (!isHistory)
        {
            var isFirstUnread = MarkAsUnread(chatMessage);
            if (isFirstUnread && !wasSentBefore && !chatMessage.System)
                API.Sound.PlayUIAudio("NewMessage");
        }
        // Keep the player's own new message even if others follow in the same frame, because the window must scroll to
        // it.
        var isOwnMessageWaiting =
            newestMessages.GetValueOrDefault(chatMessage.Channel) is { Message.Self: true, IsHistory: false };
        if (!isOwnMessageWaiting)
            newestMessages[chatMessage.Channel] = (chatMessage, isHistory);
        updateWindow();
    }

    void ShowNewestMessages()
    {
        foreach (var (chatMessage, isHistory) in newestMessages.Values)
            API.UIService.Running<ChatPanelService>()?.FrefreshChatPanel(chatMessage, isHistory);
        newestMessages.Clear();
    }

    static ChatData ReadRoomMessage(ChatMessage message)
    {
        // Announcements of the server come without a sender, so add the herald's name and picture here.
        var (name, details) =
            message.Details.Length > 0
                ? (message.Name, message.Details)
                : (API.Chat.UIChatSysName, API.Chat.SysExtraData);
        var time = ChatMessage.StrToLongTime(message.Time);
        var isOwn = ChatPlayer.Read(details).Uid is { Length: > 0 } sender && sender == API.Role.UniqueId;
        return new((int)message.Channel, name, message.Text, time, isOwn, details);
    }

    /// <summary>Tells the player that others can see now what the player has shared.</summary>
    static void ConfirmSharing(ChatData message)
    {
        if (message.IsBattleReport)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIShareBattleReportSuccess"));
        else if (message.RealShare && message.SharePosition)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UISharePointSuccess"));
        else if (message.Hero is not null)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIShareHeroSuccess"));
    }

    /// <summary>
    /// Marks the channel of a message as unread, unless the player is reading it. Returns whether it wasn't marked yet.
    /// </summary>
    static bool MarkAsUnread(ChatData message)
    {
        var channel = (ChatTypeData)message.Channel;
        return API.UIService.Running<ChatPanelService>()?.mCurChatChannel != channel
            && ChatHistoryDataManager.UnreadChannels.Add(channel);
    }

    /// <summary>Returns the messages of a channel that the player can see, oldest first.</summary>
    public List<ChatData> GetChatDataList(ChatTypeData chatChannel) => ChatHistoryDataManager.Shown(chatChannel);
}
