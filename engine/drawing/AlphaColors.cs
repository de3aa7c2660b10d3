using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Conversion between plain colours and those multiplied by their alpha, which can be filtered and blended without dark
/// edges.
/// </summary>
static class AlphaColors
{
    public static void Multiply(Span<Color32> pixels)
    {
        foreach (ref var word in MemoryMarshal.Cast<Color32, uint>(pixels))
        {
            var alpha = word >> 24;
            if (alpha == 255)
                continue;
            // Multiply red and blue in one step, then green. This gives the same rounding as a division by 255.
            uint redBlue = (word & 0xFF00FF) * alpha + 0x800080;
            uint green = (word >> 8 & 0xFF) * alpha + 0x80;
            redBlue = redBlue + (redBlue >> 8 & 0xFF00FF) >> 8 & 0xFF00FF;
            green = green + (green >> 8) >> 8;
            word = alpha << 24 | green << 8 | redBlue;
        }
    }

    public static void Divide(Span<Color32> pixels)
    {
        foreach (ref var p in pixels)
        {
            if (p.A is 0 or 255)
                continue;
            p = new(DivideByAlpha(p.R, p.A), DivideByAlpha(p.G, p.A), DivideByAlpha(p.B, p.A), p.A);
        }
        static byte DivideByAlpha(byte part, byte alpha) => (byte)Math.Min(255, (part * 255 + alpha / 2) / alpha);
    }
}
