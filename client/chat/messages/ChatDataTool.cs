using System.Text.RegularExpressions;

namespace Ordovan.GameLogic.Chat;

/// <summary>
/// Text formats that chat, mails and reports share, and the filters for messages that the player doesn't want to see.
/// </summary>
public sealed partial class ChatDataTool
{
    public void Clear() { }

    // ---------- private messages

    /// <summary>
    /// Returns whether the player can write a private message to somebody. If not, they are told why.
    /// </summary>
    public bool CanSendMail2PersonByUID(string playerUID) =>
        CanSendMail(API.DataService.Running<FriendsDataService>()?.ContainsFriendByUID(playerUID) == true);

    /// <inheritdoc cref="CanSendMail2PersonByUID"/>
    public bool CanSendMail2PersonByName(string playerName) =>
        CanSendMail(API.DataService.Running<FriendsDataService>()?.ContainsFriend(playerName) == true);

    bool CanSendMail(bool isFriend)
    {
        if (IsSilencedByIsland())
            return false;
        if (GetRefusalReason(isFriend) is not { } reason)
            return true;
        API.CommonUI.ShowSystemText(reason);
        return false;
    }

    /// <summary>
    /// Returns whether the player can't write to others at the moment, because they are on the island. Tells them so.
    /// </summary>
    public static bool IsSilencedByIsland()
    {
        if (API.Role.IslandSurviveState != ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState.ISP_ENTER)
            return false;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_IslandForbidden"));
        return true;
    }

    /// <summary>
    /// Returns the reason why the player's level is too low for a private message, or null if it isn't.
    /// </summary>
    /// <param name="isFriend">Whether the receiver is a friend of the player.</param>
    public string? GetRefusalReason(bool isFriend)
    {
        var requiredLevel = Tolerant.Int(API.Text.GetGameConfigString(PrivateMessageRule.LevelSetting));
        return PrivateMessageRule.CanWrite(isFriend, API.Role.Level, requiredLevel)
            ? null
            : API.Text.GetUIString("SEND_MAIL_LEVEL", requiredLevel);
    }

    // ---------- names

    /// <summary>
    /// Translates a name that consists of text keys, such as that of a place, to the player's language. Names that
    /// players have chosen stay as they are.
    /// </summary>
    public string ProcessBuildName(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return "";
        var parts = name.Split(PlaceNames.Separator, StringSplitOptions.RemoveEmptyEntries);
        // The word order depends on the language: "Longwold Fort" in some, "Fort Longwold" in others.
        return
            parts is [var province, var kind]
            && province.StartsWith(PlaceNames.ProvincePrefix, StringComparison.Ordinal)
            ? API.Text.GetUIString("UI_BuildingOfProvince", FormatNamePart(province), FormatNamePart(kind))
            : string.Join(' ', parts.Select(FormatNamePart));
    }

    static string FormatNamePart(string part)
    {
        if (TimeArgument.Read(part) is { } seconds)
            return Wording.Duration(seconds);
        if (!PlayerNames.IsKey(part))
            return part;
        if (API.UITools.GetCityName(part) is var city && city != part)
            return city;
        if (API.Text.GetRegionString(part) is var place && place != part)
            return place;
        if (API.Text.GetStringPlus(part) is var text && text != part)
            return text;
        var joined = part.TrimStart(PlayerNames.KeySign).Replace(" ", "");
        return API.Text.GetStringPlus(joined) is var plain && plain != joined ? plain : part;
    }

    /// <summary>
    /// Returns the name of a <see cref="WrittenOffice"/> in the player's language, or an empty text for none.
    /// </summary>
    /// <param name="guildState">The alliance's rank. For nations, the leader's title depends on it.</param>
    public string PositionName(string strPosition, int guildState = 0) =>
        WrittenOffice.Read(strPosition.Split(',')[0]) switch
        {
            null => "",
            { IsOwn: true, Name: var name } => name,
            { Id: AllianceOffices.Leader } when guildState >= NationRanks.Duchy => API.Text.GetUIString(
                "PositionID1_Desc_" + guildState
            ),
            { Name: var name } => API.Text.GetUIString(name),
        };

    // ---------- coded texts, which each reader sees in their own language

    const char ArgumentSeparator = ',';
    const char ListSeparator = '|';

    /// <summary>Replaces the coded parts of a text with readable text in the player's language.</summary>
    public string ParseShareChatContent(string? strContent)
    {
        if (
            string.IsNullOrEmpty(strContent)
            || !strContent.Contains(ChatText.CodedBegin)
            || !strContent.Contains(ChatText.CodedEnd)
        )
            return strContent ?? "";
        var parts = strContent.Split(ChatText.CodedEnd);
        return string.Concat(
                parts[..^1]
                    .Select(static part =>
                        part.Split(ChatText.CodedBegin) is [var lead, var code] ? lead + Decode(code, '#') : ""
                    )
            ) + parts[^1];
    }

    /// <summary>
    /// Translates a mail, a report or a message of the server, and links its places. Such a text consists of pieces,
    /// each a text key with its arguments.
    /// </summary>
    /// <param name="splitParam">The character between a key and its arguments.</param>
    public string ProcessMailContent(string strContent, char splitParam) =>
        CheckContent(Translate(strContent, splitParam)).Replace(CommaOfAmount, ',').Replace("bqrep", "bq64");

    /// <summary>
    /// Translates a coded text without linking the places in it, for windows where the player can't click them.
    /// </summary>
    public static string Decode(string coded, char afterKey) => Translate(coded, afterKey).Replace(CommaOfAmount, ',');

    /// <summary>
    /// The character that replaces the comma in an amount while places are linked. Otherwise 21,129 would be taken for
    /// the place (21,129).
    /// </summary>
    const char CommaOfAmount = '\uE000';

    static string Translate(string coded, char afterKey) =>
        string.Concat(
            (coded ?? "")
                .Split(ChatText.BetweenPieces, StringSplitOptions.RemoveEmptyEntries)
                .Select(piece =>
                    piece.Split(afterKey, StringSplitOptions.RemoveEmptyEntries) switch
                    {
                        [] => "",
                        [var key] => API.Text.GetStringPlus(key),
                        [var key, var arguments, ..] => API.Text.GetStringPlus(
                            key,
                            [.. ReadArguments(arguments.Split(ArgumentSeparator))]
                        ),
                    }
                )
        );

    static IEnumerable<object?> ReadArguments(string[] parts)
    {
        for (var i = 0; i < parts.Length; i++)
            if (parts[i] == ChatText.KeyFollows && i + 1 < parts.Length)
                yield return FormatKeys(parts[++i]);
            else
                yield return parts[i].Count(static sign => sign == ';') == 2
                    ? API.ChatDataTool.PositionName(parts[i])
                    : parts[i];

        // A city's name is a single key. The name of a building also contains that of its province.
        static string FormatKeys(string keys)
        {
            if (TimeArgument.Read(keys) is { } seconds)
                return Wording.Duration(seconds);
            if (TimeArgument.ReadMoment(keys) is { } time)
                return Wording.Date(time);
            if (AmountArgument.Read(keys) is { } amount)
                return Wording.FullAmount(amount).Replace(',', CommaOfAmount);
            if (keys.StartsWith(ChatText.Goods, StringComparison.Ordinal))
                return CityPanle.FormatLoot(keys[ChatText.Goods.Length..].Replace(ListSeparator, ArgumentSeparator));
            if (!keys.Contains(PlaceNames.Separator))
                return string.Join(',', keys.Split(ListSeparator).Select(static key => API.Text.GetStringPlus(key)));
            if (keys.StartsWith(PlaceNames.ProvincePrefix, StringComparison.Ordinal))
                return API.ChatDataTool.ProcessBuildName(keys);
            return string.Concat(keys.Split(PlaceNames.Separator).Select(static key => API.Text.GetStringPlus(key)));
        }
    }

    // ---------- places in texts

    /// <summary>Turns each place in the text, like (12,34), into a link.</summary>
    public string CheckContent(string strMailContent) => CheckContent(strMailContent, out _);

    /// <param name="places">The places that were found, in the order of the text.</param>
    public string CheckContent(string strMailContent, out List<IntVector2> places)
    {
        var found = places = [];
        return string.IsNullOrEmpty(strMailContent)
            ? strMailContent
            : PlaceOrTag()
                .Replace(strMailContent, match =>
                {
                    if (match.Value[0] == '<')
                        return match.Value;
                    var x = Tolerant.Int(match.Groups["x"].Value);
                    var y = Tolerant.Int(match.Groups["y"].Value);
                    if (x is < 1 or >= AreaGrid.MapSize || y is < 1 or >= AreaGrid.MapSize)
                        return match.Value;
                    found.Add(new(x, y));
                    return API.UITools.Url(
                        $"{x},{y}",
                        $"<color=#72BD6AFF>({x},{y})</color>" + (match.Groups["more"].Length > 0 ? "," : "")
                    );
                });
    }

    /// <summary>
    /// Finds places. Some of the server's texts write 12&amp;34, or 12&amp;34&amp; before the next place. Links and
    /// pictures are skipped. So are amounts in languages that have a comma before decimals: 1,2k, 1,2 M, 1,2 % or %1,2.
    /// </summary>
    [GeneratedRegex(
        @"<a href=.*?</a>|<[^>]*>|(?:(?<open>[(（])|(?<![0-9%]))(?<x>[0-9]{1,4})[,，&](?<y>[0-9]{1,4})"
            + @"(?![0-9]|[kKк%]|\s(?:%|(?:M|Mio|Mn|mi|млн)\b))(?(open)[)）])(?<more>&)?"
    )]
    private static partial Regex PlaceOrTag();

    // ---------- filters

    const int MaxDaysShown = 3;

    /// <summary>
    /// Returns whether a message is hidden, because it is more than three days old, or because a stranger below the
    /// level limit wrote it in a public channel. Friends and members of the player's alliance aren't strangers.
    /// </summary>
    public bool FilterChanelChat(ChatData? chatData)
    {
        if (chatData is null)
            return false;
        var isPublicChannel =
            chatData.Channel
            is (int)ChatTypeData.CHATROOMTYPE_WORLD
                or (int)ChatTypeData.CHATROOMTYPE_REGION
                or (int)ChatTypeData.CHATROOMTYPE_NEWWORLD;
        if (
            isPublicChannel
            && API.DataService.Running<FriendsDataService>() is { } friends
            && IsLowStranger(chatData, friends)
        )
            return true;
        return !LaunchInfo.bGM && DaysAgo(chatData.Timer / 1000) > MaxDaysShown;
    }

    /// <summary>
    /// Returns whether to hide a private message, because its sender is a stranger below the level limit.
    /// </summary>
    public bool FilterMailChat(ChatData? chat) =>
        chat is not null
        && API.DataService.Running<FriendsDataService>() is { } friends
        && IsLowStranger(chat, friends);

    static bool IsLowStranger(ChatData message, FriendsDataService friends) =>
        !message.System
        && API.Setting.ChatLevelLimitOn
        && message.UID != API.Role.UniqueId
        && message.Level < API.Setting.ChatLevelLimit
        && !friends.ContainsFriendByUID(message.UID)
        && (message.GuildName.Length == 0 || message.GuildName != API.Role.GuildName);

    /// <summary>Returns how many calendar days ago a time in seconds was, by the server's calendar.</summary>
    public static int DaysAgo(long seconds) =>
        (
            GameTime.ConvertSecsToServerDataTime(GameTime.GetServerTimestamp).Date
            - GameTime.ConvertSecsToServerDataTime(seconds).Date
        ).Days;

    // ---------- mails

    /// <summary>Returns the gifts that are attached to a mail.</summary>
    public List<AwardItemCellData> ParseMailAttachInfo(string json) =>
        MailContents.ReadGifts(json).ConvertAll(static gift => new AwardItemCellData(gift.Id, gift.Count));

    // ---------- not in use

    public string CombinedBuildName(params IEnumerable<string> parts) => string.Join(PlaceNames.Separator, parts);

    public string CombineShareChatContent(string strContent) => ChatText.CodedBegin + strContent + ChatText.CodedEnd;
}
