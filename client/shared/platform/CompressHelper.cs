using System.IO.Compression;
using System.Text;

namespace Ordovan.Core.Helpers;

/// <summary>Compresses data for uploads.</summary>
public static class CompressHelper
{
    /// <summary>Compresses data in the gzip format.</summary>
    public static byte[] compress(byte[] data)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal))
            zip.Write(data);
        return packed.ToArray();
    }

    // ---------- not in use

    const float Hundredths = 100;

    public static byte[]? compressString(string? input) =>
        input is null ? null : compress(Encoding.UTF8.GetBytes(input));

    public static byte[] decompress(byte[] data)
    {
        using var zip = new GZipStream(new MemoryStream(data), CompressionMode.Decompress);
        using var unpacked = new MemoryStream();
        zip.CopyTo(unpacked);
        return unpacked.ToArray();
    }

    public static string? decompressString(byte[]? input) => input is null ? null : byteConverString(decompress(input));

    public static string byteConverString(byte[] data) => Encoding.UTF8.GetString(data);

    public static string byteConverString(byte[] data, int index, int count) =>
        Encoding.UTF8.GetString(data, index, count);

    /// <summary>
    /// Returns a number in hundredths, which takes only two bytes. Numbers beyond about ±327 are cut to this range.
    /// </summary>
    public static short floatConverShort(float data) =>
        (short)Math.Clamp(data * Hundredths, short.MinValue, short.MaxValue);

    /// <summary>Returns the number that was stored in hundredths.</summary>
    public static float shortConverFloat(short data) => data / Hundredths;

    /// <summary>Returns a number as a byte. Numbers outside of 0 to 255 are cut to this range.</summary>
    public static byte intConverByte(int data) => (byte)Math.Clamp(data, byte.MinValue, byte.MaxValue);
}
