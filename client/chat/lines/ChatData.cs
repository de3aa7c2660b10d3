namespace Ordovan.GameLogic.Chat;

/// <summary>One line of a chat, with what is known of its sender.</summary>
public sealed class ChatData
{
    /// <summary>Map positions as players write them.</summary>
    public const string Englishpattern = @"\d+,\d+", Chinapattern = @"\d+，\d+";

    const int BigEmojiSize = 100, BriefEmojiSize = 30;

    string? shown;
    IntVector2 place;

    /// <param name="senderdecs">The sender's fields joined by commas, in the order of the properties below.</param>
    public ChatData(string name, string context, long time, bool self, string senderdecs)
    {
        Name = name;
        Written = context;
        Timer = time;
        Self = self;
        ResolveSenderDesc(senderdecs);
    }

    /// <param name="channel">One of the rooms, or the herald's.</param>
    public ChatData(int channel, string name, string context, long time, bool self, string senderdecs) : this(name, context, time, self, senderdecs) =>
        Channel = channel;

    /// <summary>Says over the line when it was said, unless it came soon after the one before.</summary>
    public void SetTime(ChatData? before)
    {
        const int soon = 600;
        if (before is not null && Second - before.Second <= soon)
        {
            strTimer = "";
            return;
        }
        strTimer = ChatDataTool.DaysAgo(Second) switch
        {
            0 => API.Text.GetUIString("UIChatToday", Wording.Minute(Second)),
            1 => API.Text.GetUIString("UIChatYestoday", Wording.Minute(Second)),
            _ => Wording.Date(Second),
        };
    }

    long Second => Channel == 0 ? Timer : Timer / 1000;

    /// <summary>0 for a private line.</summary>
    public int Channel { get; }
    public string Name { get; set; }
    /// <summary>As the sender wrote it.</summary>
    public string Written { get; }
    /// <summary>In a room milliseconds since 1970, in a private line seconds.</summary>
    public long Timer { get; set; }
    /// <summary>The label over the line; empty when it came soon after the one before.</summary>
    public string strTimer { get; set; } = "";
    public bool Self { get; set; }

    public string UID { get; set; } = "";
    public int Level { get; set; }
    public int MainCityLevel { get; set; }
    public int MainCityPosX { get; set; }
    public int MainCityPosY { get; set; }
    public string GuildName { get; set; } = "";
    public string GuildShort { get; set; } = "";
    /// <summary>As the server sends it.</summary>
    public string GuildPosition { get; set; } = "";
    /// <summary>What the sender is called in his alliance; may be empty.</summary>
    public string RealGuildPositioName => API.ChatDataTool.PositionName(GuildPosition, GuildState);
    public int HeadIcon { get; set; }
    public int NobilityRank { get; set; }
    public string Nobility => API.Text.GetUIString("NobilityName_" + NobilityRank);
    public int GuildState { get; set; }
    public string ServerID { get; set; } = "";
    public int HeadFrame { get; set; }

    /// <summary>The game itself speaks. Every player has an id, so none can pass for it, whatever he is called.</summary>
    public bool System => UID.Length == 0;

    // ---------- the text

    /// <summary>The line as it shows: with emoji, and with links to the places that it names.</summary>
    public string Context => shown ??= Read();

    public bool IsBattleReport => Written.StartsWith(ChatText.Mark + ChatText.BattleHead, StringComparison.Ordinal);
    /// <summary>The report's own text, without the mark.</summary>
    public string BattleReport => IsBattleReport ? Written[(ChatText.BattleHead.Length + 1)..] : "";

    /// <summary>Of a line that is a big emoji and nothing else: the sheet of its picture.</summary>
    public string BigAtlsName => ChatText.BigEmoji(PlainText.Written(Written))?.Sheet ?? "";

    /// <summary>The line where there is room for one only: a big emoji is small there, and a report is a sentence.</summary>
    public string Brief => API.Chat.ToChatData(BattleReport) is { } report
        ? API.Text.GetUIString("UIBattleReport_MainPanel_" + report.BattleSubType, report.Attack,
            report.Defend.Length > 0 ? report.Defend : API.Text.GetUIString("UIBattleReport_Shoujun"))
        : Context.Replace($"size={BigEmojiSize} ", $"size={BriefEmojiSize} ");

    /// <summary>The sheet that its pictures are on.</summary>
    public ImageAtlas? AtlasFor(ImageAtlas? small) => BigAtlsName is { Length: > 0 } big ? AtlasManager.Instance.GetAtlas(big) : small;

    /// <summary>The first place that the text names.</summary>
    public bool SharePosition { get { _ = Context; return place.x > 0; } }
    public int SharePosX { get { _ = Context; return place.x; } }
    public int SharePosY { get { _ = Context; return place.y; } }
    /// <summary>The hero whom the sender shows, or null.</summary>
    public ChatText.Hero? Hero => ChatText.Hero.Read(Written);

    /// <summary>The line was made to point out a place.</summary>
    public bool RealShare => Written.StartsWith(ChatText.Mark + ChatText.SharePosition, StringComparison.Ordinal);

    string Read()
    {
        if (IsBattleReport) return "";
        var written = PlainText.Written(Written);
        if (ChatText.BigEmoji(written) is var (_, name)) return API.UITools.EmojiStr(name, BigEmojiSize, 1);
        if (Hero is { } hero)
            return API.Text.GetUIString("UIShareHero", Name,
                API.UITools.Url("hero", $"<color=#72BD6AFF>{HeroManager.Instance.GetEvoCardName(hero.Card)}</color>"), hero.Level);
        var text = Said(written).Replace("[bqrep]", "[bq64]");
        var linked = API.ChatDataTool.CheckContent(API.UITools.GetEmojiText(text), out var places);
        if (places.Count > 0) place = places[0];
        // The herald tells of places that few readers know.
        return Channel == (int)ChatTypeData.CHATROOMTYPE_SYSTEM ? API.Tools.TranslateCityName(linked, @"\((\d+),(\d+)\)") : linked;
    }

    /// <summary>A player's own words are no markup and no codes. In a room they lie in one line.</summary>
    string Said(string written)
    {
        if (System) return API.ChatDataTool.ParseShareChatContent(Written);
        if (ChatText.Place.Read(written) is not { } shared)
            return PlainText.Spoken(PlainText.From(RealShare ? ChatText.Plain(written[(ChatText.SharePosition.Length + 1)..]) : Channel == 0
                ? ChatText.Letter(written) : ChatText.Plain(written)));
        var (name, level) = (API.ChatDataTool.ProcessBuildName(PlainText.From(shared.Name)), PlainText.From(shared.Level));
        return shared switch
        {
            { Level.Length: 0 } => API.Text.GetUIString("UIShareToChatGreen", Name, Wording.Land(name, "", PlainText.From(shared.Owner)), shared.X, shared.Y),
            { Owner.Length: > 0 } => API.Text.GetUIString("UIShareToChat3", Name, PlainText.From(shared.Owner), name, level, shared.X, shared.Y),
            _ => API.Text.GetUIString("UIShareToChat2", Name, name, level, shared.X, shared.Y),
        };
    }

    // ---------- translation

    /// <summary>Under which the translation is kept.</summary>
    public string Key => API.UITools.GetTranslationKey(Written) + Timer;
    public bool CanTranslate => !Self && !System && !IsBattleReport && !RealShare && Hero is null && BigAtlsName.Length == 0
        && TranslationDataManager.IsOffered;
    public string TranslationContent => TranslationDataManager.GetTranslateContent(Key);
    public TranslationDataManager.TranslationState ShowTranslationContent =>
        TranslationDataManager.GetTranslateState(Key) is var state && state == TranslationDataManager.TranslationState.TranslatedSuccess
            && TranslationContent.Length == 0
            ? TranslationDataManager.TranslationState.NotTranslated : state;

    // ---------- the sender

    public void ResolveSenderDesc(string? senderDesc)
    {
        if (string.IsNullOrEmpty(senderDesc)) return;
        var fields = senderDesc.Split(',');
        UID = Field(0);
        Level = Tolerant.Int(Field(1));
        MainCityLevel = Tolerant.Int(Field(2));
        MainCityPosX = Tolerant.Int(Field(3));
        MainCityPosY = Tolerant.Int(Field(4));
        (GuildName, GuildShort, GuildPosition) = (Field(5), Field(6), Field(7));
        (HeadIcon, NobilityRank, GuildState) = (Tolerant.Int(Field(8)), Tolerant.Int(Field(9)), Tolerant.Int(Field(10)));
        (ServerID, HeadFrame) = (Field(11), Tolerant.Int(Field(12)));

        string Field(int at) => at < fields.Length ? fields[at] : "";
    }
}

/// <summary>A private conversation, the oldest line first.</summary>
public sealed class FriendChatData
{
    /// <summary>Its place in the list that is shown.</summary>
    public int index;
    /// <summary>Has lines that were not read yet.</summary>
    public bool bFlag;
    public string PlayerUID = "", Name = "";
    public List<ChatData> mChatRecordList = [];

    /// <summary>It is the same talk, whatever was said since.</summary>
    public override bool Equals(object? other) => other is FriendChatData talk && talk.PlayerUID == PlayerUID;
    public override int GetHashCode() => PlayerUID.GetHashCode();
}
