using StbImageSharp;
using StbImageWriteSharp;
using ColorComponents = StbImageSharp.ColorComponents;

namespace Engine;

/// <summary>
/// Reading and writing of picture files. Most files start with the top row, textures with the bottom row.
/// </summary>
static class PictureFile
{
    const int MaxSide = 16384;

    /// <summary>The largest number of pixels in a picture, twice that of the game's largest one.</summary>
    const int MaxPixels = 1 << 26;

    /// <summary>
    /// More pixels than any format can store in a byte. A short file that claims to be huge would otherwise take memory
    /// and time before its end is noticed.
    /// </summary>
    const int MaxPixelsPerByte = 10_000;

    /// <summary>Returns the size without unpacking the file, or 0 if it is not a picture.</summary>
    public static (int Width, int Height) Size(byte[] file)
    {
        try
        {
            if (Qoi.Is(file))
                return CheckSize(Qoi.Size(file), file.Length);
            if (CutOut.Is(file))
                return CheckSize(CutOut.Size(file), file.Length);
            if (ImageInfo.FromStream(new MemoryStream(file)) is not { } info)
                throw new InvalidDataException("this is no PNG, JPEG or QOI file");
            return CheckSize((info.Width, info.Height), file.Length);
        }
        catch (Exception e)
        {
            Log.Error($"A picture cannot be read: {e.Message}");
            return default;
        }
    }

    /// <summary>
    /// Unpacks the pixels, for a size that <see cref="Size"/> has returned. A broken file gives a placeholder.
    /// </summary>
    public static Color32[] Read(byte[] file, int width, int height)
    {
        try
        {
            if (Qoi.Is(file))
                return Qoi.Read(file);
            if (CutOut.Is(file))
                return CutOut.Read(file);
            var picture = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
            return FlipRows(
                System.Runtime.InteropServices.MemoryMarshal.Cast<byte, Color32>(picture.Data),
                width,
                height
            );
        }
        catch (Exception e)
        {
            Log.Error($"A picture cannot be read: {e.Message}");
            return Placeholder(width, height);
        }
    }

    static (int Width, int Height) CheckSize((int Width, int Height) size, long fileLength) =>
        size is { Width: > 0 and <= MaxSide, Height: > 0 and <= MaxSide }
        && size.Width * size.Height <= Math.Min(MaxPixels, fileLength * MaxPixelsPerByte)
            ? size
            : throw new InvalidDataException($"{size.Width} by {size.Height} pixels cannot be shown");

    public static byte[] Png(int width, int height, Color32[] pixels) =>
        Engine.Png.Write(width, height, GetRowsFromTop(width, height, pixels));

    public static byte[] Jpeg(int width, int height, Color32[] pixels, int quality)
    {
        using var stream = new MemoryStream();
        new ImageWriter().WriteJpg(
            GetRowsFromTop(width, height, pixels).ToArray(),
            width,
            height,
            StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha,
            stream,
            quality
        );
        return stream.ToArray();
    }

    static Span<byte> GetRowsFromTop(int width, int height, Color32[] pixels) =>
        System.Runtime.InteropServices.MemoryMarshal.AsBytes(FlipRows(pixels, width, height).AsSpan());

    static Color32[] FlipRows(ReadOnlySpan<Color32> rows, int width, int height)
    {
        var flipped = new Color32[width * height];
        for (var y = 0; y < height; y++)
            rows.Slice(y * width, width).CopyTo(flipped.AsSpan((height - 1 - y) * width));
        return flipped;
    }

    public static Color32[] Placeholder(int width, int height)
    {
        var pixels = new Color32[width * height];
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = (i % width / 4 + i / width / 4) % 2 == 0 ? new(255, 0, 255) : new(40, 0, 40);
        return pixels;
    }
}
