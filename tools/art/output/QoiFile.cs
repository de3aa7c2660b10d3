using System.Buffers.Binary;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace ArtTool.Output;

/// <summary>The writer of pictures in the format that the game reads fastest (qoiformat.org).</summary>
static class QoiFile
{
    public static byte[] Bytes(SKBitmap picture)
    {
        var info = new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var plain = new SKBitmap(info);
        using (var pixmap = picture.PeekPixels())
            pixmap.ReadPixels(info, plain.GetPixels(), plain.RowBytes);
        var pixels = MemoryMarshal.Cast<byte, uint>(plain.GetPixelSpan());

        var file = new byte[14 + pixels.Length * 5 + 8];
        "qoif"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), picture.Width);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(8), picture.Height);
        file[12] = 4;
        var at = 14;
        var run = 0;
        var last = 0xFF000000u;
        Span<uint> seen = stackalloc uint[64];
        seen.Clear();
        foreach (var pixel in pixels)
        {
            if (pixel == last)
            {
                if (++run == 62)
                {
                    file[at++] = 0xC0 | 61;
                    run = 0;
                }
                continue;
            }
            if (run > 0)
            {
                file[at++] = (byte)(0xC0 | run - 1);
                run = 0;
            }
            byte r = (byte)pixel;
            byte g = (byte)(pixel >> 8);
            byte b = (byte)(pixel >> 16);
            byte a = (byte)(pixel >> 24);
            var place = (r * 3 + g * 5 + b * 7 + a * 11) & 63;
            if (seen[place] == pixel)
                file[at++] = (byte)place;
            else if (a == last >> 24)
            {
                sbyte dr = (sbyte)(r - (byte)last);
                sbyte dg = (sbyte)(g - (byte)(last >> 8));
                sbyte db = (sbyte)(b - (byte)(last >> 16));
                int toGreenR = dr - dg;
                int toGreenB = db - dg;
                if (dr is >= -2 and <= 1 && dg is >= -2 and <= 1 && db is >= -2 and <= 1)
                    file[at++] = (byte)(0x40 | dr + 2 << 4 | dg + 2 << 2 | db + 2);
                else if (dg is >= -32 and <= 31 && toGreenR is >= -8 and <= 7 && toGreenB is >= -8 and <= 7)
                {
                    file[at++] = (byte)(0x80 | dg + 32);
                    file[at++] = (byte)(toGreenR + 8 << 4 | toGreenB + 8);
                }
                else
                {
                    file[at++] = 0xFE;
                    file[at++] = r;
                    file[at++] = g;
                    file[at++] = b;
                }
            }
            else
            {
                file[at++] = 0xFF;
                file[at++] = r;
                file[at++] = g;
                file[at++] = b;
                file[at++] = a;
            }
            seen[place] = last = pixel;
        }
        if (run > 0)
            file[at++] = (byte)(0xC0 | run - 1);
        file[at + 7] = 1;
        return file[..(at + 8)];
    }
}
