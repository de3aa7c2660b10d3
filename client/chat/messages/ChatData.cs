namespace Ordovan.GameLogic.Chat;

/// <summary>One chat message, with what is known about its sender.</summary>
public sealed class ChatData
{
    // Map positions, as players type them.
    public const string Englishpattern = @"\d+,\d+";
    public const string Chinapattern = @"\d+，\d+";

    /// <summary>The width and height of a big emoji in the chat.</summary>
    public const int BigEmojiSize = 100;

    const int BriefEmojiSize = 30;

    (string Text, IntVector2 FirstPlace)? formatted;

    /// <param name="senderdecs">Details about the sender, in the form of a <see cref="ChatPlayer"/>.</param>
    public ChatData(string name, string context, long time, bool self, string senderdecs)
    {
        Name = name;
        Written = context;
        Timer = time;
        Self = self;
        ResolveSenderDesc(senderdecs);
    }

    /// <param name="channel">One of the chat rooms, or the system channel.</param>
    public ChatData(int channel, string name, string context, long time, bool self, string senderdecs)
        : this(name, context, time, self, senderdecs) => Channel = channel;

    /// <summary>
    /// Sets the time that is shown above the message. It is left out if the previous message came shortly before.
    /// </summary>
    public void SetTime(ChatData? previousMessage)
    {
        const int maxSecondsWithoutTime = 600;
        if (previousMessage is not null && SentAt - previousMessage.SentAt <= maxSecondsWithoutTime)
        {
            strTimer = "";
            return;
        }
        strTimer = ChatFilters.DaysAgo(SentAt) switch
        {
            0 => API.Text.GetUIString("UIChatToday", Wording.HourAndMinute(SentAt)),
            1 => API.Text.GetUIString("UIChatYestoday", Wording.HourAndMinute(SentAt)),
            _ => Wording.Date(SentAt),
        };
    }

    /// <summary>The channel, or 0 for a private message.</summary>
    public int Channel { get; }

    bool IsPrivate => Channel == 0;

    public string Name { get; set; }

    /// <summary>The message before it is formatted.</summary>
    public string Written { get; }

    /// <summary>
    /// The time as it is stored: in milliseconds in a chat room, in seconds for a private message. Use
    /// <see cref="SentAt"/> unless you store messages or sort those of a room.
    /// </summary>
    public long Timer { get; set; }

    /// <summary>The time at which the message was sent, in seconds since 1970.</summary>
    public long SentAt => IsPrivate ? Timer : Timer / 1000;

    /// <summary>The time that is shown above the message. Empty if the previous message came shortly before.</summary>
    public string strTimer { get; set; } = "";

    /// <summary>Whether the player wrote the message.</summary>
    public bool Self { get; set; }

    // ---------- the sender

    /// <summary>The details about the sender. The properties below are parts of them.</summary>
    public ChatPlayer Sender { get; private set; } = new();

    /// <summary>The sender's id; empty if the game itself sent the message.</summary>
    public string UID => Sender.Uid;
    public int Level => Sender.Level;
    public int MainCityPosX => Sender.CityX;
    public int MainCityPosY => Sender.CityY;
    public string GuildName => Sender.Alliance;
    public string GuildPosition => Sender.Office;
    public int HeadIcon => Sender.Portrait;
    public int NobilityRank => Sender.Nobility;
    public int GuildState => Sender.AllianceRank;
    public string ServerID => Sender.Server;
    public int HeadFrame => Sender.PortraitFrame;

    /// <summary>The sender's title in their alliance. It can be empty.</summary>
    public string RealGuildPositioName => API.ChatDataTool.PositionName(GuildPosition, GuildState);
    public string Nobility => API.Text.GetUIString("NobilityName_" + NobilityRank);

    /// <summary>
    /// Whether the game itself sent the message. Every player has an ID, so nobody can fake this by choosing a special
    /// name.
    /// </summary>
    public bool System => UID.Length == 0;

    public void ResolveSenderDesc(string? senderDesc) => Sender = ChatPlayer.Read(senderDesc ?? "");

    // ---------- the text

    /// <summary>
    /// The message as it is shown, with emojis, and with links to the places that it names. Empty for a battle report.
    /// </summary>
    public string Context => Formatted.Text;

    /// <summary>The message as it is shown, and the first place that it names. It is formatted only once.</summary>
    (string Text, IntVector2 FirstPlace) Formatted => formatted ??= Format();

    public bool IsBattleReport => Written.StartsWith(ChatText.BattleHead, StringComparison.Ordinal);

    /// <summary>The data of the shared battle report, without the mark in front. Empty for other messages.</summary>
    public string BattleReport => IsBattleReport ? Written[ChatText.BattleHead.Length..] : "";

    /// <summary>The big emoji that the message consists of, or null.</summary>
    (string Sheet, string Name)? BigEmoji => ChatText.BigEmoji(PlainText.Unescape(Written));

    /// <summary>The atlas with the picture, if the message is nothing but a big emoji. Otherwise empty.</summary>
    public string BigAtlsName => BigEmoji?.Sheet ?? "";

    /// <summary>
    /// The message in a single line: a big emoji is small here, and a battle report becomes a sentence.
    /// </summary>
    public string Brief =>
        BattleReprotChatData.Read(BattleReport) is { } report
            ? API.Text.GetUIString(
                "UIBattleReport_MainPanel_" + (int)report.BattleSubType,
                report.Attack,
                report.Defend.Length > 0 ? report.Defend : API.Text.GetUIString("UIBattleReport_Shoujun")
            )
        : BigEmoji is var (_, emoji) ? API.UITools.EmojiStr(emoji, BriefEmojiSize, width: 1)
        : Context;

    /// <summary>Returns the atlas with the emojis of this message.</summary>
    public ImageAtlas? AtlasFor(ImageAtlas? small) =>
        BigAtlsName is { Length: > 0 } big ? AtlasManager.Instance.GetAtlas(big) : small;

    /// <summary>
    /// Whether the text names a place, even if it was only typed. <see cref="SharePosX"/> and <see cref="SharePosY"/>
    /// are the position of the first one.
    /// </summary>
    public bool SharePosition => SharePosX > 0;

    /// <summary>The X coordinate of the first place that the message names; 0 if it names none.</summary>
    public int SharePosX => Formatted.FirstPlace.x;
    public int SharePosY => Formatted.FirstPlace.y;

    /// <summary>The hero that the sender shares, or null.</summary>
    public SharedHero? Hero => SharedHero.Read(Written);

    /// <summary>Whether the message was sent to share a place.</summary>
    public bool RealShare => Written.StartsWith(ChatText.SharePosition, StringComparison.Ordinal);

    (string Text, IntVector2 FirstPlace) Format()
    {
        if (IsBattleReport)
            return ("", default);
        if (BigEmoji is var (_, name))
            return (API.UITools.EmojiStr(name, BigEmojiSize, width: 1), default);
        if (Hero is { } hero)
        {
            var card = $"<color=#72BD6AFF>{HeroManager.GetName(hero.Card)}</color>";
            return (API.Text.GetUIString("UIShareHero", Name, API.UITools.Url("hero", card), hero.Level), default);
        }
        var text = ChatDataTool.RenameEmoji64(GetPlainText(PlainText.Unescape(Written)));
        var linked = API.ChatDataTool.CheckContent(API.UITools.GetEmojiText(text), out var places);
        // System messages often name places that few readers know, so add the province.
        if (Channel == (int)ChatTypeData.CHATROOMTYPE_SYSTEM)
            linked = API.Tools.TranslateCityName(linked, @"\((\d+),(\d+)\)");
        return (linked, places.FirstOrDefault());
    }

    /// <summary>
    /// Returns the text without any markup or codes that a player typed. In a chat room it is a single line.
    /// </summary>
    string GetPlainText(string unescapedText)
    {
        if (System)
            return API.ChatDataTool.ParseShareChatContent(Written);
        if (SharedPlace.Read(unescapedText) is not { } sharedPlace)
        {
            string typedText;
            if (RealShare)
                typedText = ChatText.Plain(unescapedText[ChatText.SharePosition.Length..]);
            else
                typedText = IsPrivate ? ChatText.Paragraphs(unescapedText) : ChatText.Plain(unescapedText);
            return PlainText.WithOwnDirection(PlainText.Escape(typedText));
        }
        var name = API.ChatDataTool.ProcessBuildName(PlainText.Escape(sharedPlace.Name));
        var level = PlainText.Escape(sharedPlace.Level);
        return sharedPlace switch
        {
            { Level.Length: 0 } => API.Text.GetUIString(
                "UIShareToChatGreen",
                Name,
                Wording.Land(name, "", PlainText.Escape(sharedPlace.Owner)),
                sharedPlace.X,
                sharedPlace.Y
            ),
            { Owner.Length: > 0 } => API.Text.GetUIString(
                "UIShareToChat3", // "{0} shares {2} of {1}, level {3} ({4},{5})"
                Name,
                PlainText.Escape(sharedPlace.Owner),
                name,
                level,
                sharedPlace.X,
                sharedPlace.Y
            ),
            // "{0} shares {1}, level {2} ({3},{4})"
            _ => API.Text.GetUIString("UIShareToChat2", Name, name, level, sharedPlace.X, sharedPlace.Y),
        };
    }

    // ---------- translation

    /// <summary>The key under which the translation is stored.</summary>
    public string Key => API.UITools.GetTranslationKey(Written) + Timer;

    public bool CanTranslate =>
        !Self
        && !System
        && !IsBattleReport
        && !RealShare
        && Hero is null
        && BigAtlsName.Length == 0
        && TranslationDataManager.IsOffered;
    public string TranslationContent => TranslationDataManager.GetTranslateContent(Key);

    /// <summary>The state of the message's translation. An empty translation counts as none.</summary>
    public TranslationDataManager.TranslationState ShowTranslationContent
    {
        get
        {
            var state = TranslationDataManager.GetTranslateState(Key);
            var isEmpty =
                state == TranslationDataManager.TranslationState.TranslatedSuccess && TranslationContent.Length == 0;
            return isEmpty ? TranslationDataManager.TranslationState.NotTranslated : state;
        }
    }

    // ---------- not in use

    public int MainCityLevel => Sender.CityLevel;
    public string GuildShort => Sender.AllianceShort;
}
