using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Ordovan.Lanuch.Utils;

// Members that nothing calls yet. To parse numbers, use Tolerant instead.
public static partial class LaunchUtils
{
    public static void WriteFile(string path, string text) => WriteFile(path, new UTF8Encoding(false).GetBytes(text));

    public static void WriteFile(string path, byte[] bytes) => File.WriteAllBytes(path, bytes);

    public static byte[] GetMd5Bytes(byte[] bytes) => MD5.HashData(bytes);

    public static string GetMd5(Stream stream)
    {
        try
        {
            return Convert.ToHexString(MD5.HashData(stream));
        }
        catch (Exception fault) when (fault is IOException or ObjectDisposedException or NotSupportedException)
        {
            return "";
        }
    }

    public static string GetMd5(string path)
    {
        using var file = File.OpenRead(path);
        return GetMd5(file);
    }

    public static string GetMd5Exists(string path) => File.Exists(path) ? GetMd5(path) : "";

    public static string StringBuilder(params ReadOnlySpan<object?> values)
    {
        var text = new StringBuilder();
        foreach (var value in values)
            text.Append(
                value is IFormattable number ? number.ToString(null, CultureInfo.InvariantCulture) : value?.ToString()
            );
        return text.ToString();
    }

    public static string[] Split(string text, char separator) => text.Split(separator);

    public static string[]? Split(string? text, char[] separators) =>
        string.IsNullOrEmpty(text) ? null : text.Split(separators);

    public static string[] SplitRemoveEmpty(string text, char separator) =>
        text.Split(separator, StringSplitOptions.RemoveEmptyEntries);

    public static int IntParse(string? text, int fallback = 0) => Tolerant.Int(text, fallback);

    public static float FloatParse(string? text, float fallback = 0) => Tolerant.Float(text, fallback);

    /// <summary>Parses "true" and "false", or a number, of which only 1 is true.</summary>
    public static bool BoolParse(string? text, bool fallback = false) => Tolerant.Bool(text, fallback);

    /// <summary>Parses two numbers separated by a comma. An empty part counts as 0.</summary>
    public static Vector2 Vector2Parse(string? text) =>
        text?.Split(',') is [var x, var y] ? new(Tolerant.Float(x), Tolerant.Float(y)) : Vector2.Zero;

    /// <summary>Parses "x,y,width,height". Texts without four parts give an empty rectangle.</summary>
    public static Rect RectParse(string? text) =>
        text?.Split(',', StringSplitOptions.RemoveEmptyEntries) is [var x, var y, var w, var h]
            ? new(Tolerant.Float(x), Tolerant.Float(y), Tolerant.Float(w), Tolerant.Float(h))
            : default;

    public static Color ColorParse(string? text) => Tolerant.Color(text);

    /// <summary>Adds up the numbers of each key: "a:1;b:2;a:3" gives a → 4 and b → 2.</summary>
    public static Dictionary<string, int> FormatKeyNumber(string text, char[] entrySeparators, char[] valueSeparators)
    {
        var sums = new Dictionary<string, int>();
        foreach (var piece in text.Split(entrySeparators, StringSplitOptions.RemoveEmptyEntries))
            if (piece.Split(valueSeparators, StringSplitOptions.RemoveEmptyEntries) is [var key, var number, ..])
                sums[key] = sums.GetValueOrDefault(key) + Tolerant.Int(number);
        return sums;
    }

    public static long LongParse(string? text, long fallback = 0) => Tolerant.Long(text, fallback);

    public static Vector3 Vector3Parse(string? text) =>
        text?.Split(',') is [var x, var y, var z]
            ? new(Tolerant.Float(x), Tolerant.Float(y), Tolerant.Float(z))
            : Vector3.Zero;

    /// <summary>
    /// Parses pairs of numbers from a text such as "1,2,3,4". Returns null for an empty text or an odd count, and
    /// throws if a part isn't a number.
    /// </summary>
    public static int[,]? ParseInts(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        var pieces = text.Split(',');
        if (pieces.Length % 2 != 0)
            return null;
        var pairs = new int[pieces.Length / 2, 2];
        for (var i = 0; i < pieces.Length; i++)
            pairs[i / 2, i % 2] = int.Parse(pieces[i], CultureInfo.InvariantCulture);
        return pairs;
    }

    public static Dictionary<int, int> FormatNumberKey(string text, char[] entrySeparators, char[] valueSeparators)
    {
        var sums = new Dictionary<int, int>();
        foreach (var (key, number) in FormatKeyNumber(text, entrySeparators, valueSeparators))
            sums[Tolerant.Int(key)] = sums.GetValueOrDefault(Tolerant.Int(key)) + number;
        return sums;
    }

    public static int GenerateKey(int a, int b) => a | b << 16;

    public static int GenerateKey(int a, int b, int c) => a | b << 8 | c << 16;

    public static int Mergeint(int highHalf, int lowHalf) => highHalf << 16 | lowHalf & 0xFFFF;

    public static string GetString(byte[] buffer, int start, int length) =>
        Decode(Encoding.UTF8, buffer, start, length);

    public static string GetUTF8String(byte[] buffer, int start, int length) =>
        GetString(buffer, start, length).TrimEnd('\0');

    public static string GetUniCodeString(byte[] buffer, int start, int length)
    {
        var text = Decode(Encoding.Unicode, buffer, start, length);
        var end = text.IndexOf('\0');
        return end < 0 ? text : text[..end];
    }

    public static void OnErrorQuit() => Host.Quit();

    /// <summary>
    /// Prepares the path for a new file: deletes an existing file, or creates the folder if it is missing.
    /// </summary>
    public static void CreateDirectory(string path)
    {
        if (File.Exists(path))
            DeleteAsset(path);
        else if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
    }

    /// <summary>Reads a UTF-16 text from a buffer.</summary>
    /// <param name="length">The number of characters, including the terminating 0.</param>
    public static string GetWideString(byte[] buffer, int start, int length) =>
        length < 2 ? "" : Decode(Encoding.Unicode, buffer, start, length * 2L - 2);

    static string Decode(Encoding encoding, byte[] buffer, int start, long length) =>
        start < 0 || length <= 0 || start + length > buffer.Length
            ? ""
            : encoding.GetString(buffer, start, (int)length);
}
