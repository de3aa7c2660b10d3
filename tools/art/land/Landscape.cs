using System.Runtime.Intrinsics;
using ArtTool.Paint;

namespace ArtTool.Land;

/// <summary>The terrain of a painted view, in metres. The viewer stands at the origin and looks along z.</summary>
sealed class Landscape
{
    public int Seed { get; init; } = 1;

    /// <summary>Height of the far mountains, in metres.</summary>
    public float Peaks { get; init; } = 2600;

    /// <summary>Height of the hills between the viewer and the mountains, in metres.</summary>
    public float Hills { get; init; } = 420;

    /// <summary>Half the width of the valley that leads into the picture, in metres.</summary>
    public float Valley { get; init; } = 900;

    /// <summary>How far the valley bends to the side on its way to the mountains, in metres.</summary>
    public float Bend { get; init; } = 900;

    /// <summary>Metres by which the whole terrain is raised above the water.</summary>
    public float Rise { get; init; }

    /// <summary>Distance up to which the ground is an open, trampled field without woods, in metres.</summary>
    public float Field { get; init; }

    public GroundCover Cover { get; init; } = new();

    /// <summary>Half the width of a road that winds over the field, in metres; 0 for none.</summary>
    public float Road { get; init; }

    /// <summary>Frequencies of the noise layers in <see cref="Height"/>, from coarse to fine.</summary>
    static readonly float[] sizes = Sizes();

    static float[] Sizes()
    {
        var frequencies = new float[12];
        frequencies[0] = 1;
        for (var i = 1; i < frequencies.Length; i++)
            frequencies[i] = frequencies[i - 1] * 2.07f;
        return frequencies;
    }

    /// <summary>Returns the height above the water, in metres.</summary>
    /// <param name="detail">Number of noise layers for the ridges.</param>
    public float Height(float x, float z, int detail)
    {
        var valleyX = Bend * MathF.Sin(z * .00022f) + 260 * MathF.Sin(z * .0011f + Seed);
        var valleyDistance = MathF.Abs(x - valleyX);
        var openness = Easing.Smooth(Valley * (.35f + z * .00006f), Valley * (1.5f + z * .00012f), valleyDistance);
        // Folded noise gives sharp crests. Each layer is weaker where the previous one is low, so that only the crests
        // are rugged.
        float ridge = 0;
        float weight = 1;
        float previousCrest = 1;
        float totalWeight = 0;
        var first = Vector256.Create<float>(sizes);
        var folds = Noise.At(
            first * (x * .00021f) + Vector256.Create(7.3f),
            first * (z * .00021f),
            Vector256<int>.Indices + Vector256.Create(Seed * 31)
        );
        for (var i = 0; i < detail; i++)
        {
            var fold =
                i < Vector256<float>.Count
                    ? folds[i]
                    : Noise.At(x * .00021f * sizes[i] + 7.3f, z * .00021f * sizes[i], Seed * 31 + i);
            var crest = 1 - MathF.Abs(fold) * 1.55f;
            crest = MathF.Max(0, crest);
            crest *= crest * previousCrest;
            previousCrest = Math.Clamp(crest * 1.7f, 0, 1);
            ridge += crest * weight;
            totalWeight += weight;
            weight *= .48f;
        }
        ridge /= totalWeight;
        var mountainShare = Easing.Smooth(5200, 15000, z);
        var hills = (Noise.Layers(x * .0005f, z * .0005f, Math.Min(detail, 6), Seed + 50) * .5f + .5f) * Hills;
        var ground =
            hills * (.25f + .75f * openness)
            + ridge * Peaks * mountainShare * (.25f + .75f * openness)
            + ridge * Hills * 1.5f * openness;
        return ground + Rise - 95 - 60 * (1 - openness) * (1 - mountainShare * .7f);
    }
}
