using System.Numerics;
using ArtTool.Models;
using ArtTool.Paint;
using ArtTool.Recipes;

namespace ArtTool.Map;

/// <summary>
/// Seamless ground textures of the world map, each several tiles wide. The game decides where one ends and the next
/// begins.
/// </summary>
sealed class Terrain
{
    /// <summary>How many tiles of the map a texture covers along one side.</summary>
    const int Tiles = 4;

    const int Side = 1024;

    sealed record Ground(string High, string Low, string Other, float Relief, float Patches)
    {
        /// <summary>Whether water stands in the hollows.</summary>
        public bool Wet { get; init; }

        /// <summary>Returns the height at a position, which is given in tiles. The last argument is the seed.</summary>
        public Func<float, float, int, float> Shape { get; init; } = (u, v, seed) => Rolling(u, v, 4, seed);
    }

    /// <summary>Returns layered noise with <paramref name="frequency"/> waves per tile.</summary>
    static float Layers(float u, float v, int frequency, int count, int seed) =>
        Noise.Layers(u * frequency, v * frequency, count, seed, frequency * Tiles);

    /// <summary>Returns the heights of wide, gentle ground with finer detail on it.</summary>
    static float Rolling(float u, float v, int frequency, int seed) =>
        Noise.Layers(u, v, 2, seed + 5, Tiles) * .5f + Layers(u, v, frequency, 4, seed) * .6f;

    static float Heads(float u, float v, int frequency, int seed) =>
        Noise.RoundBumps(u * frequency, v * frequency, seed, frequency * Tiles);

    /// <summary>Returns the heights of short grass in tufts, some higher than others.</summary>
    static float Turf(float u, float v, int seed) =>
        Rolling(u, v, 3, seed) * .45f + Heads(u, v, 22, seed) * .16f + Heads(u, v, 47, seed + 3) * .08f;

    static float Waves(float u, float v, int seed) =>
        MathF.Abs(Noise.Layers(u * 2 + Noise.At(u * 2, v * 2, seed + 9, 2 * Tiles) * .4f, v * 4, 3, seed, 4 * Tiles))
        * -.8f;

    static readonly Dictionary<string, Ground> grounds = new(StringComparer.Ordinal)
    {
        ["sea"] = new("#2A6480", "#1C4A66", "#347488", .32f, .6f) { Shape = Waves },
        ["lake"] = new("#3F8296", "#2F6A82", "#50929E", .32f, .5f) { Shape = Waves },
        ["beach"] = new("#E6D3A0", "#D6BF8A", "#EEDFB4", .2f, .5f),
        ["grass"] = new("#82A14E", "#6D9045", "#98AC58", .2f, .9f) { Shape = Turf },
        ["grasslow"] = new("#A3AF5C", "#8FA052", "#B4B568", .2f, .9f) { Shape = Turf },
        ["swamp"] = new("#71834C", "#566F42", "#7C7A48", .3f, 1.1f)
        {
            Shape = (u, v, s) => MathF.Max(-.16f, Rolling(u, v, 2, s)),
            Wet = true,
        },
        ["sandyland"] = new("#C9B57A", "#B5A46A", "#B3AE70", .22f, .9f) { Shape = Turf },
        ["dryland"] = new("#CBA774", "#B28E5E", "#D8BC8A", .3f, .7f)
        {
            Shape = (u, v, s) => Rolling(u, v, 3, s) * .7f + Heads(u, v, 26, s) * .08f + Heads(u, v, 9, s + 3) * .07f,
        },
        ["desert"] = new("#E4C48A", "#D6B278", "#ECD2A0", .34f, .3f)
        {
            Shape = (u, v, s) =>
                MathF.Sin((u * 1 + v * 2 + Noise.At(u, v, s, Tiles) * .9f) * MathF.Tau) * .09f
                + Rolling(u, v, 2, s) * .6f,
        },
        ["hill"] = new("#8A9C4C", "#718442", "#9A9658", .5f, .9f)
        {
            Shape = (u, v, s) => Heads(u, v, 2, s) * .3f + Rolling(u, v, 4, s) * .7f,
        },
        ["mountain"] = new("#857F62", "#6B7048", "#7C8A4A", .62f, 1.2f)
        {
            Shape = (u, v, s) => Rolling(u, v, 3, s) + Heads(u, v, 9, s) * .08f,
        },
        ["snow"] = new("#EEF2F7", "#DDE7F1", "#F8FAFC", .3f, .4f),
        ["snowmountain"] = new("#E8EDF4", "#C2CCDA", "#D8E0EA", .6f, .7f) { Shape = (u, v, s) => Rolling(u, v, 3, s) },
        ["jungle"] = new("#5E8A3E", "#47723A", "#6E9142", .32f, 1f)
        {
            Shape = (u, v, s) => Heads(u, v, 14, s) * .14f + Rolling(u, v, 4, s) * .6f,
        },
    };

    /// <summary>Draws a ground texture. Recipe: terrain KIND.</summary>
    public Picture Draw(Recipe recipe)
    {
        if (!grounds.TryGetValue(recipe.Word(0), out var ground))
            throw recipe.Fault($"there is no terrain \"{recipe.Word(0)}\"");
        var pixels = Paint(ground, recipe.Seed % 10000);
        return new(PixelPainter.Paint(Side, Side, (x, y) => CutToBytes(pixels[y * Side + x])));
    }

    static Vector4 CutToBytes(Vector3 color) => new(Vector3.Clamp(color, default, Vector3.One) * 255, 255);

    static Vector3[] Paint(Ground ground, int seed)
    {
        var heights = new float[Side * Side];
        Parallel.For(0, Side, y =>
        {
            for (var x = 0; x < Side; x++)
                heights[y * Side + x] = ground.Shape((float)x * Tiles / Side, (float)y * Tiles / Side, seed);
        });
        Vector3 high = Material.Hex(ground.High);
        Vector3 low = Material.Hex(ground.Low);
        Vector3 other = Material.Hex(ground.Other);
        var pixels = new Vector3[Side * Side];
        Parallel.For(0, Side, y =>
        {
            for (var x = 0; x < Side; x++)
            {
                float HeightAt(int dx, int dy) => heights[(y + dy + Side) % Side * Side + (x + dx + Side) % Side];
                float u = (float)x * Tiles / Side;
                float v = (float)y * Tiles / Side;
                var n = Vector3.Normalize(
                    new(
                        (HeightAt(-2, 0) - HeightAt(2, 0)) * ground.Relief * 9,
                        (HeightAt(0, -2) - HeightAt(0, 2)) * ground.Relief * 9,
                        1
                    )
                );
                // The map shows the texture standing on its corner, so its left side faces the upper left, where the
                // sun is.
                var light = Math.Clamp(Vector3.Dot(n, Vector3.Normalize(new(-.85f, .1f, .75f))) * 1.35f, 0, 1.6f);
                var h = Math.Clamp(HeightAt(0, 0) + .5f, 0, 1);
                var patch = Math.Clamp(
                    Noise.Layers(u * 1.5f, v * 1.5f, 4, seed + 40, 6) * ground.Patches * 1.6f + .25f,
                    0,
                    1
                );
                var color =
                    Vector3.Lerp(Vector3.Lerp(low, high, h), other, patch * .8f) * (.36f + .66f * light)
                    + new Vector3(.01f, .014f, .026f) * (1.4f - light);
                if (ground.Wet)
                    color = Vector3.Lerp(
                        color,
                        Material.Hex("#3F6468") * (.9f + patch * .25f),
                        Math.Clamp((-.1f - HeightAt(0, 0)) * 30, 0, 1) * .85f
                    );
                pixels[y * Side + x] = PixelPainter.ToScreenColor(color * (1 + (Noise.Cell(x, y, seed) - .5f) * .05f));
            }
        });
        return pixels;
    }

    /// <summary>
    /// Draws the texture that varies the ground over long distances, so that players don't see it repeat. Recipe:
    /// variation. Red is light and shade, as of hills; green makes the borders between grounds ragged; blue shifts the
    /// colours between warm and cold. Half is neutral.
    /// </summary>
    public Picture Variation(Recipe recipe)
    {
        const int size = 512;
        // The map shows this texture standing on its corner, with the sun at the upper left: light ground is higher
        // than the ground this far to its left.
        const float slope = .9f / 32;
        float HeightAt(float u, float v) => Noise.Layers(u * 5, v * 5, 5, 3, 5) * .8f;
        var bitmap = PixelPainter.Paint(size, size, (x, y) =>
        {
            float u = (float)x / size;
            float v = (float)y / size;
            float height = HeightAt(u, v);
            var lit = Math.Clamp((height - HeightAt(u + 1 - slope, v)) * 1.47f, -.22f, .22f);
            return CutToBytes(
                new(
                    .5f + height * .39f + lit,
                    .5f + Noise.Layers(u * 14, v * 14, 4, 60, 14) * .9f,
                    .5f + Noise.Layers(u * 4, v * 4, 4, 30, 4) * .8f
                )
            );
        });
        return new(bitmap);
    }
}
