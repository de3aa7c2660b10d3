using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Common;

/// <summary>
/// What players may call themselves and their cities. Field, button and server all ask here, so that none refuses what another
/// lets stand. Lengths are in letters; an ideograph is as wide as two.
/// </summary>
public static partial class PlayerNames
{
    public const int LongestCity = 10, LongestAlliance = 10, LongestShortName = 4, LongestOffice = 16, LongestEstate = 16,
        LongestFormation = 24;
    /// <summary>How long a building of an alliance may be called, in ideographs.</summary>
    public const string FortSetting = "CreateAllianceBuildNameMax";
    public static int LongestFort(int limit) => 2 * limit;

    /// <summary>Beside letters and digits. Names travel inside texts that are cut at other signs.</summary>
    const string Signs = " -'’.·";
    /// <summary>Counts as a letter, but nobody sees it.</summary>
    const int Filler = 0x3164;
    /// <summary>Persian begins a part of a word with it, without a gap: nobody sees it elsewhere.</summary>
    public const string HalfSpace = "\u200C";
    const int LastAccent = 0x0590;

    /// <summary>A name as long as the table's limit is too long already.</summary>
    public static int LongestRole(int limit) => limit - 1;

    public static int Width(string? text) => text?.Sum(static letter => letter is >= '\u4E00' and <= '\u9FA5' ? 2 : 1) ?? 0;

    /// <summary>The beginning that is short enough. An emoji or a letter with its accents goes as a whole.</summary>
    public static string Cut(string text, int longest)
    {
        var (end, width) = (0, 0);
        while (end < text.Length)
        {
            var next = end + StringInfo.GetNextTextElementLength(text, end);
            if ((width += Width(text[end..next])) > longest) break;
            end = next;
        }
        return text[..end];
    }

    public static bool Fits(string name, int longest) => Width(name) <= longest && IsPlain(name);

    /// <summary>Nothing but what everybody can read and type, and nothing that the game calls something else.</summary>
    public static bool IsPlain(string name) =>
        name.Any(char.IsLetterOrDigit) && name == name.Trim() && !name.Contains("  ") && name.EnumerateRunes().All(IsPlain) && HalfSpacesPart(name)
            && !Tower().IsMatch(name) && !IsKey(name);

    /// <summary>More accents than any language piles up: they would lie upon each other, or over the line above.</summary>
    [GeneratedRegex(@"(\p{M})\1|\p{M}{4}")]
    private static partial Regex Tower();

    /// <summary>
    /// Names that players gave stand in the same fields as names that each reads in his own language, which are text keys. Only what
    /// no player may write is taken for a key: nearly all of them have a sign for it, and nobody may be called like the others.
    /// </summary>
    public static bool IsKey(string name) => name.AsSpan().IndexOfAny(KeySign, '#') >= 0 || KeyWithoutSign().IsMatch(name);

    /// <summary>For a key that could be a player's name too, as "Stone".</summary>
    public static string Key(string key) => IsKey(key) ? key : KeySign + key;
    public const char KeySign = '_';

    [GeneratedRegex("^((City-S[0-9]+-R|CityHead|CityTail|SuperRegion|Hero|Era|UIRedeploy)[0-9]+|GarrisonCity|UICityNameMain)$")]
    private static partial Regex KeyWithoutSign();

    static bool IsPlain(Rune sign) => Rune.GetUnicodeCategory(sign) switch
    {
        UnicodeCategory.UppercaseLetter or UnicodeCategory.LowercaseLetter or UnicodeCategory.TitlecaseLetter or UnicodeCategory.OtherLetter
            or UnicodeCategory.ModifierLetter or UnicodeCategory.DecimalDigitNumber => IsDrawn(sign.Value) && sign.Value != Filler,
        // An accent of its own makes a letter look like the one that has it built in.
        UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark => sign.Value > LastAccent && IsDrawn(sign.Value),
        _ => (Signs + HalfSpace).Contains(sign.ToString()),
    };

    /// <summary>
    /// Alphabets that the game's fonts have. A name in any other is a row of empty boxes, and looks like each other one. Behind them stand only other
    /// shapes of known letters: ancient, wide, bold, in circles, parts of syllables, or as old computers had them twice. So do the accents of Japanese.
    /// </summary>
    static bool IsDrawn(int sign) => sign is < 0x03E2 or >= 0x03F0 and < 0x0700 or >= 0x0900 and < 0x0980 or >= 0x0E00 and < 0x0E80
        or >= 0x10A0 and < 0x1100 or >= 0x1E00 and < 0x1F00 or >= 0x3000 and < 0x3099 or >= 0x309B and < 0x312A or >= 0x3130 and < 0x3190
        or >= 0x3400 and < 0x4DB6 or >= 0x4E00 and < 0x9FA6 or >= 0xAC00 and < 0xD7B0;

    static bool HalfSpacesPart(string name)
    {
        for (var i = 0; i < name.Length; i++)
            if (name[i] == HalfSpace[0] && (i == 0 || i == name.Length - 1 || !IsPersian(name[i - 1]) || !IsPersian(name[i + 1]))) return false;
        return true;
    }

    const char FirstArabic = '\u0620', LastPersian = '\u06D5';
    /// <summary>A letter of those that Persian shares with Arabic, or has beside them.</summary>
    static bool IsPersian(char letter) => letter is >= FirstArabic and <= LastPersian && char.IsLetter(letter);
}
