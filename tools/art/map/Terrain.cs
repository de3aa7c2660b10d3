using System.Numerics;
using ArtTool.Models;
using ArtTool.Paint;
using ArtTool.Recipes;
using SkiaSharp;

namespace ArtTool.Map;

/// <summary>
/// Ground of the world map. A sheet holds 4 x 4 cells, numbered down its columns; cell k covers the corners whose bits are set in k:
/// 1 top left, 2 top right, 4 bottom left, 8 bottom right. All cells show the same ground, which joins at every side.
/// </summary>
sealed class Terrain
{
    const int Cell = 256;

    sealed record Ground(string High, string Low, string Other, float Relief, float Patches)
    {
        /// <summary>Height at a place of the cell, 0 to 1 along each side.</summary>
        public Func<float, float, int, float> Shape { get; init; } = (u, v, seed) => Noise.Layers(u * 6, v * 6, 4, seed, 6);
        /// <summary>How soft the ground ends, and how ragged.</summary>
        public float Soft { get; init; } = .12f;
        public float Ragged { get; init; } = .5f;
        public string Rim { get; init; } = "";
    }

    static float Ridged(float u, float v, int often, int seed)
    {
        float sum = 0, weight = 1, carry = 1;
        for (var i = 0; i < 5; i++)
        {
            var n = MathF.Max(0, 1 - MathF.Abs(Noise.At(u * often, v * often, seed + i, often)) * 1.7f);
            n *= n * carry;
            carry = Math.Clamp(n * 1.8f, 0, 1);
            sum += n * weight;
            weight *= .5f;
            often *= 2;
        }
        return sum * .8f;
    }

    static float Heads(float u, float v, int often, int seed) => Noise.Heads(u * often, v * often, seed, often);

    static float Waves(float u, float v, int seed) =>
        MathF.Abs(Noise.Layers(u * 4 + Noise.At(u * 4, v * 4, seed + 9, 4) * .4f, v * 8, 3, seed, 8)) * -.8f;

    static readonly Dictionary<string, Ground> grounds = new(StringComparer.Ordinal)
    {
        ["deepsea"] = new("#1E4F6C", "#183F5A", "#28607C", .3f, .6f) { Shape = Waves, Soft = .6f },
        ["shallowsea"] = new("#3D8494", "#317386", "#539AA2", .34f, .6f) { Shape = Waves, Soft = .6f },
        ["lake"] = new("#35788F", "#285F7C", "#4A8E9E", .45f, .5f) { Shape = Waves, Rim = "#C9BE96" },
        ["river"] = new("#3C82A0", "#2C6A8A", "#5798AE", .5f, .5f) { Shape = Waves, Rim = "#C9BE96" },
        ["beach"] = new("#D8C79C", "#C6B386", "#E2D4B0", .3f, .5f) { Soft = .4f },
        ["grass"] = new("#71894A", "#5B7740", "#7F9150", .38f, .9f) { Shape = (u, v, s) => Noise.Layers(u * 5, v * 5, 4, s, 5) * .8f + Heads(u, v, 40, s) * .12f, Soft = .5f },
        ["grasslow"] = new("#93995A", "#7F8A4C", "#A39E62", .34f, .9f) { Shape = (u, v, s) => Noise.Layers(u * 5, v * 5, 4, s, 5) * .8f + Heads(u, v, 36, s) * .1f, Soft = .5f },
        ["swamp"] = new("#5C6A45", "#41563F", "#65603F", .5f, 1.3f) { Shape = (u, v, s) => MathF.Max(-.1f, Noise.Layers(u * 5, v * 5, 4, s, 5)), Soft = .4f },
        ["sandyland"] = new("#B9A872", "#A39662", "#A3A066", .34f, .9f) { Soft = .5f },
        ["dryland"] = new("#AC9368", "#967F58", "#B7A27A", .45f, .7f) { Shape = (u, v, s) => -MathF.Pow(MathF.Max(0, 1 - MathF.Abs(Noise.At(u * 9, v * 9, s, 9)) * 7), 2) * .2f + Noise.Layers(u * 5, v * 5, 3, s, 5) * .5f, Soft = .4f },
        ["desert"] = new("#D6B57E", "#C5A068", "#DFC494", .62f, .3f) { Shape = (u, v, s) => MathF.Sin((u * 2 + v * 5 + Noise.At(u * 3, v * 3, s, 3) * .8f) * MathF.Tau) * .1f + Noise.Layers(u * 3, v * 3, 2, s, 3) * .4f, Soft = .35f },
        ["hill"] = new("#828A50", "#667242", "#8F8458", 1.1f, .9f) { Shape = (u, v, s) => Heads(u, v, 3, s) * .5f + Noise.Layers(u * 6, v * 6, 4, s, 6) * .35f, Soft = .35f },
        ["mountain"] = new("#968C80", "#716A62", "#7E7660", 1.9f, .8f) { Shape = (u, v, s) => Ridged(u, v, 3, s), Ragged = .7f, Soft = .25f },
        ["snow"] = new("#E6EBF2", "#D5DFEA", "#F2F5F9", .4f, .4f) { Soft = .4f },
        ["snowmountain"] = new("#E8EDF4", "#A9B3C2", "#D5DDE8", 1.9f, .7f) { Shape = (u, v, s) => Ridged(u, v, 3, s), Ragged = .7f, Soft = .25f },
        ["jungle"] = new("#4B7240", "#2E5231", "#5E7E42", 1.15f, 1f) { Shape = (u, v, s) => Heads(u, v, 13, s) * .5f + Noise.Layers(u * 4, v * 4, 3, s, 4) * .5f, Ragged = .8f, Soft = .2f },
    };

    /// <summary>terrain KIND</summary>
    public Picture Draw(Recipe r)
    {
        if (!grounds.TryGetValue(r.Word(0), out var ground)) throw r.Fault($"there is no terrain \"{r.Word(0)}\"");
        var seed = r.Seed % 10000;
        var cell = Paint(ground, seed);
        var rim = ground.Rim == "" ? default : Screen(Matter.Hex(ground.Rim));
        var sheet = new SKBitmap(new SKImageInfo(Cell * 4, Cell * 4, SKColorType.Rgba8888, SKAlphaType.Premul));
        var to = sheet.GetPixels();
        Parallel.For(0, 16, k =>
        {
            for (var y = 0; y < Cell; y++)
                for (var x = 0; x < Cell; x++)
                {
                    float u = (x + .5f) / Cell, v = (y + .5f) / Cell;
                    var cover = Cover(k, u, v, ground, seed);
                    var color = cell[y * Cell + x];
                    if (ground.Rim != "" && k != 15) color = Vector3.Lerp(rim, color, Math.Clamp(cover * 2.2f - .9f, 0, 1));
                    var alpha = k == 15 ? 1 : Math.Clamp(ground.Rim != "" ? cover * 2.2f : cover, 0, 1);
                    unsafe
                    {
                        var p = (byte*)to + ((k % 4 * Cell + y) * Cell * 4 + k / 4 * Cell + x) * 4;
                        p[0] = (byte)(color.X * alpha * 255); p[1] = (byte)(color.Y * alpha * 255); p[2] = (byte)(color.Z * alpha * 255); p[3] = (byte)(alpha * 255);
                    }
                }
        });
        return new(sheet);
    }

    /// <summary>Between the covered corners and the others runs a ragged line that meets its neighbours at every side.</summary>
    static float Cover(int corners, float u, float v, Ground ground, int seed)
    {
        float Corner(int bit) => (corners & bit) != 0 ? 1 : 0;
        float Ease(float t) => t * t * (3 - 2 * t);
        float a = Corner(1) + (Corner(2) - Corner(1)) * Ease(u), b = Corner(4) + (Corner(8) - Corner(4)) * Ease(u);
        var inside = a + (b - a) * Ease(v) + Noise.Layers(u * 5, v * 5, 3, seed + 70, 5) * ground.Ragged * .55f;
        return Math.Clamp((inside - .5f) / ground.Soft + .5f, 0, 1);
    }

    static Vector3[] Paint(Ground ground, int seed)
    {
        var heights = new float[Cell * Cell];
        Parallel.For(0, Cell, y => { for (var x = 0; x < Cell; x++) heights[y * Cell + x] = ground.Shape((float)x / Cell, (float)y / Cell, seed); });
        Vector3 high = Matter.Hex(ground.High), low = Matter.Hex(ground.Low), other = Matter.Hex(ground.Other);
        var pixels = new Vector3[Cell * Cell];
        Parallel.For(0, Cell, y =>
        {
            for (var x = 0; x < Cell; x++)
            {
                float At(int dx, int dy) => heights[(y + dy + Cell) % Cell * Cell + (x + dx + Cell) % Cell];
                float u = (float)x / Cell, v = (float)y / Cell;
                var n = Vector3.Normalize(new((At(-2, 0) - At(2, 0)) * ground.Relief * 9, (At(0, -2) - At(0, 2)) * ground.Relief * 9, 1));
                // On the map the cell stands on its corner, so its left side faces the upper left, where the sun is.
                var light = Math.Clamp(Vector3.Dot(n, Vector3.Normalize(new(-.85f, .1f, .75f))) * 1.35f, 0, 1.6f);
                var h = Math.Clamp(At(0, 0) + .5f, 0, 1);
                var patch = Math.Clamp(Noise.Layers(u * 3, v * 3, 3, seed + 40, 3) * ground.Patches * 1.6f + .25f, 0, 1);
                var color = Vector3.Lerp(Vector3.Lerp(low, high, h), other, patch * .8f) * (.36f + .66f * light) + new Vector3(.01f, .014f, .026f) * (1.4f - light);
                pixels[y * Cell + x] = Screen(color * (1 + (Noise.Cell(x, y, seed) - .5f) * .05f));
            }
        });
        return pixels;
    }

    static Vector3 Screen(Vector3 c) => new(MathF.Pow(Math.Clamp(c.X, 0, 1), 1 / 2.2f), MathF.Pow(Math.Clamp(c.Y, 0, 1), 1 / 2.2f), MathF.Pow(Math.Clamp(c.Z, 0, 1), 1 / 2.2f));

    /// <summary>variation: light and shade over a wide stretch of land, to multiply the ground with, so that nobody sees its cells repeat. Grey leaves it as it is.</summary>
    public Picture Variation(Recipe r)
    {
        const int size = 512;
        var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var to = bitmap.GetPixels();
        Parallel.For(0, size, y =>
        {
            for (var x = 0; x < size; x++)
            {
                float u = (float)x / size, v = (float)y / size;
                var light = .5f + Noise.Layers(u * 5, v * 5, 5, 3, 5) * .28f;
                var warm = Noise.Layers(u * 4, v * 4, 4, 30, 4) * .07f;
                unsafe
                {
                    var p = (byte*)to + (y * size + x) * 4;
                    p[0] = (byte)(Math.Clamp(light + warm, 0, 1) * 255); p[1] = (byte)(Math.Clamp(light, 0, 1) * 255); p[2] = (byte)(Math.Clamp(light - warm, 0, 1) * 255); p[3] = 255;
                }
            }
        });
        return new(bitmap);
    }
}
