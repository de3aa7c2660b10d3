/*
 * Packs rows of four-byte pixels into a PNG in memory. Write emits the signature and then the
 * chunks in the order the format demands: header, compressed pixels, end. Compress filters and
 * deflates the rows, and WriteChunk frames each part with its length and a checksum from the
 * shared table.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine;

/// <summary>
/// A writer for PNG files. It is made for speed rather than for small files, because a journey test takes hundreds of
/// pictures.
/// </summary>
static class Png
{
    const int BytesPerPixel = 4;
    const byte BitDepth = 8;
    const byte ColorWithAlpha = 6;
    const byte UpFilter = 2;

    static readonly uint[] crcTable = MakeCrcTable();

    /// <param name="rows">The pixels from top to bottom, without gaps.</param>
    public static byte[] Write(int width, int height, ReadOnlySpan<byte> rows)
    {
        using var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A]);
        // The last three bytes stay 0, which means deflate, the standard filters and no
        // interlacing.
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (BitDepth, ColorWithAlpha);
        WriteChunk(file, "IHDR"u8, header);
        WriteChunk(file, "IDAT"u8, Compress(width * BytesPerPixel, height, rows));
        WriteChunk(file, "IEND"u8, []);
        return file.ToArray();
    }

    static ReadOnlySpan<byte> Compress(int width, int height, ReadOnlySpan<byte> rows)
    {
        var compressed = new MemoryStream();
        // Disposing the stream writes the last data and its checksum, so the result is complete
        // only after this block.
        using (var deflate = new ZLibStream(compressed, CompressionLevel.Fastest, leaveOpen: true))
        {
            // It starts as zeros, so the top row is stored unchanged.
            var previousRow = new byte[width].AsSpan();
            var filteredRow = new byte[1 + width];
            filteredRow[0] = UpFilter;
            for (var y = 0; y < height; y++)
            {
                var row = rows.Slice(y * width, width);
                // The difference wraps around in a byte: 3 below 5 gives 254, and adding 5 again
                // gives 3.
                for (var x = 0; x < row.Length; x++)
                    filteredRow[x + 1] = (byte)(row[x] - previousRow[x]);
                deflate.Write(filteredRow);
                row.CopyTo(previousRow);
            }
        }
        return compressed.GetBuffer().AsSpan(0, (int)compressed.Length);
    }

    static void WriteChunk(MemoryStream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(name);
        file.Write(data);
        // The checksum covers name and data, but not the length. It starts with all bits set and
        // is inverted at the end.
        BinaryPrimitives.WriteUInt32BigEndian(number, ~UpdateCrc(UpdateCrc(uint.MaxValue, name), data));
        file.Write(number);
    }

    static uint UpdateCrc(uint crc, ReadOnlySpan<byte> data)
    {
        foreach (var b in data)
            crc = crcTable[(byte)(crc ^ b)] ^ crc >> 8;
        return crc;
    }

    static uint[] MakeCrcTable()
    {
        const uint polynomial = 0xEDB88320;
        var table = new uint[256];
        for (var i = 0u; i < table.Length; i++)
        {
            // Eight single-bit steps are worked out in advance, so that UpdateCrc handles a whole
            // byte with one lookup.
            var crc = i;
            for (var bit = 0; bit < 8; bit++)
                crc = (crc & 1) == 0 ? crc >> 1 : crc >> 1 ^ polynomial;
            table[i] = crc;
        }
        return table;
    }
}
