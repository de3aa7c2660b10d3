using System.Numerics;
using ArtTool.Models;
using ArtTool.Paint;
using ArtTool.Recipes;
using SkiaSharp;

namespace ArtTool.Map;

/// <summary>
/// Mountains and hills of the world map. Each is a height field, seen from the same angle as everything else on the
/// map, and fades into the ground at its foot.
/// </summary>
static class Peaks
{
    const int Grid = 512;

    /// <summary>
    /// The factor by which heights are foreshortened, because the camera looks down by 30 degrees. <see cref="Depth"/>
    /// is the factor for depths.
    /// </summary>
    const float Rise = .866f;

    const float Depth = .5f;
    static readonly Vector3 sun = Vector3.Normalize(new(-.8f, .75f, -.25f));

    /// <summary>
    /// Draws a mountain. Recipe: peak [high=.6] [rough=.5] [tops=1] [snow=HEIGHT] [grass=HEIGHT] [rock=#hex]
    /// [green=#hex]. Heights are fractions of the picture's width.
    /// </summary>
    public static Picture Draw(Recipe r)
    {
        var size = r.Numbers(r.Text("size", "260x220"));
        int width = (int)size[0] * Picture.Scale;
        int height = (int)size[1] * Picture.Scale;
        float high = r.Number("high", .6f);
        float rough = r.Number("rough", .5f);
        float snow = r.Number("snow", 9);
        float grass = r.Number("grass", .1f);
        float stretch = r.Number("wide", 1);
        var tops = r.Count("tops", 1);
        var seed = r.Seed % 10000;
        Vector3 rock = Material.Hex(r.Text("rock", "#8E8478"));
        Vector3 dark = rock * .62f;
        Vector3 green = Material.Hex(r.Text("green", "#6C8245"));
        Vector3 white = Material.Hex("#EEF3FA");
        var heights = Heights(high, rough, tops, stretch, seed);

        float At(float x, float z)
        {
            float u = Math.Clamp((x + .5f) * Grid, 0, Grid - 1.01f);
            float v = Math.Clamp((z + .5f) * Grid, 0, Grid - 1.01f);
            int i = (int)u;
            int j = (int)v;
            var a = u - i;
            var b = v - j;
            return (heights[j * Grid + i] * (1 - a) + heights[j * Grid + i + 1] * a) * (1 - b)
                + (heights[(j + 1) * Grid + i] * (1 - a) + heights[(j + 1) * Grid + i + 1] * a) * b;
        }

        Vector4 Seen(float x, float z)
        {
            const float step = 1.5f / Grid;
            var h = At(x, z);
            var n = Vector3.Normalize(
                new(At(x - step, z) - At(x + step, z), 2 * step, At(x, z - step) - At(x, z + step))
            );
            var light = MathF.Max(0, Vector3.Dot(n, sun));
            for (var i = 1; i < 24 && light > 0; i++)
            {
                var far = i * .014f;
                var over = At(x + sun.X * far, z + sun.Z * far) - (h + sun.Y * far);
                if (over > 0)
                    light *= MathF.Max(0, 1 - over * 60);
            }
            var grain = Noise.Layers(x * 26 + 50, z * 26 + 50, 3, seed + 3, 256);
            var steep = 1 - n.Y;
            var color = Vector3.Lerp(rock, dark, Math.Clamp(steep * 1.2f + grain * .7f, 0, 1));
            color = Vector3.Lerp(
                color,
                green * (1 + grain * .35f),
                Math.Clamp((grass + grain * .1f - h) * 14, 0, 1) * Math.Clamp(1.5f - steep * 2.2f, 0, 1)
            );
            color = Vector3.Lerp(
                color,
                white,
                Math.Clamp((h - snow + grain * .12f) * 16, 0, 1) * Math.Clamp(1.8f - steep * 2.1f, 0, 1)
            );
            var lit =
                color * (light * new Vector3(1.02f, .94f, .8f) + (n.Y * .5f + .5f) * new Vector3(.28f, .33f, .43f));
            return new(lit, Math.Clamp(h * 34 - .12f, 0, 1));
        }

        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var to = bitmap.GetPixels();
        // Each column is drawn from the front to the back; what is nearer hides what lies behind.
        Parallel.For(0, width, px =>
        {
            var column = new Vector4[height];
            const int fine = 3;
            var top = -1f;
            for (var step = 0; step < height * fine * 2; step++)
            {
                var z = -.5f + step / (height * fine * 2f);
                var x = (px + .5f) / width - .5f;
                var up = (z + .5f) * Depth * width + At(x, z) * Rise * width;
                if (up <= top)
                    continue;
                var seen = Seen(x, z);
                for (var y = (int)MathF.Max(0, top); y <= up && y < height; y++)
                    if (y > top)
                        column[y] = seen;
                top = up;
            }
            for (var y = 0; y < height; y++)
            {
                var c = column[y];
                unsafe
                {
                    var p = (byte*)to + ((height - 1 - y) * width + px) * 4;
                    for (var i = 0; i < 3; i++)
                        p[i] = (byte)(MathF.Pow(Math.Clamp(c[i], 0, 1), 1 / 2.2f) * c.W * 255);
                    p[3] = (byte)(c.W * 255);
                }
            }
        });
        return new(bitmap, PivotY: .5f * Depth * width / height);
    }

    static float[] Heights(float high, float rough, int tops, float stretch, int seed)
    {
        var heights = new float[Grid * Grid];
        Parallel.For(0, Grid, j =>
        {
            for (var i = 0; i < Grid; i++)
            {
                float x = i / (Grid - 1f) - .5f;
                float z = j / (Grid - 1f) - .5f;
                float sum = 0;
                for (var t = 0; t < tops; t++)
                {
                    var turn = t * 2.4f + seed;
                    var away = tops == 1 ? 0 : .17f;
                    var size = t == 0 ? 1 : .72f - t * .08f;
                    float dx = (x - MathF.Cos(turn) * away) / stretch;
                    float dz = z - MathF.Sin(turn) * away * .8f;
                    var far =
                        MathF.Sqrt(dx * dx + dz * dz)
                        * (1 + Noise.Layers(x * 5 + 50 + t * 9, z * 5 + 50, 3, seed + t, 256) * .55f);
                    var slope = MathF.Max(0, 1 - far / (.38f * size + .03f));
                    sum = MathF.Max(sum, slope * (.55f + .45f * slope) * size);
                }
                var ridge = 0f;
                for (int o = 0, often = 5; o < 5; o++, often *= 2)
                    ridge +=
                        (1 - MathF.Abs(Noise.At(x * often + 50, z * often + 50, seed + 20 + o, 256)) * 2) / (1 << o);
                var edge = Math.Clamp((.5f - MathF.Max(MathF.Abs(x), MathF.Abs(z))) * 9, 0, 1);
                heights[j * Grid + i] = MathF.Max(0, sum * high * edge * (1 + (ridge * .5f - .55f) * rough));
            }
        });
        return heights;
    }
}
