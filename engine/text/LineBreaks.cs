namespace Engine;

/// <summary>The quality of a place for a line break, the best last.</summary>
enum LineEnd : byte
{
    /// <summary>Any place where a line can end.</summary>
    Any,

    /// <summary>The end of a Japanese phrase.</summary>
    Phrase,

    /// <summary>The end of a Chinese or Japanese sentence.</summary>
    Sentence,
}

/// <summary>
/// The places where a line can end: after spaces and hyphens, and before and after ideographs unless a punctuation mark
/// forbids it.
/// </summary>
static class LineBreaks
{
    const string NeverFirst =
        "!%),.:;?]}\u00B0\u00B7\u2019\u201D\u2025\u2026\u203C\u2047\u2048\u2049"
        + "、。々〉》」』】〕〗〙〜〟〻ゝゞ゠・ーヽヾ！％），．：；？］｝～｠｡｣､･"
        + "ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ";
    const string NeverLast = "$([{\u00A3\u00A5\u2018\u201C〈《「『【〔〖〘〝＄（［｛｟｢￥";

    /// <summary>
    /// Marks that don't begin a line, even after a space, unless a letter or digit follows them. French has a space
    /// before most of them, and many languages have one before dashes. This also keeps "1 / 2" together.
    /// </summary>
    const string Spaced = "!?:;%/\u00BB\u203A\u2013\u2014";

    /// <summary>
    /// Marks that don't end a line, even before a space, unless they follow a letter or digit. French has a space after
    /// them.
    /// </summary>
    const string SpacedOpening = "/\u00AB\u2039";

    public static bool CanBreakAt(string text, int index)
    {
        if (index <= 0 || index >= text.Length)
            return true;
        var before = text[index - 1];
        var after = text[index];
        if (IsBlank(after))
            return false;
        if (IsBlank(before))
            return !BelongsBefore(text, index)
                && !BelongsBehind(text, index - 2)
                && !EndsWithBracketedNumber(text, index - 2);
        if (before is '-' or '\u2010' or '\u2013')
            return char.IsLetter(after);
        if (char.IsLowSurrogate(before) && index > 1)
            before = text[index - 2];
        return (IsIdeograph(before) || IsIdeograph(after))
            && !NeverFirst.Contains(after)
            && !NeverLast.Contains(before);
    }

    /// <summary>
    /// Returns whether a mark after a space belongs to the word before it. If a letter follows, it begins the next
    /// word, as German quotes do.
    /// </summary>
    static bool BelongsBefore(string text, int index) =>
        Spaced.Contains(text[index]) && (index + 1 == text.Length || !char.IsLetterOrDigit(text[index + 1]));

    /// <summary>Returns whether a mark before a space belongs to the word after it, as French quotes do.</summary>
    static bool BelongsBehind(string text, int index) =>
        index >= 0 && SpacedOpening.Contains(text[index]) && (index == 0 || !char.IsLetterOrDigit(text[index - 1]));

    /// <summary>
    /// Returns whether the text up to here ends with a number after a bracket, as in "Hourglass (15 min)". Its unit
    /// must stay on the same line.
    /// </summary>
    static bool EndsWithBracketedNumber(string text, int last)
    {
        var index = last;
        while (index > 0 && char.IsDigit(text[index]))
            index--;
        return index >= 0 && index < last && text[index] == '(';
    }

    /// <summary>
    /// Returns whether a character fills a whole square: ideographs, full-width letters, and placeholders for pictures.
    /// </summary>
    public static bool IsIdeograph(char c) =>
        c
            is >= '\u2E80'
                and <= '\uA4CF'
                or >= '\uF900'
                and <= '\uFAFF'
                or >= '\uFF01'
                and <= '\uFF60'
                or >= '\uD840'
                and <= '\uD88F'
                or Markup.Placeholder;

    /// <summary>
    /// Returns the quality of a line break in Japanese. It has no spaces, and a line that ends inside a word is hard to
    /// read. A word usually begins where other characters follow Hiragana, except in verbs made of two and after polite
    /// prefixes.
    /// </summary>
    public static LineEnd QualityAt(string text, int index)
    {
        if (index <= 0 || index >= text.Length)
            return LineEnd.Any;
        var before = text[index - 1];
        if ("。！？　".Contains(before))
            return LineEnd.Sentence;
        return BeginsPhrase(text, index) ? LineEnd.Phrase : LineEnd.Any;
    }

    /// <summary>Returns whether a Japanese phrase begins at this character, see <see cref="QualityAt"/>.</summary>
    static bool BeginsPhrase(string text, int index)
    {
        var before = text[index - 1];
        var after = text[index];
        if (!IsHiragana(before))
            return "、」』）…".Contains(before) || "「『（".Contains(after);
        if (before == 'を')
            return true;
        if (IsHiragana(after))
            return IsPolitePrefix(text, index);
        return after != 'ー' && !ContinuesWord(text, index - 1);
    }

    /// <summary>Returns whether a polite prefix begins here, as in お城 and ご命令, but not in なお暗い.</summary>
    static bool IsPolitePrefix(string text, int index) =>
        text[index] is 'お' or 'ご'
        && text[index - 1] != 'な'
        && index + 1 < text.Length
        && !IsHiragana(text[index + 1]);

    /// <summary>
    /// Returns whether the word continues after this character, as in 受け取る and 買い足す, but not in 新しい土地.
    /// </summary>
    static bool ContinuesWord(string text, int last) =>
        "おごっえきぎけげしじせちねびべみめりれ".Contains(text[last])
        || text[last] == 'い' && last > 0 && !IsHiragana(text[last - 1]);

    /// <summary>Returns whether Chinese has a pause after this character.</summary>
    public static bool IsPause(char c) => "，、。！？：；」』”）…".Contains(c);

    public static bool IsJapanese(string text) => text.AsSpan().IndexOfAnyInRange('ぁ', 'ゖ') >= 0;

    static bool IsHiragana(char c) => c is >= 'ぁ' and <= 'ゖ';

    static bool IsBlank(char c) =>
        c is ' ' or '\t' or '\u3000' or '\u200B' || c != '\u00A0' && c != '\u202F' && char.IsWhiteSpace(c);
}
