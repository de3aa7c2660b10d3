using System.Numerics;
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

    /// <summary>Height over the water.</summary>
    public float Height(float x, float z, int detail)
    {
        var middle = Bend * MathF.Sin(z * .00022f) + 260 * MathF.Sin(z * .0011f + Seed);
        var aside = MathF.Abs(x - middle);
        var open = Smooth(Valley * (.35f + z * .00006f), Valley * (1.5f + z * .00012f), aside);
        // Sharp crests: layers of folded noise, each weaker where the one before is low.
        float ridge = 0, weight = 1, size = 1, carry = 1, all = 0;
        for (var i = 0; i < detail; i++)
        {
            var n = 1 - MathF.Abs(Noise.At(x * .00021f * size + 7.3f, z * .00021f * size, Seed * 31 + i)) * 1.55f;
            n = MathF.Max(0, n);
            n *= n * carry;
            carry = Math.Clamp(n * 1.7f, 0, 1);
            ridge += n * weight;
            all += weight;
            weight *= .48f;
            size *= 2.07f;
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
