/*
 * Smooths a bitmap in place. Apply copies the pixels, gets eight wedge-shaped patches of offsets
 * from Patches, and gives each pixel a mix of the patches' mean colours in which even patches
 * count far more. The copy is only read while the rows run in parallel, so no row sees the results
 * of another. The bitmap must have four bytes per pixel, with alpha last, and no padding between
 * rows.
 */
using System.Numerics;
using SkiaSharp;

namespace ArtTool.Paint;

/// <summary>
/// A filter that makes a computed picture look painted. Every pixel takes the colour of the most even patch beside it,
/// so areas merge into strokes while edges stay sharp.
/// </summary>
static class Painterly
{
    const int Sectors = 8;

    public static void Apply(SKBitmap bitmap, int radius, float strength = 1)
    {
        int width = bitmap.Width;
        int height = bitmap.Height;
        var source = new Vector4[width * height];
        unsafe
        {
            var bytes = (byte*)bitmap.GetPixels();
            for (var i = 0; i < source.Length; i++)
                source[i] = new Vector4(bytes[i * 4], bytes[i * 4 + 1], bytes[i * 4 + 2], bytes[i * 4 + 3]) / 255;
        }
        var patches = Patches(radius);
        var targetPixels = bitmap.GetPixels();
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var own = source[y * width + x];
                if (own.W == 0)
                    continue;
                Vector4 sum = default;
                var weights = 0f;
                foreach (var patch in patches)
                {
                    Vector4 mean = default;
                    Vector4 square = default;
                    foreach (var (dx, dy) in patch)
                    {
                        var c = source[Math.Clamp(y + dy, 0, height - 1) * width + Math.Clamp(x + dx, 0, width - 1)];
                        mean += c;
                        square += c * c;
                    }
                    mean /= patch.Length;
                    var spread = square / patch.Length - mean * mean;
                    // The weight falls steeply as the spread grows: a flat patch with spread 0
                    // gets 100000, while one with .01 gets about 1.
                    var weight =
                        1 / (1e-5f + MathF.Pow(MathF.Max(0, spread.X + spread.Y + spread.Z + spread.W), 2) * 1e4f);
                    sum += mean * weight;
                    weights += weight;
                }
                var color = Vector4.Lerp(own, sum / weights, strength);
                unsafe
                {
                    var target = (byte*)targetPixels + (y * width + x) * 4;
                    // Keep the transparency of each pixel, so that the outline doesn't change.
                    var scale = color.W > 0 ? own.W / color.W * 255 : 0;
                    // Colours are scaled by own alpha over mixed alpha and can't exceed own alpha,
                    // as premultiplied colours require. With .3 at alpha .6 and an own alpha of
                    // .8, the result is .3 * .8 / .6 = .4, or byte 102.
                    target[0] = (byte)Math.Min(color.X * scale + .5f, own.W * 255 + .5f);
                    target[1] = (byte)Math.Min(color.Y * scale + .5f, own.W * 255 + .5f);
                    target[2] = (byte)Math.Min(color.Z * scale + .5f, own.W * 255 + .5f);
                }
            }
        });
    }

    static (int, int)[][] Patches(int radius)
    {
        // Each patch begins with the pixel itself, so none is empty and dividing by its length
        // works even with radius 0.
        var patches = Enumerable.Range(0, Sectors).Select(_ => new List<(int, int)> { (0, 0) }).ToArray();
        for (var dy = -radius; dy <= radius; dy++)
        for (var dx = -radius; dx <= radius; dx++)
        {
            if (dx == 0 && dy == 0 || dx * dx + dy * dy > radius * radius + 1)
                continue;
            // Rounding gives sectors from -4 to 4. Adding 8 and taking the remainder turns -2 into
            // 6 and joins -4 with 4, which are the same direction.
            var sector = (int)MathF.Round(MathF.Atan2(dy, dx) / MathF.Tau * Sectors);
            patches[(sector + Sectors) % Sectors].Add((dx, dy));
        }
        return [.. patches.Select(p => p.ToArray())];
    }
}
