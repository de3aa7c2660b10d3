using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Common;

/// <summary>
/// The texts that players send each other. The server only lets messages through that pass the checks here, and clients
/// check them again. Besides plain text there are a few special messages, such as shared places. Except for dice, they
/// contain a character that nobody can type, and the reader's client builds their text anew from its parts, so that
/// players can't imitate texts of the game.
/// </summary>
public static partial class ChatText
{
    /// <summary>The character that marks special messages, because nobody can type it.</summary>
    public const char Mark = '\u0003';

    // The beginnings of messages that share a battle, a place or a hero. See SharedReport, SharedPlace and SharedHero.
    // If the place is a bookmark, plain text follows instead, because the player has chosen its name.
    public const string BattleHead = "\u0003BattleHead_";
    public const string SharePosition = "\u0003SharePosition_";
    public const string ShareHero = "\u0003ShareHero_";

    /// <summary>The maximum length of a message in a chat room. The text fields of the chat allow less.</summary>
    public const int LongestRoomMessage = 500;

    /// <summary>
    /// The maximum length of a private message, or of a mail from a player. The text fields for them allow less.
    /// </summary>
    public const int LongestPrivateMessage = 1000;

    /// <summary>The length of the code of a small emoji, such as [bq05].</summary>
    public const int LengthOfEmoji = 6;

    /// <summary>The maximum length of a motto, as <see cref="PlayerNames.Width"/> counts it.</summary>
    public const int LongestMotto = 140;

    /// <summary>The maximum length of an alliance's notice, as <see cref="PlayerNames.Width"/> counts it.</summary>
    public const int LongestNotice = 300;

    /// <summary>The maximum length of a friend request, as <see cref="PlayerNames.Width"/> counts it.</summary>
    public const int LongestGreeting = 60;

    /// <summary>The maximum length of a report about a player.</summary>
    public const int LongestReport = 500;

    /// <summary>
    /// The largest number of accents on one letter. Languages use a few, and more would cover the lines above.
    /// </summary>
    const int MaxAccents = 4;

    /// <summary>How many line breaks <see cref="Paragraphs"/> keeps.</summary>
    const int MaxLineBreaks = 12;

    /// <summary>
    /// The characters that are removed because they are invisible although they count as letters or symbols, or because
    /// they have a special meaning in the game's texts.
    /// </summary>
    const string Unwanted = "\u115F\u1160\u2800\u3164\uFFA0\uFFFC\u252B\u2522";

    const int NonJoiner = 0x200C;
    const int Joiner = 0x200D;
    const int FirstArabic = 0x0600;
    const int LastArabic = 0x0605;

    /// <summary>Returns the length of a text in which each emoji counts as one letter.</summary>
    public static int Length(string text) => text.Length - (LengthOfEmoji - 1) * EmojiCode().Count(text);

    /// <summary>
    /// Returns the text in one line that everybody can read, without characters that change the direction of the text
    /// beside them, are invisible, or only take up room.
    /// </summary>
    public static string Plain(string written)
    {
        var plain = new StringBuilder(written.Length);
        var accents = 0;
        foreach (var sign in written.EnumerateRunes())
        {
            var kind = Rune.GetUnicodeCategory(sign);
            accents = kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? accents + 1 : 0;
            if (accents > MaxAccents || Unwanted.Contains(sign.ToString()))
                continue;
            if (Rune.IsWhiteSpace(sign))
            {
                if (plain.Length > 0 && plain[^1] != ' ')
                    plain.Append(' ');
            }
            else if (
                kind is not (UnicodeCategory.Control or UnicodeCategory.PrivateUse or UnicodeCategory.Format)
                || IsNeeded(sign.Value)
            )
                plain.Append(sign);
        }
        return plain.ToString().TrimEnd();

        static bool IsNeeded(int sign) => sign is NonJoiner or Joiner or >= FirstArabic and <= LastArabic;
    }

    /// <summary>
    /// Returns a longer text without characters that are invisible or change the direction of the text. Keeps a few
    /// line breaks, and single blank lines between paragraphs.
    /// </summary>
    public static string Paragraphs(string written)
    {
        var text = new StringBuilder(written.Length);
        var lines = 0;
        var isAfterBlank = false;
        foreach (var line in written.ReplaceLineEndings("\n").Split('\n').Select(Plain))
        {
            if (line.Length == 0)
            {
                isAfterBlank = true;
                continue;
            }
            if (lines > MaxLineBreaks)
                text.Append(' ');
            else if (lines > 0)
                text.Append(isAfterBlank ? "\n\n" : "\n");
            text.Append(line);
            lines++;
            isAfterBlank = false;
        }
        return text.ToString();
    }

    // ---------- small emojis

    /// <summary>Returns the name of a small emoji's picture, such as bq05.</summary>
    public static string NameEmoji(int number) => $"bq{number:D2}";

    /// <summary>Returns the code that stands for a small emoji in a text, such as [bq05].</summary>
    public static string WriteEmoji(string name) => $"[{name}]";

    /// <summary>Finds the codes of small emojis. The first group is the number.</summary>
    [GeneratedRegex(@"\[bq([0-9]{2})\]")]
    public static partial Regex EmojiCode();

    // ---------- dice

    /// <summary>Returns a message with a random number. The server ignores the number that a client sends.</summary>
    public static string RollDice() =>
        string.Create(CultureInfo.InvariantCulture, $"[roll]{1 + Random.Shared.NextDouble() * 99:F2}");

    [GeneratedRegex(@"^\[roll\][0-9.,]*$", RegexOptions.IgnoreCase)]
    public static partial Regex DiceRoll();

    // ---------- big emojis

    /// <summary>Returns the message for a big emoji.</summary>
    /// <param name="sheet">The atlas with its pictures.</param>
    /// <param name="name">The beginning of its pictures' names, such as "BigEj7-".</param>
    public static string WriteBigEmoji(string sheet, string name) =>
        $"BigEmojiHead_AtalsName:{sheet}{Mark}<quad name={name}{EndOfBigEmoji}";

    /// <summary>
    /// The fixed end of each message with a big emoji. The reader's client chooses the size of the picture itself.
    /// </summary>
    const string EndOfBigEmoji = " size=100 width=1 />";

    /// <summary>
    /// Returns the values from <see cref="WriteBigEmoji"/>, or null if the message is something else.
    /// </summary>
    public static (string Sheet, string Name)? BigEmoji(string message) =>
        BigEmojiMessage().Match(message) is { Success: true } found
            ? (found.Groups[1].Value, found.Groups[2].Value)
            : null;

    [GeneratedRegex(
        "^BigEmojiHead_AtalsName:(EmojiBigAtlas[12])\u0003<quad name=(BigEj[0-9]{1,2}-)" + EndOfBigEmoji + "$"
    )]
    private static partial Regex BigEmojiMessage();
}
