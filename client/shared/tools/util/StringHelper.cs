using System.Globalization;
using System.Text;

namespace Ordovan.GameLogic.Tools;

/// <summary>
/// Joins, splits and parses texts. Most methods use a default for numbers that can't be parsed. All methods that join
/// texts share one buffer, so use this class on the main thread only.
/// </summary>
public sealed partial class StringHelper
{
    readonly StringBuilder mstrbuilder = new(1024);

    // ---------- joining and formatting

    /// <summary>Joins values to a text. Null adds nothing, and a float gets at most seven digits.</summary>
    public string StringBuilder(params ReadOnlySpan<object?> values)
    {
        mstrbuilder.Clear();
        foreach (var value in values)
            mstrbuilder.Append(
                value switch
                {
                    float number => number.ToString("G7", CultureInfo.InvariantCulture),
                    IFormattable other => other.ToString(null, CultureInfo.InvariantCulture),
                    _ => value?.ToString(),
                }
            );
        return mstrbuilder.ToString();
    }

    /// <summary>
    /// Replaces several texts one after the other, including the results of earlier replacements. If the lists have
    /// different lengths, nothing is replaced.
    /// </summary>
    public string? Replace(string? content, string?[]? searched, string?[]? replacements)
    {
        if (string.IsNullOrEmpty(content) || searched is null || searched.Length != replacements?.Length)
            return content;
        mstrbuilder.Clear().Append(content);
        for (var i = 0; i < searched.Length; i++)
            if (!string.IsNullOrEmpty(searched[i]) && replacements[i] is not null)
                mstrbuilder.Replace(searched[i]!, replacements[i]);
        return mstrbuilder.ToString();
    }

    // ---------- numbers

    /// <summary>
    /// Parses three numbers. Throws if one of them isn't a number. A wrong count of numbers gives zeros.
    /// </summary>
    public Vector3 ParseVector3(string? text) =>
        SplitAtCommas(text) is [var x, var y, var z] ? new(ToFloat(x), ToFloat(y), ToFloat(z)) : default;

    /// <summary>Parses three numbers, separated by commas. Returns false and zeros for any other text.</summary>
    public bool TryParseVector3(string? text, out Vector3 vector)
    {
        vector = default;
        if (SplitAtCommas(text) is not [var first, var second, var third])
            return false;
        if (!TryReadNumber(first, out var x) || !TryReadNumber(second, out var y) || !TryReadNumber(third, out var z))
            return false;
        vector = new(x, y, z);
        return true;
    }

    // ---------- cutting

    public string[] Split(string? text, char separator, StringSplitOptions options = StringSplitOptions.None) =>
        text?.Split(separator, options) ?? [];

    /// <summary>
    /// Converts a text such as "1:5;2:7" to a dictionary. If a key occurs twice, the first value is used.
    /// </summary>
    public Dictionary<int, int> SplitDict(string? text, char entries, char pair) =>
        ToDictionary(text, entries, pair, static key => Tolerant.Int(key), static value => Tolerant.Int(value));

    /// <summary>
    /// Converts a text such as "1:a;2:b" to a dictionary. If a key occurs twice, the first value is used.
    /// </summary>
    public Dictionary<int, string> SplitDictToIntStr(string? text, char entries, char pair) =>
        ToDictionary(text, entries, pair, static key => Tolerant.Int(key), static value => value);

    // ---------- values in several languages, such as "cn=...=1#en=...=0"

    const int TextField = 1;
    const int RecommendedField = 2;

    /// <summary>
    /// Returns the text in the given language, or else in the default language of the build, or else the whole value.
    /// </summary>
    public string ResolveMoreLanguage(Language.LanguageType type, string? value) =>
        FieldOf(type, value, TextField) ?? value ?? "";

    /// <summary>
    /// Returns whether a server is recommended to players of this language: "1" if so, otherwise usually "0".
    /// </summary>
    public string ResolveMoreRecomend(Language.LanguageType type, string? value) =>
        FieldOf(type, value, RecommendedField) ?? "0";

    static string? FieldOf(Language.LanguageType type, string? value, int field)
    {
        var language = Language.GetShortLanguage(type);
        var fallback = LaunchInfo.bInternet ? "en" : "cn";
        string? fallbackField = null;
        foreach (var entry in SplitEntries(value))
        {
            if (entry.Length <= field)
                continue;
            if (entry[0] == language)
                return entry[field];
            if (entry[0] == fallback)
                fallbackField = entry[field];
        }
        return fallbackField;
    }

    static IEnumerable<string[]> SplitEntries(string? value) =>
        (value ?? "")
            .Split('#', StringSplitOptions.RemoveEmptyEntries)
            .Select(static entry => entry.Split('=', count: 3, StringSplitOptions.RemoveEmptyEntries));

    static Dictionary<TKey, TValue> ToDictionary<TKey, TValue>(
        string? text,
        char entries,
        char pair,
        Func<string, TKey> readKey,
        Func<string, TValue> readValue
    )
        where TKey : notnull
    {
        var map = new Dictionary<TKey, TValue>();
        foreach (var entry in (text ?? "").Split(entries, StringSplitOptions.RemoveEmptyEntries))
            if (entry.Split(pair, StringSplitOptions.RemoveEmptyEntries) is [var first, var second, ..])
                map.TryAdd(readKey(first), readValue(second));
        return map;
    }

    static string[] SplitAtCommas(string? text) => text?.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? [];

    /// <summary>Parses a number. Throws an exception if the text isn't one.</summary>
    static float ToFloat(string part) => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture);

    static bool TryReadNumber(string part, out float number) =>
        float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
