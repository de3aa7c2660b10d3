using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Ordovan.Lanuch.Utils;

// Members that nothing calls yet.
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

    public static long LongParse(string? text, long fallback = 0) => Tolerant.Long(text, fallback);

    public static Vector3 Vector3Parse(string? text) =>
        text?.Split(',') is [var x, var y, var z] ? new(FloatParse(x), FloatParse(y), FloatParse(z)) : Vector3.Zero;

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
            sums[IntParse(key)] = sums.GetValueOrDefault(IntParse(key)) + number;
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
}
