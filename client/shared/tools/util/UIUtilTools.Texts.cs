using System.Globalization;
using System.Text.RegularExpressions;

namespace Ordovan.GameLogic.Tools;

// Functions for texts and names in panels: emoji, links, places, and the length of texts.
public sealed partial class UIUtilTools
{
    const int EmojiSize = 30;
    const int KeyLetters = 6;
    const string EmojiSheet = "EmojiAtlas";

    // ---------- tags in rich texts

    public string Url(string address, string text) => $"<a href={address}>{text}</a>";

    /// <summary>Returns the tag that shows an emoji as an inline image.</summary>
    public string EmojiStr(string name, int size, float width) =>
        string.Create(CultureInfo.InvariantCulture, $"<quad name={name} size={size} width={width} />");

    /// <inheritdoc cref="ChatText.WriteEmoji"/>
    public string BuildEmoji(string name) => ChatText.WriteEmoji(name);

    /// <summary>
    /// Converts the codes of small emojis in a stored text to images. Besides the codes that this client writes, mails
    /// can contain [bqrep]. Other words in brackets are kept, because the player has written them.
    /// </summary>
    public string GetEmojiText(string? text) =>
        BracketedWord()
            .Replace(text ?? "", word =>
            {
                var name = word.Value[1..^1];
                var isEmoji = AtlasManager.Instance.GetAtlas(EmojiSheet)?.GetSprite(name) is not null;
                return isEmoji ? EmojiStr(name, EmojiSize, width: 1) : word.Value;
            });

    /// <summary>Removes images from a text. An image that follows another tag is kept.</summary>
    public string GetUnEmojiText(string? text)
    {
        text ??= "";
        foreach (var opener in new string[] { "<sprite=", "<quad name=" })
            while (text.IndexOf(opener, StringComparison.Ordinal) is >= 0 and var start)
            {
                var end = text.IndexOf('>');
                if (end < start)
                    break;
                text = text.Remove(start, end - start + 1);
            }
        return text;
    }

    [GeneratedRegex(@"\[[^\[\]]+\]")]
    private static partial Regex BracketedWord();

    // ---------- plain texts

    /// <summary>Returns the length of a text in which an ideograph counts as two letters.</summary>
    public int GetStrLength(string? text) => PlayerNames.Width(text);

    /// <summary>
    /// Returns the key under which the translation of a text is stored: six letters, taken from the text at regular
    /// distances.
    /// </summary>
    public string GetTranslationKey(string? text)
    {
        if (text is null or { Length: <= KeyLetters })
            return text ?? "";
        var step = text.Length / KeyLetters;
        return string.Create(KeyLetters, (text, step), static (key, from) =>
        {
            for (var i = 0; i < key.Length; i++)
                key[i] = from.text[i * from.step];
        });
    }

    // ---------- names

    /// <summary>
    /// Returns the name that the player sees for a city. Some cities are stored with the text key of the town that
    /// stood there before.
    /// </summary>
    public string GetCityName(string name)
    {
        // Only text keys contain this character, because players can't use it in names.
        if (name.Contains('#'))
            return API.Text.GetRegionString(name);
        // Not in use: this server's names don't contain these markers.
        foreach (var marker in new string[] { "BRANCH_CITY", "EXTRA_CITY" })
            if (name.Contains(marker))
                return name.Replace(marker, API.Text.GetNameString(marker));
        return name;
    }

    /// <summary>
    /// Returns a text such as "Anna's main city" for a city that has the player's name, otherwise null. A city that was
    /// founded as the main city has this name until the player renames it as a branch city.
    /// </summary>
    public string? GetDefaultCityName(string name, bool isMainCity) =>
        name == API.Role.Name
            ? API.Text.GetUIString(isMainCity ? "UIRecruitCityMain" : "UIRecruitCitySub", name)
            : null;

    /// <summary>Returns the name for a kind of place, such as "City", or an empty text for kinds without one.</summary>
    public string GetBuildName(CityType type) =>
        type switch
        {
            >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_C_3 or CityType.CONF_CITY_TYPE_ISLAND =>
                API.Text.GetUIString("UIRedeploy17"), // "City"
            CityType.CONF_CITY_TYPE_C_4 or CityType.CONF_CITY_TYPE_A or CityType.CONF_CITY_TYPE_B =>
                API.Text.GetRegionString("GarrisonCity"),
            CityType.CONF_CITY_TYPE_S => API.Text.GetUIString("UIRedeploy16"), // "Capital"
            CityType.CONF_CITY_TYPE_BRIDGE => API.Text.GetUIString("Redeploy_Bridge"),
            CityType.CONF_CITY_TYPE_PORT => API.Text.GetUIString("Redeploy_Port"),
            _ when type.IsWonder() => API.Text.GetUIString("Redeploy_Wonder"),
            _ when type.IsFort() => API.Text.GetUIString(
                Tables.Get<DAllianceBuildSer>()?.GetByType((int)type)?.Name ?? "UIRedeploy8" // "Alliance building"
            ),
            _ => "",
        };

    /// <summary>
    /// Describes a skill at a level. For each part of the skill, the description gets the value at this level and the
    /// increase per level.
    /// </summary>
    public string GetSkillLevelDesc(SkillInfo skill, int level)
    {
        var values = new List<object?>();
        foreach (var part in API.StringHelper.Split(skill.GrowDesc, ';', StringSplitOptions.RemoveEmptyEntries))
        {
            var numbers = part.Split(',');
            var first = Tolerant.Float(numbers[0]);
            var step = numbers.Length > 1 ? Tolerant.Float(numbers[1]) : 0;
            // Calculate with decimal, because a float would turn 5.6 into a number with many digits.
            values.Add((double)((decimal)first + (decimal)step * (level - 1)));
            values.Add((double)(decimal)step);
        }
        return API.Text.GetUIString(skill.Desc, [.. values]);
    }

    /// <summary>Formats the hourly gain of a resource.</summary>
    public string ResInc(long amount) => API.Text.GetUIString("UIPreHourResInc", Wording.Amount(amount));

    /// <summary>Formats the hourly consumption of a resource.</summary>
    public string ResCost(long amount) =>
        amount == 0 ? Wording.Hourly(amount) : API.Text.GetUIString("UIPreHourResCost", Wording.Amount(amount));
}
