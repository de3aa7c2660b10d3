namespace Engine;

/// <summary>What a line ends with, the best last.</summary>
enum LineEnd : byte { Any, Phrase, Sentence }

/// <summary>Where a line may end: after blanks and hyphens, and between ideographs unless a punctuation mark forbids it.</summary>
static class LineBreaks
{
    const string NeverFirst = "!%),.:;?]}\u00B0\u00B7\u2019\u201D\u2025\u2026\u203C\u2047\u2048\u2049"
        + "、。々〉》」』】〕〗〙〜〟〻ゝゞ゠・ーヽヾ！％），．：；？］｝～｠｡｣､･"
        + "ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ";
    const string NeverLast = "$([{\u00A3\u00A5\u2018\u201C〈《「『【〔〖〘〝＄（［｛｟｢￥";

    /// <summary>French sets a blank before most of these, many languages one before dashes, and none begins a line with them. "1 / 2" is one word.</summary>
    const string Spaced = "!?:;%/\u00BB\u203A\u2013\u2014";
    /// <summary>French sets a blank behind them.</summary>
    const string SpacedOpening = "/\u00AB\u2039";

    public static bool Allowed(string text, int at)
    {
        if (at <= 0 || at >= text.Length) return true;
        var (before, after) = (text[at - 1], text[at]);
        if (IsBlank(after)) return false;
        if (IsBlank(before)) return !BelongsBefore(text, at) && !BelongsBehind(text, at - 2) && !BeginsMeasure(text, at - 2);
        if (before is '-' or '\u2010' or '\u2013') return char.IsLetter(after);
        if (char.IsLowSurrogate(before) && at > 1) before = text[at - 2];
        return (IsIdeograph(before) || IsIdeograph(after)) && !NeverFirst.Contains(after) && !NeverLast.Contains(before);
    }

    /// <summary>A mark after a blank, unless it begins the next word as German quotes do.</summary>
    static bool BelongsBefore(string text, int at) => Spaced.Contains(text[at]) && (at + 1 == text.Length || !char.IsLetterOrDigit(text[at + 1]));
    static bool BelongsBehind(string text, int at) => at >= 0 && SpacedOpening.Contains(text[at]) && (at == 0 || !char.IsLetterOrDigit(text[at - 1]));

    /// <summary>As in "Hourglass (15 min)", whose unit stays with its number.</summary>
    static bool BeginsMeasure(string text, int last)
    {
        var at = last;
        while (at > 0 && char.IsDigit(text[at])) at--;
        return at >= 0 && at < last && text[at] == '(';
    }

    /// <summary>Also what takes a whole square like one: full-width letters, reserved places.</summary>
    public static bool IsIdeograph(char c) =>
        c is >= '\u2E80' and <= '\uA4CF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF01' and <= '\uFF60' or >= '\uD840' and <= '\uD88F' or Markup.Place;

    /// <summary>
    /// Japanese writes no blanks, and a line that ends inside a word is hard to read. A word mostly begins where other characters
    /// follow Hiragana, unless it is a verb made of two, or something polite before a noun.
    /// </summary>
    public static LineEnd Kind(string text, int at)
    {
        if (at <= 0 || at >= text.Length) return LineEnd.Any;
        var (before, after) = (text[at - 1], text[at]);
        if ("。！？　".Contains(before)) return LineEnd.Sentence;
        var phrase = IsHiragana(before) ? before == 'を' || (IsHiragana(after) ? IsPolite(text, at) : after != 'ー' && !GoesOn(text, at - 1))
            : "、」』）…".Contains(before) || "「『（".Contains(after);
        return phrase ? LineEnd.Phrase : LineEnd.Any;
    }

    /// <summary>As in お城 and ご命令, but not in なお暗い.</summary>
    static bool IsPolite(string text, int at) =>
        text[at] is 'お' or 'ご' && text[at - 1] != 'な' && at + 1 < text.Length && !IsHiragana(text[at + 1]);

    /// <summary>As in 受け取る and 買い足す, but not in 新しい土地.</summary>
    static bool GoesOn(string text, int last) =>
        "おごっえきぎけげしじせちねびべみめりれ".Contains(text[last]) || text[last] == 'い' && last > 0 && !IsHiragana(text[last - 1]);

    /// <summary>Behind which Chinese draws breath.</summary>
    public static bool IsPause(char c) => "，、。！？：；」』”）…".Contains(c);

    public static bool IsJapanese(string text) => text.AsSpan().IndexOfAnyInRange('ぁ', 'ゖ') >= 0;
    static bool IsHiragana(char c) => c is >= 'ぁ' and <= 'ゖ';

    static bool IsBlank(char c) => c is ' ' or '\t' or '\u3000' or '\u200B' || c != '\u00A0' && c != '\u202F' && char.IsWhiteSpace(c);
}
