using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace ClientNet;

/// <summary>Not in use. Hashes as texts for log lines, and parsers for numbers that accept any text.</summary>
public static class SysUtil
{
    public static string BytesToString(ReadOnlySpan<byte> buf) => Convert.ToHexString(buf);

    public static string GetMD5String(string origin) =>
        Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(origin)));

    /// <summary>Returns the hash of a file, or an empty text if the file can't be read.</summary>
    public static string GetMD5File(string file_name)
    {
        try
        {
            using var file = File.OpenRead(file_name);
            return Convert.ToHexString(MD5.HashData(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return "";
        }
    }

    // These methods return 0 if the text isn't a number or the number is too large.
    public static int StringToInt(string? s) =>
        int.TryParse(s, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public static long StringToLong(string? s) =>
        long.TryParse(s, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public static float StringToFloat(string? s) =>
        float.TryParse(s, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : 0;

    public static double StringToDouble(string? s) =>
        double.TryParse(s, CultureInfo.InvariantCulture, out var value) && double.IsFinite(value) ? value : 0;
}
