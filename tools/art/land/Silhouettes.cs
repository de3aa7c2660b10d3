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
    const float MinDepthChange = .09f;

    /// <summary>How far the ends of a step are searched, in pixels. Longer steps look level anyway.</summary>
    const int MaxStepLength = 24;

    public static void Smooth(SKBitmap picture, float[] depth)
    {
        int width = picture.Width;
        int height = picture.Height;
        var logDepth = new float[depth.Length];
        for (var i = 0; i < logDepth.Length; i++)
            logDepth[i] = MathF.Log(MathF.Min(depth[i], LandscapeView.SkyFar));
        var colors = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan()).ToArray();
        var target = picture.GetPixels();
        Parallel.For(1, height - 1, y =>
        {
            for (var x = 1; x < width - 1; x++)
            {
                var i = y * width + x;
                float up = MathF.Abs(logDepth[i - width] - logDepth[i]);
                float down = MathF.Abs(logDepth[i + width] - logDepth[i]);
                float left = MathF.Abs(logDepth[i - 1] - logDepth[i]);
                float right = MathF.Abs(logDepth[i + 1] - logDepth[i]);
                var isLevel = MathF.Max(up, down) >= MathF.Max(left, right);
                if (MathF.Max(MathF.Max(up, down), MathF.Max(left, right)) < MinDepthChange)
                    continue;
                int other;
                if (isLevel)
                    other = up >= down ? i - width : i + width;
                else
                    other = left >= right ? i - 1 : i + 1;
                var share = MathF.Max(
                    Corner(i, other),
                    isLevel ? Share(i, other, 1, x, width) : Share(i, other, width, y, height)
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
            var sides = logDepth[i - 1] + logDepth[i + 1] + logDepth[i - width] + logDepth[i + width];
            var corners =
                logDepth[i - width - 1] + logDepth[i - width + 1] + logDepth[i + width - 1] + logDepth[i + width + 1];
            var part = Math.Clamp(((2 * sides + corners) / 12 - logDepth[i]) / (logDepth[other] - logDepth[i]), 0, 1);
            part *= part * (3 - 2 * part);
            return part * part * .8f;
        }

        // For long steps: finds both ends of the step, and returns the other side's share of the colour. The straight
        // line crosses the step in the middle.
        float Share(int i, int other, int direction, int position, int size)
        {
            var middle = (logDepth[i] + logDepth[other]) / 2;
            var minChange = MathF.Abs(logDepth[i] - logDepth[other]) / 4;
            var (stepsBack, backEnd) = End(-direction, position);
            var (stepsOn, onEnd) = End(direction, size - 1 - position);
            var (near, end) = stepsBack < stepsOn ? (stepsBack, backEnd) : (stepsOn, onEnd);
            // Mix only the pixels on the side towards which the edge steps.
            return end < 0 == logDepth[i] < middle ? 0 : .5f - near / (float)(stepsBack + stepsOn);

            (int Steps, float Change) End(int step, int maxSteps)
            {
                for (var steps = 1; ; steps++)
                {
                    var change = (logDepth[i + step * steps] + logDepth[other + step * steps]) / 2 - middle;
                    if (MathF.Abs(change) >= minChange || steps >= Math.Min(maxSteps, MaxStepLength))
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
