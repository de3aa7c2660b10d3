using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// A reader for the "Quite OK Image" format (qoiformat.org). It takes a third of the time of PNG, and the first screen
/// has to wait for it.
/// </summary>
static class Qoi
{
    const int HeaderLength = 14;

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
        Span<Color32> seen = stackalloc Color32[64];
        seen.Clear();
        var at = HeaderLength;
        byte r = 0;
        byte g = 0;
        byte b = 0;
        byte a = 255;
        var run = 0;
        for (var y = height - 1; y >= 0; y--)
            foreach (ref var pixel in pixels.AsSpan(y * width, width))
            {
                if (run > 0)
                    run--;
                else
                {
                    int word = file[at++];
                    if (word == 0xFE)
                    {
                        (r, g, b) = (file[at], file[at + 1], file[at + 2]);
                        at += 3;
                    }
                    else if (word == 0xFF)
                    {
                        (r, g, b, a) = (file[at], file[at + 1], file[at + 2], file[at + 3]);
                        at += 4;
                    }
                    else if (word < 0x40)
                        (r, g, b, a) = (seen[word].R, seen[word].G, seen[word].B, seen[word].A);
                    else if (word < 0x80)
                    {
                        r += (byte)((word >> 4 & 3) - 2);
                        g += (byte)((word >> 2 & 3) - 2);
                        b += (byte)((word & 3) - 2);
                    }
                    else if (word < 0xC0)
                    {
                        int green = (word & 63) - 32;
                        int others = file[at++];
                        r += (byte)(green - 8 + (others >> 4));
                        g += (byte)green;
                        b += (byte)(green - 8 + (others & 15));
                    }
                    else
                        run = word & 63;
                    seen[(r * 3 + g * 5 + b * 7 + a * 11) & 63] = new(r, g, b, a);
                }
                pixel = new(r, g, b, a);
            }
        return pixels;
    }
}
