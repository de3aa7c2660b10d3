using System.Numerics;
using ArtTool.Paint;

namespace ArtTool.Land;

// Paints the water, which mirrors everything that is painted before it.
sealed partial class LandscapeView
{
    /// <summary>The finished colours of the water.</summary>
    readonly Vector3[] mirrored = new Vector3[width * height];

    /// <summary>For each pixel of water, the row that it mirrors; -1 if that lies above the picture.</summary>
    readonly int[] shownRows = new int[width * height];

    /// <summary>Finds out which row each pixel of water mirrors.</summary>
    void FindMirroredRows(int x, Vector3[] pixels, float[] depth)
    {
        float Waterline(int row) =>
            depth[row * width + x] == float.MaxValue
                ? Horizon * height
                : Horizon * height + EyeHeight / depth[row * width + x] * Focal;
        // A pixel is mirrored as far below its waterline as it stands above it. Where several meet, the nearest one
        // hides the others.
        var source = new int[height];
        for (var row = 0; row < height; row++)
        {
            if (pixels[row * width + x].X < 0)
                continue;
            var mirrorRow = (int)(2 * Waterline(row) - row);
            if (mirrorRow <= row || mirrorRow >= height || pixels[mirrorRow * width + x].X >= 0)
                continue;
            if (source[mirrorRow] == 0 || depth[row * width + x] <= depth[source[mirrorRow] * width + x])
                source[mirrorRow] = row;
        }
        var last = 0;
        for (var row = 1; row < height; row++)
        {
            if (pixels[row * width + x].X < 0)
                last = shownRows[row * width + x] =
                    source[row] > 0 ? source[row]
                    : row > 2 * Horizon * height ? -1
                    : last;
            else if (Waterline(row) - row < 4)
                last = row;
        }
    }

    /// <summary>Paints the water with what it mirrors, distorted by small waves.</summary>
    void PaintWater(int x, Vector3[] pixels, float[] depth)
    {
        var across = (x + .5f - width / 2f) / Focal;
        for (var row = 1; row < height; row++)
        {
            if (pixels[row * width + x].X >= 0)
                continue;
            var z = depth[row * width + x];
            var wave = Noise.Layers(across * z * .02f, z * .07f, 3, 60);
            var nearness = height / 1440f * Math.Clamp((row / (height * Horizon) - 1) * 2.4f, 0, 1);
            var stretch = wave * 34 * nearness;
            // Distort sideways as well. Otherwise the reflections of upright edges would be perfectly straight.
            var sidewaysShift = (int)(Noise.Layers(across * z * .008f, z * .35f, 2, 61) * 48 * nearness);
            var mirroredColumn = Math.Clamp(x + sidewaysShift, 0, width - 1);
            var mirroredRow = shownRows[Math.Clamp(row + (int)stretch, 1, height - 1) * width + mirroredColumn];
            if (mirroredRow == 0)
                (mirroredRow, mirroredColumn) = (shownRows[row * width + x], x);
            var reflection = mirroredRow < 0 ? new(-1) : pixels[mirroredRow * width + mirroredColumn];
            if (reflection.X < 0)
                reflection = Sky(across, (row + stretch - Horizon * height) / Focal);
            var viewDirection = Vector3.Normalize(new(across, -(row - Horizon * height) / Focal, 1));
            var fresnel = .25f + .75f * MathF.Pow(1 + viewDirection.Y, 4);
            var glitter =
                MathF.Pow(
                    MathF.Max(
                        0,
                        Vector3.Dot(
                            Vector3.Normalize(new(across + wave * .05f, -viewDirection.Y + wave * .12f, 1)),
                            air.SunFrom
                        )
                    ),
                    220
                ) * 1.4f;
            var waterColor = air.Ambient * new Vector3(.1f, .22f, .26f);
            mirrored[row * width + x] = Haze(
                Vector3.Lerp(waterColor, reflection * .92f, fresnel) + air.Sun * glitter * .5f,
                across,
                z,
                0
            );
        }
    }
}
