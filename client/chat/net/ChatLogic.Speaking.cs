namespace Ordovan.GameLogic.Chat;

// What goes out: the player's own lines, one at a time, and those of the game itself.
public sealed partial class ChatLogic
{
    // ---------- what the player says; false: it is not on its way, and he reads why

    /// <summary>In any room; each has its own way.</summary>
    public bool Say(ChatTypeData channel, string content) => channel switch
    {
        ChatTypeData.CHATROOMTYPE_WORLD => SendWorldRoomChat(content),
        ChatTypeData.CHATROOMTYPE_REGION => SendAreaRoomChat(getRoomId(channel), content),
        _ => SendSignalRoomChat(getRoomId(channel), content),
    };

    public bool SendSignalRoomChat(long roomId, string content) =>
        rooms.FirstOrDefault(room => room.Value.roomId == roomId) is { Value: not null } room && roomId != 0
            ? Begin(new(content, room.Key)) && Say(line!) : Refuse(ChatNet.bLoginSuccess ? "sys2" : "UIChatOffline");

    /// <summary>A word to the whole realm may cost something, so the game server is asked first.</summary>
    public bool SendWorldRoomChat(string content)
    {
        if (!Begin(new(content, ChatTypeData.CHATROOMTYPE_WORLD))) return false;
        if (API.Role.HasMonthCard) return Say(line!);
        Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_CAN_WORLD_CHAT);
        return true;
    }

    public bool SendAreaRoomChat(long roomId, string content)
    {
        if (!Begin(new(content, ChatTypeData.CHATROOMTYPE_REGION))) return false;
        Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_CONTINENT_CHAT_SUC);
        return true;
    }

    /// <summary>To one player alone. It joins the kept conversation once he has it, or will find it.</summary>
    public bool SendSecretChat(string name, string uid, string content)
    {
        if (uid.Length == 0 || !Begin(new(content, ChatTypeData.CHATROOMTYPE_WHISPER, name, uid))) return false;
        return Filter(ToPlayer, (int)ChatTypeData.CHATROOMTYPE_WHISPER, uid, name, content) || Whisper(uid, name, content);
    }

    bool Whisper(string uid, string name, string content) =>
        ChatNet.Send(ChatMessages.Whisper, (int)ChatTypeData.CHATROOMTYPE_WHISPER, "", uid, name, content, RoleInfo.ExtraData);

    const int ToPlayer = 0, ToRoom = 1;

    /// <summary>In the hall its own people look at each line first. The game server sends it back, and then it goes out.</summary>
    static bool Filter(int kind, long to, string uid, string name, string content)
    {
        if (!LaunchInfo.bQQ) return false;
        Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_FILTER, kind, to, "", uid, new Wide(name), new Wide(content));
        return true;
    }

    bool Begin(Line next)
    {
        if (next.Text.Length == 0) return Refuse("sys3");
        if (line is not null) return Refuse("UIChatBusy");
        if (next.Text[0] != ChatText.Mark && API.Text.FilterList.Find(word => next.Text.Contains(word, StringComparison.OrdinalIgnoreCase)) is { } unheard)
            return Refuse("UI_Chat_Word", unheard);
        if (!ChatNet.bLoginSuccess || next.Uid.Length == 0 && getRoomId(next.Channel) == 0)
        {
            Connect();
            return Refuse("UIChatOffline");
        }
        line = next;
        return true;
    }

    bool Say(Line said)
    {
        var room = getRoomId(said.Channel);
        if (Filter(ToRoom, room, "", "", said.Text) || ChatNet.Send(ChatMessages.Say, room, said.Text, "")) return true;
        Drop("UIChatOffline");
        return false;
    }

    void Take(Line said)
    {
        line = null;
        // He may have closed the window while it was on its way.
        if (DraftFor(said.Uid) is var draft && draft.StartsWith(said.Text, StringComparison.Ordinal)) KeepDraft(draft[said.Text.Length..], said.Uid);
        if (said.Uid.Length > 0) WriteMailPanel.Forget(said.Name, said.Text);
        Taken.Raise(said.Text);
    }

    /// <summary>The line will not arrive. Whoever wrote it still has its text.</summary>
    void Drop(string why)
    {
        if (line is null) return;
        line = null;
        Refuse(why);
        Dropped.Raise();
    }

    static bool Refuse(string why, params ReadOnlySpan<object?> about)
    {
        API.CommonUI.ShowSystemText(API.Text.GetStringPlus(why, about));
        return false;
    }

    /// <summary>On this device, as the player's own side of the conversation.</summary>
    static void Keep(Line letter) => API.DataService.Running<ChatDataService>()?.SaveSecretMsg(new()
    {
        PlayerUID = letter.Uid, Name = letter.Name,
        mChatRecordList = [new(API.Role.Name, letter.Text, GameTime.GetServerTimestamp, true, RoleInfo.ExtraData)],
    });

    /// <summary>How the player is described beside what he says.</summary>
    public static ChatContentInfo RoleInfo => new();

    // ---------- shared reports and presents, as they travel in a line

    public string ToJson(BattleReprotChatData report) => report.ToJson();
    /// <summary>Null when the text is no report.</summary>
    public BattleReprotChatData? ToChatData(string json) => BattleReprotChatData.Read(json);
    public string ToJson(GiftChatData gift) => gift.ToJson();
    public GiftChatData? ToGiftChatData(string json) => GiftChatData.Read(json);

    // ---------- names

    /// <summary>The answer comes at once when it is known, and is also given back then. Nobody of that name: an empty one.</summary>
    public string GetUIDByName(string name, Action<string, string>? callback)
    {
        var uid = uids.GetValueOrDefault(name) ?? API.DataService.Running<FriendsDataService>()?.GetFriendByName(name)?.uID ?? "";
        if (uid.Length > 0)
        {
            callback?.Invoke(name, uid);
            return uid;
        }
        if (!asked.TryGetValue(name, out var waiting)) asked[name] = waiting = [];
        if (callback is not null) waiting.Add(callback);
        Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_REQUEST_PLAY_UID, new Wide(name), 0);
        return "";
    }

    // ---------- not in use: what else a chat server may hear

    public void SendChatVersion(string version) => ChatNet.Send(ChatMessages.Version, version);
    public void SendUploadRoleInfo(string roleInfo) => ChatNet.Send(ChatMessages.AboutMe, roleInfo);
    public void SendCreateChatRoom(string key) => ChatNet.Send(ChatMessages.NewRoom, key);

    // ---------- translation

    /// <summary>Asks for a translation into the player's language; the answer comes as an event with the key.</summary>
    public void SendTranslate(long roomID, string key, string content)
    {
        if (key.Length == 0 || content.Length == 0 || API.Role.TranslationCount >= FreeTranslations && !API.Role.HasMonthCard) return;
        ChatNet.Send(ChatMessages.Translate, roomID, "auto", Language.GetTranslateShortName(Language.LanguageVersion), key, content);
    }
    const int FreeTranslations = 100;

    /// <summary>The server counts how many the player has used.</summary>
    public void SendAddTranslationCount() => Helper.Net.Send(ChatOrders.CLIENT_SUB_MSG_ADD_CHANSLATION_COUNT);

    // ---------- lines of the game itself: they come by the herald's mouth

    static bool IsWestern => API.Role.InnerCityStyle == 0;
    /// <summary>Cities of the west and of the east have each their own.</summary>
    public string UIChatSysName => API.Text.GetTaskString(IsWestern ? "yind" : "waner");
    /// <summary>In the place of what is known of a player: his face, and no id, so that nobody can pass for him.</summary>
    public string SysExtraData => $",0,0,0,0,,,,{(IsWestern ? -1 : -2)},0,0";

    /// <summary>In the herald's channel.</summary>
    /// <param name="time">Seconds since 1970.</param>
    public void AddSystemChat(string text, long time) => API.Event.Send(EventDefine.OnReceiveNormalChatMsg,
        VarStores.Of(0L, ChatTypeData.CHATROOMTYPE_SYSTEM, UIChatSysName, SysExtraData, text, TimeText(time), 0));

    /// <summary>Not in use. A line without a time.</summary>
    public void LogSystemChat(string text) => AddSystemChat(text, 0);

    /// <summary>Among the lines of the whole realm.</summary>
    public void AddSystemWorldChat(string text) => API.Event.Send(EventDefine.OnReceiveNormalChatMsg,
        VarStores.Of(0L, ChatTypeData.CHATROOMTYPE_WORLD, API.Text.GetUIString("UIChatSys"), SysExtraData, text, TimeText(GameTime.GetDoubleServerTimestamp), 0));

    static string TimeText(double seconds) => $"{{\"time\":{(long)(seconds * 1000)}}}";
}
