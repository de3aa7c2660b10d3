using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// A reader for the "Quite OK Image" format (qoiformat.org). It takes a third of the time of PNG, and the first screen
/// has to wait for it.
/// </summary>
static class Qoi
{
    const int HeaderLength = 14;

    // The tags at the start of a chunk, as the format names them. Each tag below 0xFE covers the range up to the next
    // one, and its lower bits contain values.
    const int DiffTag = 0x40;
    const int LumaTag = 0x80;
    const int RunTag = 0xC0;
    const int RgbTag = 0xFE;
    const int RgbaTag = 0xFF;

    public static bool Is(ReadOnlySpan<byte> file) => file.Length > HeaderLength && file[..4].SequenceEqual("qoif"u8);

    public static (int Width, int Height) Size(ReadOnlySpan<byte> file) =>
        (
            (int)Math.Min(BinaryPrimitives.ReadUInt32BigEndian(file[4..]), int.MaxValue),
            (int)Math.Min(BinaryPrimitives.ReadUInt32BigEndian(file[8..]), int.MaxValue)
        );

    /// <summary>Returns the pixels, bottom row first.</summary>
    public static Color32[] Read(ReadOnlySpan<byte> file)
    {
        var (width, height) = Size(file);
        var pixels = GC.AllocateUninitializedArray<Color32>(width * height);
        Span<Color32> recentColors = stackalloc Color32[64];
        recentColors.Clear();
        var position = HeaderLength;
        byte r = 0;
        byte g = 0;
        byte b = 0;
        byte a = 255;
        var repeats = 0;
        for (var y = height - 1; y >= 0; y--)
            foreach (ref var pixel in pixels.AsSpan(y * width, width))
            {
                if (repeats > 0)
                    repeats--;
                else
                {
                    int tag = file[position++];
                    if (tag == RgbTag)
                    {
                        (r, g, b) = (file[position], file[position + 1], file[position + 2]);
                        position += 3;
                    }
                    else if (tag == RgbaTag)
                    {
                        (r, g, b, a) = (file[position], file[position + 1], file[position + 2], file[position + 3]);
                        position += 4;
                    }
                    else if (tag < DiffTag)
                        (r, g, b, a) = (
                            recentColors[tag].R,
                            recentColors[tag].G,
                            recentColors[tag].B,
                            recentColors[tag].A
                        );
                    else if (tag < LumaTag)
                    {
                        r += (byte)((tag >> 4 & 3) - 2);
                        g += (byte)((tag >> 2 & 3) - 2);
                        b += (byte)((tag & 3) - 2);
                    }
                    else if (tag < RunTag)
                    {
                        int green = (tag & 63) - 32;
                        int redAndBlue = file[position++];
                        r += (byte)(green - 8 + (redAndBlue >> 4));
                        g += (byte)green;
                        b += (byte)(green - 8 + (redAndBlue & 15));
                    }
                    else
                        repeats = tag & 63;
                    recentColors[(r * 3 + g * 5 + b * 7 + a * 11) & 63] = new(r, g, b, a);
                }
                pixel = new(r, g, b, a);
            }
        return pixels;
    }
}
