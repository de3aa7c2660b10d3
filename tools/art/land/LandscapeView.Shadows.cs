namespace ArtTool.Land;

// The shadows that ridges cast on the land.
sealed partial class LandscapeView
{
    const int ShadowSide = 512;

    /// <summary>A coarse map of how much sunlight reaches each place, from 0 to 1.</summary>
    readonly float[] shadows = new float[ShadowSide * ShadowSide];

    /// <summary>Fills the coarse map that says how much sunlight reaches each place past the ridges.</summary>
    void CastShadows()
    {
        var heights = new float[ShadowSide * ShadowSide];
        Parallel.For(0, ShadowSide, j =>
        {
            for (var i = 0; i < ShadowSide; i++)
            {
                var (x, z) = GetWorldPosition(i, j);
                heights[j * ShadowSide + i] = land.Height(x, z, 7);
            }
        });
        Parallel.For(0, ShadowSide, j =>
        {
            for (var i = 0; i < ShadowSide; i++)
            {
                var (x, z) = GetWorldPosition(i, j);
                // Cells are larger far away, and need more tolerance. Otherwise a crest would cast dotted shadows on
                // itself.
                var light = 1f;
                var bias = 12 + z * .006f;
                for (var s = 1; s < 40 && light > 0; s++)
                {
                    var distance = 40 * s * (1 + s * .12f);
                    var rayHeight = heights[j * ShadowSide + i] + distance * air.SunFrom.Y + bias;
                    var (ci, cj) = GetCell(x + air.SunFrom.X * distance, z + air.SunFrom.Z * distance);
                    if (ci < 0 || cj < 0 || ci >= ShadowSide || cj >= ShadowSide)
                        break;
                    light = MathF.Min(
                        light,
                        .5f + (rayHeight - heights[(int)cj * ShadowSide + (int)ci]) / (distance * .12f)
                    );
                }
                shadows[j * ShadowSide + i] = Math.Clamp(light, 0, 1);
            }
        });
    }

    // Cells of the shadow map are small near the viewer and large far away, like the picture's perspective.
    (float X, float Z) GetWorldPosition(int i, int j)
    {
        var z = Near * .8f * MathF.Pow(Far / Near * 1.3f, j / (ShadowSide - 1f));
        return ((i / (ShadowSide - 1f) * 2 - 1) * ViewTangent * 1.15f * z, z);
    }

    (float I, float J) GetCell(float x, float z)
    {
        if (z <= 0)
            return (-1, -1);
        return (
            (x / (ViewTangent * 1.15f * z) + 1) / 2 * (ShadowSide - 1),
            MathF.Log(z / (Near * .8f)) / MathF.Log(Far / Near * 1.3f) * (ShadowSide - 1)
        );
    }

    float Shadow(float x, float z)
    {
        var (i, j) = GetCell(x, z);
        i = Math.Clamp(i, 0, ShadowSide - 1.01f);
        j = Math.Clamp(j, 0, ShadowSide - 1.01f);
        int ci = (int)i;
        int cj = (int)j;
        float u = i - ci;
        float v = j - cj;
        float At(int a, int b) => shadows[b * ShadowSide + a];
        return (At(ci, cj) * (1 - u) + At(ci + 1, cj) * u) * (1 - v)
            + (At(ci, cj + 1) * (1 - u) + At(ci + 1, cj + 1) * u) * v;
    }
}
