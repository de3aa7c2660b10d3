namespace Ordovan.GameLogic.Service;

/// <summary>Takes each line that arrives and keeps it, says how soon the player may speak again, and keeps his private conversations.</summary>
public sealed class ChatDataService : BaseService
{
    const int ValuesOfLine = 7, ValuesOfLetter = 5;

    readonly LocalSecretMsg mSecretMsg = new();
    readonly Dictionary<ChatTypeData, double> silentUntil = [];
    readonly OnNextEnterFrameDelegate refresh;
    /// <summary>The newest line of each channel since the chat window was last told: many come at once.</summary>
    readonly Dictionary<int, (ChatData Line, bool History)> fresh = [];

    public ChatDataService() => refresh = _ =>
    {
        foreach (var (line, history) in fresh.Values) API.UIService.Running<ChatPanelService>()?.FrefreshChatPanel(line, history);
        fresh.Clear();
    };

    /// <summary>The channel that the player reads.</summary>
    public ChatTypeData mCurchatType { get; private set; } = ChatTypeData.CHATROOMTYPE_WORLD;

    /// <summary>Players from whom there are private lines to read, also since the last time that he played.</summary>
    public List<string> UnreadPlayerRecord { get; } = [];
    static string KeyUnread => API.Role.AccountID + "UnreadTalks";

    void KeepUnread()
    {
        Helper.Sdk.Aided.SaveDataToDevice(KeyUnread, string.Join(',', UnreadPlayerRecord), true);
        API.Event.Send(EventDefine.MailRecord_Change);
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        UnreadPlayerRecord.Clear();
        UnreadPlayerRecord.AddRange(Helper.Sdk.Aided.GetDataFromDevice(KeyUnread, "").Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Where(uid => GetSecretMsgByUID(uid) is not null));
        Listen(EventDefine.OnReceiveNormalChatMsg, OnReceiveMsgHandler);
        Listen(EventDefine.OnChatChannelChange, e => { if (e.data?.GetCount() > 0) mCurchatType = (ChatTypeData)e.data.GetInt(0); });
        Listen(EventDefine.OnReceiveSecretMsg, OnReceiveSecretMsgHandler);
        Listen(EventDefine.OnReceiveOffLineSecretMsg, OnReceiveOffLineSecretMsgHandler);
        Follow(RolePropertyManager.BORNREGION, ChatHistoryDataManager.OnPropChange);
        AtEnd(() => API.NextFrame?.Remove(refresh));
        // Those who were shut out are not seen any more; friends and the members of the alliance always are.
        var shutOut = new BlackListRecord();
        Keep(shutOut, () =>
        {
            Sift();
            // Nobody could ever read what they wrote to him.
            if (UnreadPlayerRecord.RemoveAll(uid => shutOut.Data.Exists(player => player.uID == uid)) > 0) KeepUnread();
        });
        Keep(new FriendsRecord(), Sift);
        Follow(RolePropertyManager.GUILDNAME, Sift);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        silentUntil.Clear();
        fresh.Clear();
        return true;
    }

    /// <summary>The player wants to read others than before.</summary>
    public static void Sift()
    {
        ChatHistoryDataManager.Look();
        API.Chat.Sifted.Raise();
    }

    // ---------- lines of rooms

    void OnReceiveMsgHandler(ObjectEvent e)
    {
        if (e.data is not { } args || args.GetCount() != ValuesOfLine) return;
        var (name, about) = (args.GetString(2), args.GetString(3));
        // The server leaves it to each reader who his herald is.
        if (about.Length == 0) (name, about) = (API.Chat.UIChatSysName, API.Chat.SysExtraData);
        var earlier = args.GetInt(6) == 1;
        var line = new ChatData(args.GetInt(1), name, args.GetString(4), StrToLongTime(args.GetString(5)), self: false, about);
        var mine = line.Self = !line.System && line.UID == API.Role.UniqueId;
        // Whom he does not hear rings no bell either.
        if (!ChatHistoryDataManager.Add(line) || ChatHistoryDataManager.IsHidden(line)) return;
        var history = earlier && !ChatHistoryDataManager.Missed(line);
        if (mine && !history)
        {
            if (line.IsBattleReport) API.CommonUI.ShowSystemText(API.Text.GetUIString("UIShareBattleReportSuccess"));
            else if (line.RealShare && line.SharePosition) API.CommonUI.ShowSystemText(API.Text.GetUIString("UISharePointSuccess"));
            else if (line.Hero is not null) API.CommonUI.ShowSystemText(API.Text.GetUIString("UIShareHeroSuccess"));
        }
        // One sound a channel, until the player has read there.
        if (!mine && !history && API.UIService.Running<ChatPanelService>()?.mCurChatChannel != (ChatTypeData)line.Channel
            && ChatHistoryDataManager.News.Add((ChatTypeData)line.Channel) && !earlier && !line.System)
            API.Sound.PlayUIAudio("NewMessage");
        // To his own new line the window goes, whatever comes behind it.
        if (!fresh.TryGetValue(line.Channel, out var before) || !before.Line.Self || before.History) fresh[line.Channel] = (line, history);
        API.NextFrame.Next(refresh);
    }

    /// <summary>What the player sees of a channel, the oldest line first.</summary>
    public List<ChatData> GetChatDataList(ChatTypeData chatChannel) => ChatHistoryDataManager.Shown(chatChannel);

    /// <summary>For the main screen.</summary>
    public ChatData? GetLastChatNoBigEmoji() => ChatHistoryDataManager.GetLastChat();

    /// <summary>The milliseconds in a text like {"time":1700000000000}; 0 when there are none.</summary>
    public static long StrToLongTime(string text)
    {
        const string name = "\"time\":";
        var at = text.IndexOf(name, StringComparison.Ordinal);
        if (at < 0) return 0;
        var value = text[(at + name.Length)..];
        return value.IndexOfAny([',', '}']) is >= 0 and var end ? Tolerant.Long(value[..end].Trim('"', ' ')) : 0;
    }

    // ---------- who may speak when

    public int WorldChatLevelLimt => Setting("Internet_WorldChatLevelLimt");
    public int RegionChatLevelLimt => Setting("Internet_RegionChatLevelLimt");
    public int NewWorldChatLevelLimit => Setting("Internet_NewWorldChatLevelLimt");
    public int AncientChatLevelLimit => Setting("Internet_AncientChatLevelLimit");

    /// <summary>Some channels listen to grown players only. He reads from which level on.</summary>
    public bool IsHeard(ChatTypeData channel)
    {
        var (level, text) = channel switch
        {
            ChatTypeData.CHATROOMTYPE_WORLD => (WorldChatLevelLimt, "UIChatCDTips001"),
            ChatTypeData.CHATROOMTYPE_REGION => (RegionChatLevelLimt, "UIChatCDTips002"),
            ChatTypeData.CHATROOMTYPE_NEWWORLD => (NewWorldChatLevelLimit, "UIChatCDTips003"),
            ChatTypeData.CHATROOMTYPE_ANCIENT => (AncientChatLevelLimit, "UIChatCDTips004"),
            _ => (0, ""),
        };
        if (API.Role.Level >= level) return true;
        API.CommonUI.ShowSystemText(API.Text.GetUIString(text, level));
        return false;
    }

    /// <summary>Seconds until the player may speak in a channel again.</summary>
    public int Silence(ChatTypeData channel) => (int)Math.Ceiling(Math.Max(0, silentUntil.GetValueOrDefault(channel) - GameTime.GetDoubleServerTimestamp));

    /// <summary>The player has spoken there.</summary>
    public void Spoken(ChatTypeData channel)
    {
        var seconds = channel switch
        {
            ChatTypeData.CHATROOMTYPE_WORLD => Setting("WroldChatCD"),
            ChatTypeData.CHATROOMTYPE_REGION => Setting("RegionChatCD"),
            ChatTypeData.CHATROOMTYPE_ANCIENT => Setting("AncientChatCD"),
            _ => 0,
        };
        silentUntil[channel] = GameTime.GetDoubleServerTimestamp + seconds;
    }

    /// <param name="key">As the international game has it: others leave out the beginning.</param>
    public static int Setting(string key) => Tolerant.Int(API.Text.GetGameConfigString(LaunchInfo.bInternet ? key : key.Replace("Internet_", "")));

    // ---------- private conversations

    public int GetUnreadSecretMsgCount() => UnreadPlayerRecord.Count;

    public void RemoveUnreadScretMsg(string playerUID)
    {
        if (UnreadPlayerRecord.Remove(playerUID)) KeepUnread();
    }

    public void SaveSecretMsg(FriendChatData data) => mSecretMsg.SaveFriendFile(data);
    public FriendChatData? GetSecretMsgByUID(string playerUID) => mSecretMsg.LoadFriendFile(playerUID) is { } talk ? Timed(talk) : null;
    public void DeleteSecreMsg(string playerUID) => mSecretMsg.DelFriendFile(playerUID);

    /// <summary>The conversation with the newest line first.</summary>
    public List<FriendChatData> GetAllSecretList() =>
        [.. mSecretMsg.LoadAllFile().Select(Timed).OrderByDescending(static talk => talk.mChatRecordList.LastOrDefault()?.Timer ?? 0)];

    static FriendChatData Timed(FriendChatData talk)
    {
        for (var i = 0; i < talk.mChatRecordList.Count; i++) talk.mChatRecordList[i].SetTime(i > 0 ? talk.mChatRecordList[i - 1] : null);
        return talk;
    }

    void OnReceiveSecretMsgHandler(ObjectEvent e)
    {
        if (e.data is not { } args || args.GetCount() < ValuesOfLetter) return;
        if (args.GetInt(0) != (int)ChatTypeData.CHATROOMTYPE_WHISPER_SHOWBACK) TakeLetters(args, 0);
        // Whoever looks at the talk sees his line there.
        else if (API.UIService.Running<MailPanelService>()?.Shows(args.GetString(2).Split(',')[0]) != true)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("MailPanel35"));
    }

    void OnReceiveOffLineSecretMsgHandler(ObjectEvent e)
    {
        if (e.data is { } args) TakeLetters(args, 1);
    }

    void TakeLetters(VarStore args, int at)
    {
        var talks = new Dictionary<string, FriendChatData>();
        for (; at + ValuesOfLetter <= args.GetCount(); at += ValuesOfLetter)
        {
            var line = new ChatData(args.GetString(at + 1), args.GetString(at + 3), StrToLongTime(args.GetString(at + 4)) / 1000,
                false, args.GetString(at + 2));
            if (line.UID.Length == 0 || API.DataService.Running<FriendsDataService>()?.ContainsBlackByUID(line.UID) == true) continue;
            // Whoever the player talks with is no stranger, on any level.
            if (API.ChatDataTool.FilterMailChat(line) && mSecretMsg.LoadFriendFile(line.UID) is null) continue;
            if (!talks.TryGetValue(line.UID, out var talk)) talks[line.UID] = talk = new() { PlayerUID = line.UID };
            talk.Name = line.Name;
            talk.mChatRecordList.Add(line);
        }
        foreach (var talk in talks.Values)
        {
            // First, for whoever hears of it reads it there.
            SaveSecretMsg(talk);
            if (!UnreadPlayerRecord.Contains(talk.PlayerUID)) UnreadPlayerRecord.Add(talk.PlayerUID);
            foreach (var line in talk.mChatRecordList) API.Event.Send(EventDefine.MailRecord_Change, VarStores.Of(line));
        }
        KeepUnread();
        API.CommonUI.ShowGotMail(talks.Values.Sum(static talk => talk.mChatRecordList.Count));
    }
}
