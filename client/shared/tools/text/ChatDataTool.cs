using System.Text.Json;
using System.Text.RegularExpressions;

namespace Ordovan.GameLogic.Chat;

/// <summary>Translates coded texts and names from the server to the player's language.</summary>
public sealed partial class ChatDataTool
{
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
        WrittenOffice.Read(strPosition.Split(',')[0]) is { } office
            ? AllianceTexts.GetOfficeName(office, guildState)
            : "";

    // ---------- coded texts, which each reader sees in their own language

    const char ArgumentSeparator = ',';
    const char ListSeparator = '|';

    /// <summary>Replaces the coded parts of a text with readable text in the player's language.</summary>
    public string ParseShareChatContent(string? strContent)
    {
        if (
            string.IsNullOrEmpty(strContent)
            || !strContent.Contains(CodedTexts.ChatBegin)
            || !strContent.Contains(CodedTexts.ChatEnd)
        )
            return strContent ?? "";
        var parts = strContent.Split(CodedTexts.ChatEnd);
        return string.Concat(
                parts[..^1]
                    .Select(static part =>
                        part.Split(CodedTexts.ChatBegin) is [var lead, var code] ? lead + Decode(code, '#') : ""
                    )
            ) + parts[^1];
    }

    /// <summary>
    /// Translates a mail, a report or a message of the server, and links its places. Such a text consists of pieces,
    /// each a text key with its arguments.
    /// </summary>
    /// <param name="splitParam">The character between a key and its arguments.</param>
    public string ProcessMailContent(string strContent, char splitParam) =>
        RenameEmoji64(CheckContent(Translate(strContent, splitParam)).Replace(CommaOfAmount, ','));

    /// <summary>
    /// Replaces the second name of an emoji with its usual one. This client only writes the latter, but messages can
    /// contain both.
    /// </summary>
    public static string RenameEmoji64(string text) => text.Replace("bqrep", "bq64");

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
                .Split(CodedTexts.Separator, StringSplitOptions.RemoveEmptyEntries)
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
            if (parts[i] == CodedTexts.KeyFollows && i + 1 < parts.Length)
                yield return FormatKeys(parts[++i]);
            else
                yield return IsOffice(parts[i]) ? API.ChatDataTool.PositionName(parts[i]) : parts[i];

        // A WrittenOffice consists of three fields.
        static bool IsOffice(string part) => part.Count(static sign => sign == ';') == 2;

        // A city's name is a single key. The name of a building also contains that of its province.
        static string FormatKeys(string keys)
        {
            if (TimeArgument.Read(keys) is { } seconds)
                return Wording.Duration(seconds);
            if (TimeArgument.ReadMoment(keys) is { } time)
                return Wording.Date(time);
            if (AmountArgument.Read(keys) is { } amount)
                return Wording.FullAmount(amount).Replace(',', CommaOfAmount);
            if (keys.StartsWith(CodedTexts.Goods, StringComparison.Ordinal))
                return CityPanle.FormatLoot(keys[CodedTexts.Goods.Length..].Replace(ListSeparator, ArgumentSeparator));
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

    // ---------- mails

    /// <summary>Returns the gifts that are attached to a mail. If their text is damaged, the list is empty.</summary>
    public List<AwardItemCellData> ParseMailAttachInfo(string json)
    {
        try
        {
            return MailContents.ReadGifts(json).ConvertAll(static gift => new AwardItemCellData(gift.Id, gift.Count));
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException)
        {
            LogHelper.LogWarning("The attachment of a mail is unreadable: ", e.Message);
            return [];
        }
    }
}
