using System.Buffers.Binary;
using System.IO.Compression;
using StbImageSharp;

namespace Engine;

/// <summary>
/// The file format for transparent pictures in a published game. The colours are a JPEG and the alpha values are
/// compressed separately, which takes a third of the space. The picture consists of strips that are unpacked in
/// parallel. The lowest row comes first.
/// </summary>
public static class CutOut
{
    /// <param name="Colours">The part of the file with the strip's JPEG.</param>
    /// <param name="Cover">The part of the file with the strip's alpha values.</param>
    readonly record struct Strip(int Row, int Rows, Range Colours, Range Cover);

    const int RowsOfStrip = 256;
    const int HeaderLength = 12;
    const int LengthsOfStrip = 8;

    /// <param name="jpeg">Compresses pixels, given the width of a row.</param>
    public static byte[] Write(int width, int height, Color32[] pixels, Func<int, Color32[], byte[]> jpeg)
    {
        var colours = SpreadEdgeColors(pixels, width, height);
        using var file = new MemoryStream();
        file.Write("cuts"u8);
        WriteNumber(width);
        WriteNumber(height);
        for (var row = 0; row < height; row += RowsOfStrip)
        {
            var part = (row * width)..(Math.Min(height, row + RowsOfStrip) * width);
            byte[] seen = jpeg(width, colours[part]);
            byte[] cover = Pack(pixels.AsSpan(part), width);
            WriteNumber(seen.Length);
            WriteNumber(cover.Length);
            file.Write(seen);
            file.Write(cover);
        }
        return file.ToArray();

        void WriteNumber(int number)
        {
            Span<byte> bytes = stackalloc byte[4];
            BinaryPrimitives.WriteInt32LittleEndian(bytes, number);
            file.Write(bytes);
        }
    }

    internal static bool Is(ReadOnlySpan<byte> file) => file.Length > HeaderLength && file[..4].SequenceEqual("cuts"u8);

    internal static (int Width, int Height) Size(ReadOnlySpan<byte> file) =>
        (BinaryPrimitives.ReadInt32LittleEndian(file[4..]), BinaryPrimitives.ReadInt32LittleEndian(file[8..]));

    internal static Color32[] Read(byte[] file)
    {
        var (width, height) = Size(file);
        var pixels = GC.AllocateUninitializedArray<Color32>(width * height);
        var strips = new List<Strip>();
        for (int row = 0, at = HeaderLength; row < height; row += RowsOfStrip)
        {
            int colours = Length(at);
            int cover = Length(at + 4);
            int from = at + LengthsOfStrip;
            at = from + colours + cover;
            strips.Add(new(row, Math.Min(RowsOfStrip, height - row), from..(from + colours), (from + colours)..at));
        }
        Parallel.ForEach(strips, strip =>
        {
            var into = pixels.AsSpan(strip.Row * width, strip.Rows * width);
            var seen = ImageResult.FromMemory(file[strip.Colours], ColorComponents.RedGreenBlueAlpha);
            if (seen.Width != width || seen.Height != strip.Rows)
                throw new InvalidDataException("a strip of the picture has another size");
            System.Runtime.InteropServices.MemoryMarshal.Cast<byte, Color32>(seen.Data).CopyTo(into);
            Unpack(file, strip.Cover, into, width);
        });
        return pixels;

        int Length(int at) =>
            at <= file.Length - LengthsOfStrip
            && BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(at)) is >= 0 and var length
            && length <= file.Length - at
                ? length
                : throw new InvalidDataException("the picture ends too early");
    }

    /// <summary>
    /// Compresses the alpha values. They are stored as differences to the row below, because most of those are 0.
    /// </summary>
    static byte[] Pack(ReadOnlySpan<Color32> pixels, int width)
    {
        var cover = new byte[pixels.Length];
        for (var i = 0; i < cover.Length; i++)
            cover[i] = (byte)(pixels[i].A - (i < width ? 0 : pixels[i - width].A));
        using var packed = new MemoryStream();
        using (var zip = new DeflateStream(packed, CompressionLevel.SmallestSize, leaveOpen: true))
            zip.Write(cover);
        return packed.ToArray();
    }

    static void Unpack(byte[] file, Range cover, Span<Color32> into, int width)
    {
        var (from, length) = cover.GetOffsetAndLength(file.Length);
        using var zip = new DeflateStream(new MemoryStream(file, from, length), CompressionMode.Decompress);
        byte[] below = new byte[width];
        byte[] row = new byte[width];
        for (var start = 0; start < into.Length; start += width)
        {
            zip.ReadExactly(row);
            for (var x = 0; x < width; x++)
                into[start + x].A = below[x] += row[x];
        }
    }

    /// <summary>
    /// Gives invisible pixels the colour of the nearest visible ones. Otherwise JPEG would blur their hidden colours
    /// into the visible edges.
    /// </summary>
    static Color32[] SpreadEdgeColors(Color32[] pixels, int width, int height)
    {
        const int minVisibleAlpha = 6;
        var whole = (Color32[])pixels.Clone();
        AlphaColors.Multiply(whole);
        var copies = Mipmaps.Of(whole, width, height);
        var spread = new Color32[pixels.Length];
        for (var i = 0; i < pixels.Length; i++)
        {
            var near = pixels[i];
            for (int copy = 1, x = i % width, y = i / width; near.A < minVisibleAlpha && copy < copies.Length; copy++)
            {
                int wide = Math.Max(1, width >> copy);
                int tall = Math.Max(1, height >> copy);
                near = copies[copy][Math.Min(y >> copy, tall - 1) * wide + Math.Min(x >> copy, wide - 1)];
                if (near.A is > 0 and < byte.MaxValue)
                    AlphaColors.Divide(new(ref near));
            }
            spread[i] = near with { A = byte.MaxValue };
        }
        return spread;
    }
}
