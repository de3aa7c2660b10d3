using StbImageSharp;
using StbImageWriteSharp;
using ColorComponents = StbImageSharp.ColorComponents;
namespace Engine;

/// <summary>Reading and writing picture files. Files start with the top row, textures with the bottom row.</summary>
static class PictureFile
{
    const int LargestSide = 16384;

    public static (int Width, int Height, Color32[] Pixels) Read(ReadOnlySpan<byte> bytes)
    {
        try
        {
            if (Qoi.Is(bytes))
            {
                var (width, height) = Qoi.Size(bytes);
                Bound(width, height);
                return (width, height, Qoi.Read(bytes));
            }
            using var stream = new MemoryStream(bytes.ToArray());
            if (ImageInfo.FromStream(stream) is not { } info) throw new InvalidDataException("this is no PNG, JPEG or QOI file");
            Bound(info.Width, info.Height);
            stream.Position = 0;
            var picture = ImageResult.FromStream(stream, ColorComponents.RedGreenBlueAlpha);
            return (picture.Width, picture.Height, Flipped(System.Runtime.InteropServices.MemoryMarshal.Cast<byte, Color32>(picture.Data), picture.Width, picture.Height));
        }
        catch (Exception e)
        {
            Log.Error($"A picture cannot be read: {e.Message}");
            return Placeholder();
        }
    }

    static void Bound(int width, int height)
    {
        if (width > LargestSide || height > LargestSide) throw new InvalidDataException($"{width} by {height} pixels are too many");
    }

    public static byte[] Png(int width, int height, Color32[] pixels) => Engine.Png.Write(width, height, Rows(width, height, pixels));

    public static byte[] Jpeg(int width, int height, Color32[] pixels, int quality)
    {
        using var stream = new MemoryStream();
        new ImageWriter().WriteJpg(Rows(width, height, pixels).ToArray(), width, height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, stream, quality);
        return stream.ToArray();
    }

    static Span<byte> Rows(int width, int height, Color32[] pixels) => System.Runtime.InteropServices.MemoryMarshal.AsBytes(Flipped(pixels, width, height).AsSpan());

    static Color32[] Flipped(ReadOnlySpan<Color32> rows, int width, int height)
    {
        var flipped = new Color32[width * height];
        for (var y = 0; y < height; y++) rows.Slice(y * width, width).CopyTo(flipped.AsSpan((height - 1 - y) * width));
        return flipped;
    }

    static (int, int, Color32[]) Placeholder()
    {
        const int side = 16;
        var pixels = new Color32[side * side];
        for (var i = 0; i < pixels.Length; i++) pixels[i] = (i / 4 + i / side / 4) % 2 == 0 ? new(255, 0, 255) : new(40, 0, 40);
        return (side, side, pixels);
    }
}
