using System.Runtime.InteropServices;
using SkiaSharp;

namespace ArtTool.Land;

/// <summary>
/// Smoothing of edges in painted views. A view is painted pixel by pixel, which leaves jagged ridges and trees. Where
/// the distance jumps from one pixel to the next, a straight line is laid through each step of the edge, and the pixels
/// on it mix the colours of both sides.
/// </summary>
static class Silhouettes
{
    /// <summary>
    /// How much the distance must change between two pixels to count as an edge, as a fraction of the distance.
    /// </summary>
    const float Behind = .09f;

    /// <summary>How far the ends of a step are searched, in pixels. Longer steps look level anyway.</summary>
    const int Longest = 24;

    public static void Smooth(SKBitmap picture, float[] depth)
    {
        int width = picture.Width;
        int height = picture.Height;
        var away = new float[depth.Length];
        for (var i = 0; i < away.Length; i++)
            away[i] = MathF.Log(MathF.Min(depth[i], LandscapeView.SkyFar));
        var colors = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan()).ToArray();
        var target = picture.GetPixels();
        Parallel.For(1, height - 1, y =>
        {
            for (var x = 1; x < width - 1; x++)
            {
                var i = y * width + x;
                float up = MathF.Abs(away[i - width] - away[i]);
                float down = MathF.Abs(away[i + width] - away[i]);
                float left = MathF.Abs(away[i - 1] - away[i]);
                float right = MathF.Abs(away[i + 1] - away[i]);
                var level = MathF.Max(up, down) >= MathF.Max(left, right);
                if (MathF.Max(MathF.Max(up, down), MathF.Max(left, right)) < Behind)
                    continue;
                var other =
                    i
                    + (
                        level
                            ? up >= down
                                ? -width
                                : width
                            : left >= right
                                ? -1
                                : 1
                    );
                var share = MathF.Max(
                    Corner(i, other),
                    level ? Share(i, other, 1, x, width) : Share(i, other, width, y, height)
                );
                if (share > 0)
                    unsafe
                    {
                        ((uint*)target)[i] = Mixed(colors[i], colors[other], share);
                    }
            }
        });

        // For short steps: returns the other side's share of the colour, from how many of the surrounding pixels belong
        // to that side.
        float Corner(int i, int other)
        {
            var sides = away[i - 1] + away[i + 1] + away[i - width] + away[i + width];
            var corners = away[i - width - 1] + away[i - width + 1] + away[i + width - 1] + away[i + width + 1];
            var part = Math.Clamp(((2 * sides + corners) / 12 - away[i]) / (away[other] - away[i]), 0, 1);
            part *= part * (3 - 2 * part);
            return part * part * .8f;
        }

        // For long steps: finds both ends of the step, and returns the other side's share of the colour. The straight
        // line crosses the step in the middle.
        float Share(int i, int other, int along, int at, int size)
        {
            var middle = (away[i] + away[other]) / 2;
            var least = MathF.Abs(away[i] - away[other]) / 4;
            var (back, backEnd) = End(-along, at);
            var (on, onEnd) = End(along, size - 1 - at);
            var (near, end) = back < on ? (back, backEnd) : (on, onEnd);
            // Mix only the pixels on the side towards which the edge steps.
            return end < 0 == away[i] < middle ? 0 : .5f - near / (float)(back + on);

            (int Steps, float Change) End(int step, int room)
            {
                for (var steps = 1; ; steps++)
                {
                    var change = (away[i + step * steps] + away[other + step * steps]) / 2 - middle;
                    if (MathF.Abs(change) >= least || steps >= Math.Min(room, Longest))
                        return (steps, change);
                }
            }
        }
    }

    static uint Mixed(uint own, uint other, float share)
    {
        var mixed = 0u;
        for (var bit = 0; bit < 32; bit += 8)
            mixed |= (uint)MathF.Round(float.Lerp(own >> bit & 255, other >> bit & 255, share)) << bit;
        return mixed;
    }
}
