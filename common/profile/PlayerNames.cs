using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Common;

/// <summary>
/// Rules for the names that players give to themselves, their cities and other things. Text fields, buttons and the
/// server all ask here, so that none refuses what another accepts. Lengths are in letters, and an ideograph counts as
/// two.
/// </summary>
public static partial class PlayerNames
{
    // The greatest lengths of names.
    public const int LongestCity = 10;
    public const int LongestAlliance = 10;
    public const int LongestShortName = 4;
    public const int LongestOffice = 16;
    public const int LongestEstate = 16;
    public const int LongestFormation = 24;

    /// <summary>The text key of the server's message that there is no player with the given name.</summary>
    public const string NotFound = "UIFunc_Nobody";

    // The text keys of refusals.
    public const string Missing = "AllianceBuildPanel10"; // "Enter a name."
    public const string NotAllowed = "ErrorCode21109"; // "This name is not allowed. Use only letters, digits, spaces and - '…"

    /// <summary>The setting with the limit for the names of players, see <see cref="LongestRole"/>.</summary>
    public const string RoleSetting = "CreateRoleNameMax";

    /// <summary>The setting with the greatest length of an alliance building's name, in ideographs.</summary>
    public const string FortSetting = "CreateAllianceBuildNameMax";

    public static int LongestFort(int limit) => 2 * limit;

    /// <summary>
    /// The characters that names can contain besides letters and digits. Others could break the texts in which names
    /// are sent, because those are split at certain characters.
    /// </summary>
    const string Signs = " -'’.·";

    /// <summary>A Korean character that counts as a letter but is invisible.</summary>
    const int Filler = 0x3164;

    /// <summary>
    /// The zero-width non-joiner, which Persian puts between the parts of a word in place of a space.
    /// </summary>
    public const string HalfSpace = "\u200C";

    const int LastAccent = 0x0590;

    /// <summary>
    /// Returns the greatest length of a player's name. A name as long as the table's limit is already too long.
    /// </summary>
    public static int LongestRole(int limit) => limit - 1;

    /// <summary>Returns the length of a text in which an ideograph counts as two letters.</summary>
    public static int Width(string? text) =>
        text?.Sum(static letter => letter is >= '\u4E00' and <= '\u9FA5' ? 2 : 1) ?? 0;

    /// <summary>
    /// Returns as much of a text's beginning as fits into a length. An emoji, or a letter with its accents, is never
    /// split.
    /// </summary>
    public static string Cut(string text, int longest)
    {
        var end = 0;
        var width = 0;
        while (end < text.Length)
        {
            var next = end + StringInfo.GetNextTextElementLength(text, end);
            width += Width(text[end..next]);
            if (width > longest)
                break;
            end = next;
        }
        return text[..end];
    }

    public static bool Fits(string name, int longest) => Width(name) <= longest && IsPlain(name);

    /// <summary>Returns whether everybody can read and type a name, and it isn't a text key of the game.</summary>
    public static bool IsPlain(string name) =>
        name.Any(char.IsLetterOrDigit)
        && name == name.Trim()
        && !name.Contains("  ")
        && name.EnumerateRunes().All(IsPlain)
        && HasValidHalfSpaces(name)
        && !TooManyAccents().IsMatch(name)
        && !IsKey(name);

    /// <summary>
    /// Finds letters with more accents than any language uses. Such accents would overlap each other, or the line
    /// above.
    /// </summary>
    [GeneratedRegex(@"(\p{M})\1|\p{M}{4}")]
    private static partial Regex TooManyAccents();

    /// <summary>
    /// Returns whether a name is a text key, which each player reads in their own language. Such keys are shown in the
    /// same fields as names that players gave, so only texts that can't be a player's name count as keys. Nearly all
    /// keys contain a character that is forbidden in names, and the others are forbidden as names.
    /// </summary>
    public static bool IsKey(string name) =>
        name.AsSpan().IndexOfAny(KeySign, '#') >= 0 || KeyWithoutSign().IsMatch(name);

    /// <summary>Returns a key that could also be a player's name, such as "Stone", in a form that can't.</summary>
    public static string Key(string key) => IsKey(key) ? key : KeySign + key;

    /// <summary>The character by which text keys differ from names. Names must not contain it.</summary>
    public const char KeySign = '_';

    [GeneratedRegex(
        "^((City-S[0-9]+-R|CityHead|CityTail|SuperRegion|Hero|Era|UIRedeploy)[0-9]+|GarrisonCity|UICityNameMain)$"
    )]
    private static partial Regex KeyWithoutSign();

    static bool IsPlain(Rune sign) =>
        Rune.GetUnicodeCategory(sign) switch
        {
            UnicodeCategory.UppercaseLetter
            or UnicodeCategory.LowercaseLetter
            or UnicodeCategory.TitlecaseLetter
            or UnicodeCategory.OtherLetter
            or UnicodeCategory.ModifierLetter
            or UnicodeCategory.DecimalDigitNumber => IsDrawn(sign.Value) && sign.Value != Filler,
            // Refuse separate Latin accents: a letter with one looks the same as the letter that has it built in.
            UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark => sign.Value > LastAccent
                && IsDrawn(sign.Value),
            _ => (Signs + HalfSpace).Contains(sign.ToString()),
        };

    /// <summary>
    /// Returns whether the game's fonts have a character. A name in any other alphabet would be a row of empty boxes,
    /// and look like every other one. Also left out are variants of known letters (ancient, wide, bold, circled, parts
    /// of syllables, duplicates for old computers) and the separate accents of Japanese.
    /// </summary>
    static bool IsDrawn(int sign) =>
        sign
            is < 0x03E2
                or >= 0x03F0
                and < 0x0700
                or >= 0x0900
                and < 0x0980
                or >= 0x0E00
                and < 0x0E80
                or >= 0x10A0
                and < 0x1100
                or >= 0x1E00
                and < 0x1F00
                or >= 0x3000
                and < 0x3099
                or >= 0x309B
                and < 0x312A
                or >= 0x3130
                and < 0x3190
                or >= 0x3400
                and < 0x4DB6
                or >= 0x4E00
                and < 0x9FA6
                or >= 0xAC00
                and < 0xD7B0;

    static bool HasValidHalfSpaces(string name)
    {
        for (var i = 0; i < name.Length; i++)
            if (
                name[i] == HalfSpace[0]
                && (i == 0 || i == name.Length - 1 || !IsPersian(name[i - 1]) || !IsPersian(name[i + 1]))
            )
                return false;
        return true;
    }

    const char FirstArabic = '\u0620';
    const char LastPersian = '\u06D5';

    /// <summary>Returns whether a letter is one that Persian shares with Arabic, or has in addition.</summary>
    static bool IsPersian(char letter) => letter is >= FirstArabic and <= LastPersian && char.IsLetter(letter);
}
