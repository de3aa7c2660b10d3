using System.Globalization;

namespace Ordovan.Core;

/// <summary>
/// Parsers for values in hand-written texts. Unreadable texts give the default value and never throw.
/// </summary>
public static class Tolerant
{
    /// <summary>
    /// Called for each text that isn't a valid value. Loaders of files set it, so that the log names the file and row.
    /// </summary>
    [ThreadStatic]
    public static Action<string>? Unreadable;

    public static int Int(string? text, int fallback = 0) => ParseNumber(text, fallback, NumberStyles.AllowLeadingSign);

    public static short Short(string? text, short fallback = 0) =>
        ParseNumber(text, fallback, NumberStyles.AllowLeadingSign);

    public static byte Byte(string? text, byte fallback = 0) =>
        ParseNumber(text, fallback, NumberStyles.AllowLeadingSign);

    public static long Long(string? text, long fallback = 0) =>
        ParseNumber(text, fallback, NumberStyles.AllowLeadingSign);

    public static float Float(string? text, float fallback = 0) => ParseNumber(text, fallback, NumberStyles.Float);

    /// <summary>Parses "true" and "false" in upper or lower case, or a whole number, of which only 1 is true.</summary>
    public static bool Bool(string? text, bool fallback = false)
    {
        if (string.IsNullOrEmpty(text))
            return fallback;
        var trimmed = text.AsSpan().Trim();
        if (bool.TryParse(trimmed, out var value))
            return value;
        if (int.TryParse(trimmed, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
            return number == 1;
        Unreadable?.Invoke(text);
        return fallback;
    }

    /// <summary>Parses two numbers separated by a comma. Any other count gives the zero vector.</summary>
    public static Vector2 Vector2(string? text)
    {
        Span<float> parts = stackalloc float[2];
        return TryReadNumbers(text, parts) ? new(parts[0], parts[1]) : default;
    }

    /// <summary>Parses three numbers separated by commas. Any other count gives the zero vector.</summary>
    public static Vector3 Vector3(string? text)
    {
        Span<float> parts = stackalloc float[3];
        return TryReadNumbers(text, parts) ? new(parts[0], parts[1], parts[2]) : default;
    }

    /// <summary>
    /// Parses three or four numbers from 0 to 1 separated by commas, or pairs of hexadecimal digits. Returns white for
    /// unreadable texts.
    /// </summary>
    public static Color Color(string? text)
    {
        var white = new Color(1, 1, 1, 1);
        if (string.IsNullOrEmpty(text))
            return white;
        Span<float> parts = [1, 1, 1, 1];
        var fromNumbers = text.Contains(',');
        var readable = fromNumbers ? TryReadColorNumbers(text, parts) : TryReadColorDigits(text, parts);
        if (readable)
            return new(parts[0], parts[1], parts[2], parts[3]);
        Unreadable?.Invoke(text);
        return white;
    }

    static bool TryReadColorNumbers(string text, Span<float> parts)
    {
        var count = 0;
        foreach (var range in text.AsSpan().Split(','))
        {
            if (count == parts.Length)
                break;
            if (!float.TryParse(text.AsSpan(range), NumberStyles.Float, CultureInfo.InvariantCulture, out parts[count]))
                return false;
            count++;
        }
        return count >= 3;
    }

    static bool TryReadColorDigits(string text, Span<float> parts)
    {
        if (text.Length % 2 != 0)
            return false;
        for (var i = 0; i < text.Length; i += 2)
        {
            if (!byte.TryParse(text.AsSpan(i, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value))
                return false;
            if (i / 2 < parts.Length)
                parts[i / 2] = value / 255f;
        }
        return true;
    }

    static bool TryReadNumbers(string? text, Span<float> numbers)
    {
        if (string.IsNullOrEmpty(text))
            return false;
        var count = 0;
        foreach (var range in text.AsSpan().Split(','))
        {
            var part = text.AsSpan(range);
            if (part.IsEmpty)
                continue;
            if (count == numbers.Length)
            {
                count++;
                break;
            }
            if (!float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[count]))
                Unreadable?.Invoke(text);
            count++;
        }
        if (count == numbers.Length)
            return true;
        Unreadable?.Invoke(text);
        return false;
    }

    static T ParseNumber<T>(string? text, T fallback, NumberStyles style)
        where T : INumberBase<T>
    {
        if (string.IsNullOrEmpty(text))
            return fallback;
        if (T.TryParse(text.AsSpan().Trim(), style, CultureInfo.InvariantCulture, out var value))
            return value;
        Unreadable?.Invoke(text);
        return fallback;
    }

    // ---------- not in use

    public static uint UInt(string? text, uint fallback = 0) =>
        ParseNumber(text, fallback, NumberStyles.AllowLeadingSign);

    public static ulong ULong(string? text, ulong fallback = 0) =>
        ParseNumber(text, fallback, NumberStyles.AllowLeadingSign);

    public static double Double(string? text, double fallback = 0) => ParseNumber(text, fallback, NumberStyles.Float);
}
