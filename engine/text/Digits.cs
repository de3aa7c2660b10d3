using System.Buffers;

namespace Engine;

/// <summary>
/// The conversion of digits to Persian ones, if the game is in Persian. Only the drawn text has them. Texts in memory,
/// and what players type, keep the digits that programs can read. Words with Latin letters, such as "Bill0" or "v1.2",
/// are not changed.
/// </summary>
static class Digits
{
    const int PersianOffset = '\u06F0' - '0';
    static readonly SearchValues<char> wordEnds = SearchValues.Create(" \n\t\u00A0");

    public static string Localize(string text) =>
        Fonts.Language != "fa" || !text.AsSpan().ContainsAnyInRange('0', '9')
            ? text
            : string.Create(text.Length, text, static (drawn, text) =>
            {
                text.CopyTo(drawn);
                while (drawn.Length > 0)
                {
                    var end = drawn.IndexOfAny(wordEnds);
                    var word = end < 0 ? drawn : drawn[..end];
                    if (!HasLatin(word))
                        ToPersian(word);
                    drawn = drawn[(end < 0 ? word.Length : end + 1)..];
                }
            });

    /// <summary>
    /// Converts typed Persian and Arabic digits to plain ones, so that a name or password is the same from any
    /// keyboard.
    /// </summary>
    public static char ToAscii(char digit) =>
        digit is >= '\u06F0' and <= '\u06F9' or >= '\u0660' and <= '\u0669'
            ? (char)('0' + (int)char.GetNumericValue(digit))
            : digit;

    static bool HasLatin(ReadOnlySpan<char> word)
    {
        for (var i = 0; i < word.Length; i++)
            if (char.IsAsciiLetter(word[i]) && !IsAmountSuffix(word, i))
                return true;
        return false;
    }

    /// <summary>
    /// Returns whether this letter shortens an amount, as in "5K". It belongs to the number in every script.
    /// </summary>
    public static bool IsAmountSuffix(ReadOnlySpan<char> text, int index) =>
        text[index] is 'K' or 'M' or 'B'
        && index > 0
        && char.IsDigit(text[index - 1])
        && (index + 1 == text.Length || !char.IsLetterOrDigit(text[index + 1]));

    static void ToPersian(Span<char> word)
    {
        for (var i = 0; i < word.Length; i++)
        {
            var isAfterDigit = i > 0 && char.IsDigit(word[i - 1]);
            if (char.IsAsciiDigit(word[i]))
                word[i] = (char)(word[i] + PersianOffset);
            else if (word[i] == '.' && isAfterDigit && i + 1 < word.Length && char.IsAsciiDigit(word[i + 1]))
                word[i] = '\u066B';
            else if (word[i] == '%' && isAfterDigit)
                word[i] = '\u066A';
        }
    }
}
