namespace Ordovan.GameLogic.Service;

// The private conversations, which are stored on this device, and those with unread messages.
public sealed partial class ChatDataService
{
    readonly LocalSecretMsg mSecretMsg = new();

    /// <summary>The IDs of players with unread private messages, including those from earlier sessions.</summary>
    public List<string> UnreadPlayerRecord { get; } = [];

    static string UnreadKey => API.Role.AccountID + "UnreadTalks";

    void SaveUnread()
    {
        Helper.Sdk.Aided.SaveDataToDevice(UnreadKey, string.Join(',', UnreadPlayerRecord), isUpdate: true);
        API.Event.Send(EventDefine.MailRecord_Change);
    }

    void LoadUnread()
    {
        UnreadPlayerRecord.Clear();
        UnreadPlayerRecord.AddRange(
            Helper
                .Sdk.Aided.GetDataFromDevice(UnreadKey, "")
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Where(uid => GetSecretMsgByUID(uid) is not null)
        );
    }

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
                .OrderByDescending(static conversation => conversation.mChatRecordList.LastOrDefault()?.SentAt ?? 0),
        ];

    static FriendChatData WithTimes(FriendChatData conversation)
    {
        for (var i = 0; i < conversation.mChatRecordList.Count; i++)
            conversation.mChatRecordList[i].SetTime(i > 0 ? conversation.mChatRecordList[i - 1] : null);
        return conversation;
    }

    /// <summary>
    /// Adds a private message from another player, or the player's own one that the chat server has accepted.
    /// </summary>
    void OnReceiveSecretMsgHandler(ChatMessage message)
    {
        if (message.Channel == ChatTypeData.CHATROOMTYPE_WHISPER_SHOWBACK)
            AddOwnMessage(message);
        else
            AddReceivedMessages([ReadReceived(message)]);
    }

    /// <param name="message">The player's message as its receiver sees it, with the receiver's name and
    /// details.</param>
    void AddOwnMessage(ChatMessage message)
    {
        var receiver = ChatPlayer.Read(message.Details).Uid;
        var time = ChatMessage.StrToLongTime(message.Time) / 1000;
        SaveSecretMsg(
            new()
            {
                PlayerUID = receiver,
                Name = message.Name,
                mChatRecordList = [new(API.Role.Name, message.Text, time, self: true, ChatLogic.OwnDetails)],
            }
        );
        // If the player has the conversation open, they see the message there.
        if (API.UIService.Running<MailPanelService>()?.IsShowing(receiver) != true)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("MailPanel35")); // "The letter is on its way."
    }

    /// <summary>
    /// Adds the private messages that have waited for the player. Skips those that the player already has or has deleted,
    /// because the server sends a message again if it isn't sure that the client has received it.
    /// </summary>
    void OnReceiveOffLineSecretMsgHandler(List<ChatMessage> messages)
    {
        var received = messages.ConvertAll(ReadReceived);
        var saved = received
            .Select(static message => message.UID)
            .Where(static sender => sender.Length > 0)
            .Distinct()
            .SelectMany(sender => mSecretMsg.LoadFriendFile(sender)?.mChatRecordList ?? [])
            .Select(static message => (message.UID, message.Timer, message.Written))
            .ToHashSet();
        var deleted = mSecretMsg.LoadDeletedChats();
        AddReceivedMessages(
            received.FindAll(message =>
            {
                var isDeleted = deleted.TryGetValue(message.UID, out var lastTime) && message.Timer <= lastTime;
                return !isDeleted && !saved.Contains((message.UID, message.Timer, message.Written));
            })
        );
    }

    static ChatData ReadReceived(ChatMessage message) =>
        new(message.Name, message.Text, ChatMessage.StrToLongTime(message.Time) / 1000, self: false, message.Details);

    void AddReceivedMessages(List<ChatData> messages)
    {
        var conversations = new Dictionary<string, FriendChatData>();
        foreach (var chatMessage in messages)
        {
            if (IsUnwanted(chatMessage))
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

    /// <summary>
    /// Returns whether a private message isn't shown. It has no sender, or comes from a blocked player, or from a
    /// stranger below the level limit with whom the player has no conversation yet.
    /// </summary>
    bool IsUnwanted(ChatData message) =>
        message.UID.Length == 0
        || API.DataService.Running<FriendsDataService>()?.ContainsBlackByUID(message.UID) == true
        || ChatFilters.IsFromLowStranger(message) && mSecretMsg.LoadFriendFile(message.UID) is null;
}
