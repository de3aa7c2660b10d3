namespace Ordovan.GameLogic.Chat;

// Sends the player's messages, one at a time, asks for players' ids and for translations, and adds messages of the game
// itself.
public sealed partial class ChatLogic
{
    // ---------- sending

    /// <summary>
    /// Sends a message to a channel. For some channels, the game server is asked first. Returns false if the message
    /// can't be sent now, and tells the player why.
    /// </summary>
    public bool SendToChannel(ChatTypeData channel, string content)
    {
        var isAlwaysOpen = channel is ChatTypeData.CHATROOMTYPE_WORLD or ChatTypeData.CHATROOMTYPE_REGION;
        if (!isAlwaysOpen && getRoomId(channel) == 0)
            return Refuse(ChatNet.bLoginSuccess ? ChatRefusal.NotInRoom.TextKey() : Offline);
        var message = new OwnMessage(content, channel);
        if (!Begin(message))
            return false;
        // Messages to the realm can cost something. Players with a monthly card pay the same, but only when the chat
        // server gets the message.
        if (channel == ChatTypeData.CHATROOMTYPE_WORLD && !API.Role.HasMonthCard)
            Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_CAN_WORLD_CHAT);
        else if (channel == ChatTypeData.CHATROOMTYPE_REGION)
            Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_CONTINENT_CHAT_SUC);
        else
            return Send(message);
        return true;
    }

    /// <summary>
    /// Sends a private message, which is added to the stored conversation once it was delivered. Returns false if it
    /// can't be sent now, and tells the player why.
    /// </summary>
    public bool SendSecretChat(string name, string uid, string content)
    {
        if (uid.Length == 0)
            return Refuse(ChatRefusal.Nobody.TextKey());
        var isFriend = API.DataService.Running<FriendsDataService>()?.ContainsFriendByUID(uid) == true;
        if (
            !ChatLimits.CanWritePrivately(isFriend)
            || !Begin(new(content, ChatTypeData.CHATROOMTYPE_WHISPER, name, uid))
        )
            return false;
        var check = new CheckedChatMessage
        {
            Target = CheckedChatTarget.Player,
            Room = (int)ChatTypeData.CHATROOMTYPE_WHISPER,
            Uid = uid,
            Name = name,
            Text = content,
        };
        if (SendToCheck(check) || WritePrivately(uid, name, content))
            return true;
        GiveUp(Offline);
        return false;
    }

    bool WritePrivately(string uid, string name, string content) =>
        ChatNet.Send(
            ChatServerOrders.WritePrivately,
            new NewPrivateMessage
            {
                Receiver = uid,
                ReceiverName = name,
                Text = content,
                Sender = OwnDetails,
            }
        );

    /// <summary>
    /// Passes a message to the game server for a check, which only one of the platforms requires. The server returns
    /// it, and then it is sent. Returns false on other platforms.
    /// </summary>
    static bool SendToCheck(CheckedChatMessage message)
    {
        if (!LaunchInfo.bQQ)
            return false;
        Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_FILTER, message);
        return true;
    }

    /// <summary>
    /// Makes a message the one that is being sent. Returns false if it can't be sent now, and tells the player why.
    /// </summary>
    bool Begin(OwnMessage message)
    {
        if (message.Text.Length == 0)
            return Refuse(ChatRefusal.Unreadable.TextKey());
        if (sending is not null)
            return Refuse("UIChatBusy");
        var isTyped = message.Text[0] != ChatText.Mark;
        if (isTyped && FindForbiddenWord(message.Text) is { } forbiddenWord)
            return Refuse("UI_Chat_Word", forbiddenWord);
        if (!ChatNet.bLoginSuccess || message.Uid.Length == 0 && getRoomId(message.Channel) == 0)
        {
            Connect();
            return Refuse(Offline);
        }
        sending = message;
        return true;
    }

    static string? FindForbiddenWord(string text) =>
        API.Text.FilterList.Find(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));

    /// <summary>Sends a message to its room.</summary>
    bool Send(OwnMessage message)
    {
        var room = getRoomId(message.Channel);
        var check = new CheckedChatMessage
        {
            Target = CheckedChatTarget.Room,
            Room = room,
            Uid = "",
            Name = "",
            Text = message.Text,
        };
        if (
            SendToCheck(check)
            || ChatNet.Send(ChatServerOrders.WriteToRoom, new NewRoomMessage { Room = room, Text = message.Text })
        )
            return true;
        GiveUp(Offline);
        return false;
    }

    void OnDelivered(OwnMessage message)
    {
        sending = null;
        // The player may have closed the window in the meantime, so remove the message from their draft as well.
        if (DraftFor(message.Uid) is var draft && draft.StartsWith(message.Text, StringComparison.Ordinal))
            KeepDraft(draft[message.Text.Length..], message.Uid);
        if (message.Uid.Length > 0)
            MailDraft.DeleteIfSent(message.Name, message.Text);
        Delivered.Raise(message.Text);
    }

    /// <summary>
    /// Gives up the message that is being sent, and tells the player why. Does nothing if there is none.
    /// </summary>
    /// <param name="textKey">The text key of the reason.</param>
    void GiveUp(string textKey)
    {
        if (sending is null)
            return;
        sending = null;
        Refuse(textKey);
        SendFailed.Raise();
    }

    /// <summary>Tells the player why a message can't be sent. Always returns false.</summary>
    static bool Refuse(string textKey, params ReadOnlySpan<object?> values)
    {
        API.CommonUI.ShowSystemText(API.Text.GetStringPlus(textKey, values));
        return false;
    }

    /// <summary>
    /// The details about the player that others see beside the player's messages, in the form of a
    /// <see cref="ChatPlayer"/>.
    /// </summary>
    public static string OwnDetails =>
        new ChatPlayer
        {
            Uid = API.Role.UniqueId,
            Level = API.Role.Level,
            CityLevel = API.Role.MainCityLevel,
            CityX = API.Role.MainCityPos.x,
            CityY = API.Role.MainCityPos.y,
            Alliance = API.Role.GuildName,
            AllianceShort = API.Role.GuildShort,
            Office = API.Role.GuildPositionStr,
            Portrait = API.Role.RoleIconID,
            Nobility = API.Role.Nobility,
            AllianceRank = API.Role.GuildState,
            Server = LoginDataManager.Instance.strLastLoginSvrName,
            PortraitFrame = API.Role.HeadFrame,
        }.Write();

    // ---------- names

    /// <summary>
    /// Finds a player's ID. If it is known, it is returned and the callback gets it immediately. Otherwise the server
    /// is asked. If there is no such player, the callback gets an empty ID.
    /// </summary>
    public string GetUIDByName(string name, Action<string, string>? callback)
    {
        var uid = uids.GetValueOrDefault(name)
            ?? API.DataService.Running<FriendsDataService>()?.GetFriendByName(name)?.uID
            ?? "";
        if (uid.Length > 0)
        {
            callback?.Invoke(name, uid);
            return uid;
        }
        if (!uidRequests.TryGetValue(name, out var callbacks))
            uidRequests[name] = callbacks = [];
        if (callback is not null)
            callbacks.Add(callback);
        Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_REQUEST_PLAY_UID, new PlayerIdQuestion { Name = name });
        return "";
    }

    // ---------- translation

    /// <summary>Requests a translation into the player's language. The answer comes as an event with the key.</summary>
    public void SendTranslate(long roomID, string key, string content) =>
        ChatNet.Send(
            ChatServerOrders.Translate,
            new TranslationRequest
            {
                Room = roomID,
                To = Language.GetTranslateShortName(Language.LanguageVersion),
                Key = key,
                Text = content,
            }
        );

    /// <summary>Tells the game server that the player has used a translation, because it counts them.</summary>
    public void SendAddTranslationCount() => Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_ADD_CHANSLATION_COUNT);

    // ---------- messages of the game itself, which a herald speaks

    const int WesternHeraldPortrait = -1;
    const int EasternHeraldPortrait = -2;

    /// <summary>The herald's name. Western and eastern cities have different heralds.</summary>
    public string UIChatSysName => API.Text.GetTaskString(API.Role.HasEuropeanCity ? "yind" : "waner");

    /// <summary>
    /// The herald's details, in the form of a <see cref="ChatPlayer"/>. They have a portrait but no id, so that no
    /// player can pretend to be the herald.
    /// </summary>
    public string SysExtraData =>
        new ChatPlayer { Portrait = API.Role.HasEuropeanCity ? WesternHeraldPortrait : EasternHeraldPortrait }.Write();

    /// <summary>Adds a message to the system channel.</summary>
    /// <param name="time">Seconds since 1970.</param>
    public void AddSystemChat(string text, long time) =>
        AddHeraldMessage(ChatTypeData.CHATROOMTYPE_SYSTEM, UIChatSysName, text, time * 1000);

    /// <param name="time">Milliseconds since 1970.</param>
    void AddHeraldMessage(ChatTypeData channel, string name, string text, long time) =>
        AnnounceRoomMessage(
            new()
            {
                Channel = channel,
                Name = name,
                Details = SysExtraData,
                Text = text,
                Time = ChatMessage.WriteTime(time),
            }
        );
}
