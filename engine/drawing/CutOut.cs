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
    /// <param name="Colors">The part of the file with the strip's JPEG.</param>
    /// <param name="Alpha">The part of the file with the strip's alpha values.</param>
    readonly record struct Strip(int Row, int Rows, Range Colors, Range Alpha);

    const int RowsPerStrip = 256;
    const int HeaderLength = 12;
    const int StripHeaderLength = 8;

    /// <param name="jpeg">Compresses pixels, given the width of a row.</param>
    public static byte[] Write(int width, int height, Color32[] pixels, Func<int, Color32[], byte[]> jpeg)
    {
        var spreadColors = SpreadEdgeColors(pixels, width, height);
        using var file = new MemoryStream();
        file.Write("cuts"u8);
        WriteNumber(width);
        WriteNumber(height);
        for (var row = 0; row < height; row += RowsPerStrip)
        {
            var range = (row * width)..(Math.Min(height, row + RowsPerStrip) * width);
            byte[] colorBytes = jpeg(width, spreadColors[range]);
            byte[] alphaBytes = Pack(pixels.AsSpan(range), width);
            WriteNumber(colorBytes.Length);
            WriteNumber(alphaBytes.Length);
            file.Write(colorBytes);
            file.Write(alphaBytes);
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
        for (int row = 0, position = HeaderLength; row < height; row += RowsPerStrip)
        {
            int colorLength = Length(position);
            int alphaLength = Length(position + 4);
            int start = position + StripHeaderLength;
            position = start + colorLength + alphaLength;
            strips.Add(
                new(
                    row,
                    Math.Min(RowsPerStrip, height - row),
                    start..(start + colorLength),
                    (start + colorLength)..position
                )
            );
        }
        Parallel.ForEach(strips, strip =>
        {
            var target = pixels.AsSpan(strip.Row * width, strip.Rows * width);
            var image = ImageResult.FromMemory(file[strip.Colors], ColorComponents.RedGreenBlueAlpha);
            if (image.Width != width || image.Height != strip.Rows)
                throw new InvalidDataException("a strip of the picture has another size");
            System.Runtime.InteropServices.MemoryMarshal.Cast<byte, Color32>(image.Data).CopyTo(target);
            Unpack(file, strip.Alpha, target, width);
        });
        return pixels;

        int Length(int position) =>
            position <= file.Length - StripHeaderLength
            && BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(position)) is >= 0 and var length
            && length <= file.Length - position
                ? length
                : throw new InvalidDataException("the picture ends too early");
    }

    /// <summary>
    /// Compresses the alpha values. They are stored as differences to the row below, because most of those are 0.
    /// </summary>
    static byte[] Pack(ReadOnlySpan<Color32> pixels, int width)
    {
        var differences = new byte[pixels.Length];
        for (var i = 0; i < differences.Length; i++)
            differences[i] = (byte)(pixels[i].A - (i < width ? 0 : pixels[i - width].A));
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.SmallestSize, leaveOpen: true))
            deflate.Write(differences);
        return packed.ToArray();
    }

    static void Unpack(byte[] file, Range alpha, Span<Color32> target, int width)
    {
        var (from, length) = alpha.GetOffsetAndLength(file.Length);
        using var inflate = new DeflateStream(new MemoryStream(file, from, length), CompressionMode.Decompress);
        byte[] rowBelow = new byte[width];
        byte[] row = new byte[width];
        for (var start = 0; start < target.Length; start += width)
        {
            inflate.ReadExactly(row);
            for (var x = 0; x < width; x++)
                target[start + x].A = rowBelow[x] += row[x];
        }
    }

    /// <summary>
    /// Gives invisible pixels the colour of the nearest visible ones. Otherwise JPEG would blur their hidden colours
    /// into the visible edges.
    /// </summary>
    static Color32[] SpreadEdgeColors(Color32[] pixels, int width, int height)
    {
        var multiplied = (Color32[])pixels.Clone();
        AlphaColors.Multiply(multiplied);
        var mipmaps = Mipmaps.Of(multiplied, width, height);
        var spread = new Color32[pixels.Length];
        for (var i = 0; i < pixels.Length; i++)
            spread[i] = FindVisibleColor(i % width, i / width) with { A = byte.MaxValue };
        return spread;

        // Returns the colour of a pixel, or of the smallest visible area around it. Each mipmap has larger areas.
        Color32 FindVisibleColor(int x, int y)
        {
            const int minVisibleAlpha = 6;
            var color = pixels[y * width + x];
            for (var level = 1; level < mipmaps.Length && color.A < minVisibleAlpha; level++)
            {
                int levelWidth = Math.Max(1, width >> level);
                int levelHeight = Math.Max(1, height >> level);
                color = mipmaps[level][
                    Math.Min(y >> level, levelHeight - 1) * levelWidth + Math.Min(x >> level, levelWidth - 1)
                ];
                if (color.A is > 0 and < byte.MaxValue)
                    AlphaColors.Divide(new(ref color));
            }
            return color;
        }
    }
}
