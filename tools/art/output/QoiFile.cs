/*
 * Encodes a bitmap as a complete QOI file in memory. The pixels are first converted to a fixed
 * layout, then walked once, and each gets the first chunk that fits: a run, a recent colour, a
 * small difference, or the full colour. The previous pixel, the run length and the table of recent
 * colours carry over from pixel to pixel, and a decoder rebuilds the same state, so their updates
 * must keep to the format.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace ArtTool.Output;

/// <summary>The writer of pictures in the format that the game reads fastest (qoiformat.org).</summary>
static class QoiFile
{
    const int HeaderSize = 14;
    const int EndSize = 8;
    /// <summary>
    /// The length is stored minus one in six bits. Runs of 63 and 64 would give 0xFE and 0xFF,
    /// which are RgbTag and RgbaTag.
    /// </summary>
    const int LongestRun = 62;
    const byte Channels = 4;

    // The tags at the start of a chunk, as the format names them. A tag below all of these is the index of a recent
    // colour.
    const byte DiffTag = 0x40;
    const byte LumaTag = 0x80;
    const byte RunTag = 0xC0;
    const byte RgbTag = 0xFE;
    const byte RgbaTag = 0xFF;

    public static byte[] Bytes(SKBitmap picture)
    {
        var info = new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var plain = new SKBitmap(info);
        using (var pixmap = picture.PeekPixels())
            pixmap.ReadPixels(info, plain.GetPixels(), plain.RowBytes);
        var pixels = MemoryMarshal.Cast<byte, uint>(plain.GetPixelSpan());

        // Room for the worst case, an RGBA chunk of five bytes for every pixel. The unused rest is
        // cut off at the end.
        var file = new byte[HeaderSize + pixels.Length * 5 + EndSize];
        "qoif"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), picture.Width);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(8), picture.Height);
        file[12] = Channels;
        var position = HeaderSize;
        var runLength = 0;
        // The format starts from opaque black, so a picture that begins with it opens with a run.
        var previous = 0xFF000000u;
        Span<uint> recent = stackalloc uint[64];
        recent.Clear();
        foreach (var pixel in pixels)
        {
            if (pixel == previous)
            {
                if (++runLength == LongestRun)
                {
                    file[position++] = RunTag | (LongestRun - 1);
                    runLength = 0;
                }
                continue;
            }
            // A waiting run has to be written before the chunk of the pixel that ends it.
            if (runLength > 0)
            {
                file[position++] = (byte)(RunTag | (runLength - 1));
                runLength = 0;
            }
            byte r = (byte)pixel;
            byte g = (byte)(pixel >> 8);
            byte b = (byte)(pixel >> 16);
            byte a = (byte)(pixel >> 24);
            var slot = (r * 3 + g * 5 + b * 7 + a * 11) & 63;
            if (recent[slot] == pixel)
                file[position++] = (byte)slot;
            else if (a == previous >> 24)
            {
                // Differences wrap round at 256: from 255 to 0 counts as 1.
                sbyte dr = (sbyte)(r - (byte)previous);
                sbyte dg = (sbyte)(g - (byte)(previous >> 8));
                sbyte db = (sbyte)(b - (byte)(previous >> 16));
                int toGreenR = dr - dg;
                int toGreenB = db - dg;
                if (dr is >= -2 and <= 1 && dg is >= -2 and <= 1 && db is >= -2 and <= 1)
                    file[position++] = (byte)(DiffTag | ((dr + 2) << 4) | ((dg + 2) << 2) | (db + 2));
                else if (dg is >= -32 and <= 31 && toGreenR is >= -8 and <= 7 && toGreenB is >= -8 and <= 7)
                {
                    // Red and blue are stored relative to green. Differences of 5, 4, 3 give 1 and
                    // -1, so the bytes are 0xA4 and 0x97.
                    file[position++] = (byte)(LumaTag | (dg + 32));
                    file[position++] = (byte)(((toGreenR + 8) << 4) | (toGreenB + 8));
                }
                else
                {
                    file[position++] = RgbTag;
                    file[position++] = r;
                    file[position++] = g;
                    file[position++] = b;
                }
            }
            else
            {
                file[position++] = RgbaTag;
                file[position++] = r;
                file[position++] = g;
                file[position++] = b;
                file[position++] = a;
            }
            recent[slot] = previous = pixel;
        }
        if (runLength > 0)
            file[position++] = (byte)(RunTag | (runLength - 1));
        // The end mark is seven zero bytes and a one; the new array already holds the zeros.
        file[position + EndSize - 1] = 1;
        return file[..(position + EndSize)];
    }
}
