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

    static readonly uint[] checks = MakeCrcTable();

    /// <param name="rows">The pixels from top to bottom, without gaps.</param>
    public static byte[] Write(int width, int height, ReadOnlySpan<byte> rows)
    {
        using var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A]);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        (head[8], head[9]) = (BitDepth, ColorWithAlpha);
        WriteChunk(file, "IHDR"u8, head);
        WriteChunk(file, "IDAT"u8, Pack(width * BytesPerPixel, height, rows));
        WriteChunk(file, "IEND"u8, []);
        return file.ToArray();
    }

    static ReadOnlySpan<byte> Pack(int width, int height, ReadOnlySpan<byte> rows)
    {
        var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            var above = new byte[width].AsSpan();
            var line = new byte[1 + width];
            line[0] = UpFilter;
            for (var y = 0; y < height; y++)
            {
                var row = rows.Slice(y * width, width);
                for (var x = 0; x < row.Length; x++)
                    line[x + 1] = (byte)(row[x] - above[x]);
                zip.Write(line);
                row.CopyTo(above);
            }
        }
        return packed.GetBuffer().AsSpan(0, (int)packed.Length);
    }

    static void WriteChunk(MemoryStream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(name);
        file.Write(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Check(Check(uint.MaxValue, name), data));
        file.Write(number);
    }

    static uint Check(uint sum, ReadOnlySpan<byte> data)
    {
        foreach (var b in data)
            sum = checks[(byte)(sum ^ b)] ^ sum >> 8;
        return sum;
    }

    static uint[] MakeCrcTable()
    {
        const uint polynomial = 0xEDB88320;
        var table = new uint[256];
        for (var i = 0u; i < table.Length; i++)
        {
            var sum = i;
            for (var bit = 0; bit < 8; bit++)
                sum = (sum & 1) == 0 ? sum >> 1 : sum >> 1 ^ polynomial;
            table[i] = sum;
        }
        return table;
    }
}
