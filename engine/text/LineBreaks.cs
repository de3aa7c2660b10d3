namespace Engine;

/// <summary>Where a line may end: after blanks and hyphens, and between ideographs unless a punctuation mark forbids it.</summary>
static class LineBreaks
{
    const string NeverFirst = "!%),.:;?]}\u00B0\u00B7\u2019\u201D\u2026"
        + "\u3001\u3002\u3005\u3009\u300B\u300D\u300F\u3011\u3015\u3017\u30FC\uFF01\uFF05\uFF09\uFF0C\uFF0E\uFF1A\uFF1B\uFF1F\uFF3D\uFF5D\uFF5E";
    const string NeverLast = "$([{\u00A3\u00A5\u2018\u201C\u3008\u300A\u300C\u300E\u3010\u3014\u3016\uFF04\uFF08\uFF3B\uFF5B\uFFE5";

    public static bool Allowed(string text, int at)
    {
        if (at <= 0 || at >= text.Length) return true;
        var (before, after) = (text[at - 1], text[at]);
        if (IsBlank(after)) return false;
        if (IsBlank(before)) return true;
        if (before is '-' or '\u2010' or '\u2013') return char.IsLetter(after);
        return (IsIdeograph(before) || IsIdeograph(after)) && !NeverFirst.Contains(after) && !NeverLast.Contains(before);
    }

    /// <summary>Also what takes a whole square like one: full-width letters, reserved places.</summary>
    public static bool IsIdeograph(char c) =>
        c is >= '\u2E80' and <= '\uA4CF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF01' and <= '\uFF60' or >= '\uD840' and <= '\uD88F' or Markup.Place;

    static bool IsBlank(char c) => c is ' ' or '\t' or '\u3000' or '\u200B' || c != '\u00A0' && c != '\u202F' && char.IsWhiteSpace(c);
}
