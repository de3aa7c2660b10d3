using System.Globalization;

namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet. To parse numbers, use Tolerant instead.
public sealed partial class StringHelper
{
    /// <summary>Returns a part of the text. It is shorter if the text ends before.</summary>
    public string Copy(string? text, int start, int length) =>
        length < 1 || string.IsNullOrEmpty(text) || start >= text.Length
            ? ""
            : text.Substring(start, Math.Min(text.Length - start, length));

    public string ForceBR(string? text) => text?.Replace("[n]", "\n") ?? "";

    /// <param name="color">The colour as hexadecimal digits without "#".</param>
    public string SetColor(string? content, string color) => $"<color=#{color}>{content}</color>";

    public string To0xFormat(int value) => "0x" + value.ToString("X8", CultureInfo.InvariantCulture);

    public string GetIntString(int value, string format) => MathHelper.GetIntString(value, format);

    public string GetIntTime(int value, string format) => MathHelper.GetIntTime(value, format);

    public int IntParse(string? text, int fallback = 0) => Tolerant.Int(text, fallback);

    public bool BoolParse(string? text, bool fallback = false) => Tolerant.Bool(text, fallback);

    public uint UintParse(string? text, uint fallback = 0) => Tolerant.UInt(text, fallback);

    public short ShortParse(string? text, short fallback = 0) => Tolerant.Short(text, fallback);

    public long LongParse(string? text, long fallback = 0) => Tolerant.Long(text, fallback);

    public ulong ULongParse(string? text, ulong fallback = 0) => Tolerant.ULong(text, fallback);

    public float FloatParse(string? text, float fallback = 0) => Tolerant.Float(text, fallback);

    public double DoubleParse(string? text, double fallback = 0) => Tolerant.Double(text, fallback);

    public Color ColorParse(string? text) => Tolerant.Color(text);

    public Vector2 Vector2Parse(string? text) => Tolerant.Vector2(text);

    public Vector3 Vector3Parse(string? text) => Tolerant.Vector3(text);

    /// <summary>
    /// Parses two numbers. Throws if one of them isn't a number. A wrong count of numbers gives zeros.
    /// </summary>
    public Vector2 ParseVector2(string? text) =>
        SplitAtCommas(text) is [var x, var y] ? new(ToFloat(x), ToFloat(y)) : default;

    public Vector4 ParseVector4(string? text) =>
        SplitAtCommas(text) is [var x, var y, var z, var w]
            ? new(ToFloat(x), ToFloat(y), ToFloat(z), ToFloat(w))
            : default;

    public string[] Split(string? text, char[] separators) => string.IsNullOrEmpty(text) ? [] : text.Split(separators);

    /// <summary>
    /// Splits a text and returns at most this many parts, from the given index on. Returns null if the index is beyond
    /// the end.
    /// </summary>
    public string[]? Split(string? text, char[] separators, int start, int count)
    {
        var parts = Split(text, separators);
        return start > parts.Length ? null : parts.AsSpan(start, Math.Min(count, parts.Length - start)).ToArray();
    }

    public Dictionary<string, float> SplitDictToStringFloat(string? text, char entries, char pair) =>
        ToDictionary(text, entries, pair, static key => key, static value => Tolerant.Float(value));

    public Dictionary<string, string> SplitDictToString(string? text, char entries, char pair) =>
        ToDictionary(text, entries, pair, static key => key, static value => value);

    /// <summary>Parses one cell of a configuration column. Returns null for an empty text.</summary>
    public T? GetItemInfo<T>(string? text)
        where T : CustomItemInfo, new()
    {
        if (string.IsNullOrEmpty(text))
            return null;
        var cell = new T();
        cell.SetValue(text);
        return cell;
    }

    public bool ResolveMoreLanguage(Language.LanguageType type, ref string value) =>
        TrySet(ResolveMoreLanguage(type, value), ref value);

    public bool ResolveMoreRecomend(Language.LanguageType type, ref string value) =>
        value.Length > 0 && TrySet(ResolveMoreRecomend(type, value), ref value);

    static bool TrySet(string answer, ref string value)
    {
        if (answer.Length == 0)
            return false;
        value = answer;
        return true;
    }

    /// <summary>Splits a text into numbers. An empty part becomes 0.</summary>
    public List<int> SplitInt(string? text, char separator) =>
        string.IsNullOrEmpty(text) ? [] : [.. text.Split(separator).Select(part => Tolerant.Int(part))];

    /// <summary>
    /// Returns the last server type in a value such as "...#ServerType=2#...", or "0" if there is none.
    /// </summary>
    public string ResolveServerType(string? value) =>
        SplitEntries(value).LastOrDefault(static entry => entry is ["ServerType", _, ..])?[1] ?? "0";
}
