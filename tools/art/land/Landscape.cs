using System.Numerics;
using System.Runtime.Intrinsics;
using ArtTool.Paint;

namespace ArtTool.Land;

/// <summary>The ground of a painted view: metres, the eye stands at the origin and looks along z.</summary>
sealed class Landscape
{
    public int Seed { get; init; } = 1;
    /// <summary>Height of the far mountains.</summary>
    public float Peaks { get; init; } = 2600;
    /// <summary>Height of the hills between them and the eye.</summary>
    public float Hills { get; init; } = 420;
    /// <summary>Half the width of the valley that leads into the picture.</summary>
    public float Valley { get; init; } = 900;
    /// <summary>Where the valley leads, metres to the side at the foot of the mountains.</summary>
    public float Bend { get; init; } = 900;

    /// <summary>How far the whole country is lifted out of the water.</summary>
    public float Rise { get; init; }

    /// <summary>So far from the eye lies open, trampled ground without woods.</summary>
    public float Field { get; init; }
    public Cover Cover { get; init; } = new();
    /// <summary>Half the width of a road that winds over the field, in metres; 0 for none.</summary>
    public float Road { get; init; }

    /// <summary>Of the folds, each finer than the one before.</summary>
    static readonly float[] sizes = Sizes();

    static float[] Sizes()
    {
        var all = new float[12];
        all[0] = 1;
        for (var i = 1; i < all.Length; i++) all[i] = all[i - 1] * 2.07f;
        return all;
    }

    /// <summary>Height over the water.</summary>
    public float Height(float x, float z, int detail)
    {
        var middle = Bend * MathF.Sin(z * .00022f) + 260 * MathF.Sin(z * .0011f + Seed);
        var aside = MathF.Abs(x - middle);
        var open = Smooth(Valley * (.35f + z * .00006f), Valley * (1.5f + z * .00012f), aside);
        // Sharp crests: layers of folded noise, each weaker where the one before is low.
        float ridge = 0, weight = 1, carry = 1, all = 0;
        var first = Vector256.Create<float>(sizes);
        var folds = Noise.At(first * (x * .00021f) + Vector256.Create(7.3f), first * (z * .00021f), Vector256<int>.Indices + Vector256.Create(Seed * 31));
        for (var i = 0; i < detail; i++)
        {
            var fold = i < Vector256<float>.Count ? folds[i] : Noise.At(x * .00021f * sizes[i] + 7.3f, z * .00021f * sizes[i], Seed * 31 + i);
            var n = 1 - MathF.Abs(fold) * 1.55f;
            n = MathF.Max(0, n);
            n *= n * carry;
            carry = Math.Clamp(n * 1.7f, 0, 1);
            ridge += n * weight;
            all += weight;
            weight *= .48f;
        }
        ridge /= all;
        var far = Smooth(5200, 15000, z);
        var hills = (Noise.Layers(x * .0005f, z * .0005f, Math.Min(detail, 6), Seed + 50) * .5f + .5f) * Hills;
        var ground = hills * (.25f + .75f * open) + ridge * Peaks * far * (.25f + .75f * open) + ridge * Hills * 1.5f * open;
        return ground + Rise - 95 - 60 * (1 - open) * (1 - far * .7f);
    }

    static float Smooth(float from, float to, float v)
    {
        var t = Math.Clamp((v - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
