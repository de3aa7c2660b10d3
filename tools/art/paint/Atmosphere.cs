using System.Numerics;
using ArtTool.Recipes;
using SkiaSharp;

namespace ArtTool.Paint;

/// <summary>Pictures that move over a painted landscape: mist, light, clouds and birds.</summary>
sealed class Atmosphere(Palette colors)
{
    /// <summary>
    /// Draws mist. Recipe: mist COLOR [size=1280x240] [wisps=3]. Its left edge continues its right one, so it can drift
    /// endlessly.
    /// </summary>
    public Picture Mist(Recipe recipe)
    {
        var (width, height) = recipe.Size("1280x240");
        var color = colors[recipe.Word(0, "parch")];
        int wisps = recipe.Count("wisps", 3);
        return Fill(width, height, color, (x, y) =>
        {
            float u = (float)x / width * wisps;
            float v = (float)y / height;
            var density = Noise.Layers(u, v * 1.3f, 5, recipe.Seed % 1000, wisps) * 1.4f + .42f;
            var fade = MathF.Sin(v * MathF.PI);
            return density * fade * fade;
        });
    }

    /// <summary>
    /// Draws a wall of clouds with a billowing right edge, or with "left" a billowing left one. Recipe: bank [left]
    /// [size=960x600].
    /// </summary>
    public Picture Bank(Recipe recipe)
    {
        var (width, height) = recipe.Size("960x600");
        int seed = recipe.Seed % 1000;
        const float edgeWidth = .26f;
        const float heapsPerHeight = 3.3f;
        const float relief = 3.6f;
        SKColor lit = Brush.Mix(colors["goldhi"], SKColors.White, .5f);
        SKColor middle = Brush.Mix(colors["iron"], colors["parch"], .45f);
        SKColor dark = Brush.Mix(colors["slate4"], colors["iron"], .3f);
        var heights = new float[width * height];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
                heights[y * width + x] = Billow(
                    (float)x / height * heapsPerHeight,
                    (float)y / height * heapsPerHeight,
                    seed
                );
        });
        float HeightAt(int x, int y) => heights[Math.Clamp(y, 0, height - 1) * width + Math.Clamp(x, 0, width - 1)];
        var isMirrored = recipe.Word(0) == "left";
        return new(PixelPainter.Paint(width, height, (x, y) => ColorAt(isMirrored ? width - 1 - x : x, y)));

        Vector4 ColorAt(int x, int y)
        {
            var here = HeightAt(x, y);
            // Light comes from the upper left, and little of it reaches the hollows.
            var slope = (here - HeightAt(x - 3, y - 6)) + (here - HeightAt(x - 1, y - 2)) * .6f;
            var bright = Math.Clamp(.12f + here * .62f + slope * relief, 0, 1);
            var color = bright < .5f ? Brush.Mix(dark, middle, bright * 2) : Brush.Mix(middle, lit, bright * 2 - 1);
            var alpha = Math.Clamp(((1 - (float)x / width) / edgeWidth - 1 + here * .9f) * 3.2f, 0, 1);
            return PixelPainter.Translucent(color, alpha * alpha * (3 - 2 * alpha));
        }
    }

    /// <summary>
    /// Draws a single cloud that is seen from above and thin at its edge. Recipe: puff [size=320x180] [heaps=3].
    /// </summary>
    public Picture Puff(Recipe recipe)
    {
        var (width, height) = recipe.ScaledSize("320x180");
        int seed = recipe.Seed % 1000;
        int heaps = recipe.Count("heaps", 3);
        float ThicknessAt(float u, float v)
        {
            var sum = 0f;
            for (var i = 0; i < heaps; i++)
            {
                float x = .5f + (Noise.Cell(i, seed) - .5f) * (heaps > 1 ? .5f : 0);
                float y = .5f + (Noise.Cell(i, seed + 1) - .5f) * .3f;
                float radius = .26f + Noise.Cell(i, seed + 2) * .1f;
                float dx = (u - x) / radius;
                float dy = (v - y) / (radius * 1.15f);
                sum = MathF.Max(sum, 1 - MathF.Sqrt(dx * dx + dy * dy));
            }
            return sum + Noise.Layers(u * 5 + seed, v * 4, 5, seed, 256) * .75f;
        }
        return new(PixelPainter.Paint(width, height, (x, y) =>
            {
                float u = (x + .5f) / width;
                float v = (y + .5f) / height;
                var here = ThicknessAt(u, v);
                var edgeFade = Math.Clamp(MathF.Min(MathF.Min(u, 1 - u), MathF.Min(v, 1 - v)) * 9, 0, 1);
                var alpha = Math.Clamp(here * 1.5f, 0, 1) * edgeFade * .92f;
                var lit = Math.Clamp(.86f + (here - ThicknessAt(u - .02f, v - .03f)) * .8f + here * .08f, .6f, 1);
                return new(lit * alpha * 250, lit * alpha * 252, (lit * .94f + .06f) * alpha * 255, alpha * 255);
            }));
    }

    /// <summary>
    /// Returns the height of the clouds at a place, from 0 to 1. They are domes with smaller domes on them.
    /// </summary>
    static float Billow(float x, float y, int seed)
    {
        x += Noise.At(x * .8f, y * .8f, seed + 40) * .14f;
        y += Noise.At(x * .8f + 17, y * .8f, seed + 40) * .14f;
        var sum = 0f;
        var weight = .55f;
        for (var i = 0; i < 4; i++, weight *= .45f)
        {
            sum += Dome(x, y, seed + i) * weight;
            x = x * 2.1f + 3.7f;
            y = y * 2.1f + 1.3f;
        }
        return Math.Clamp(sum * 1.05f, 0, 1);
    }

    /// <summary>
    /// Returns the height of one layer of domes. There is one at a random place in each cell, and neighbours merge
    /// smoothly.
    /// </summary>
    static float Dome(float x, float y, int seed)
    {
        int cellX = (int)MathF.Floor(x);
        int cellY = (int)MathF.Floor(y);
        const float melt = 14;
        var sum = 0f;
        for (var j = -1; j <= 1; j++)
        for (var i = -1; i <= 1; i++)
        {
            float toX = cellX + i + Noise.Cell(cellX + i, cellY + j, seed) - x;
            float toY = cellY + j + Noise.Cell(cellX + i, cellY + j, seed + 500) - y;
            sum += MathF.Exp(-melt * (toX * toX + toY * toY));
        }
        return Math.Clamp(1 + MathF.Log(sum) / melt * 1.5f, 0, 1);
    }

    /// <summary>Draws rays of light that fall from the upper left. Recipe: rays COLOR [size=640x480].</summary>
    public Picture Rays(Recipe recipe)
    {
        var (width, height) = recipe.Size("640x480");
        return Fill(width, height, colors[recipe.Word(0, "goldhi")], (x, y) =>
        {
            float u = (float)x / width;
            float v = (float)y / height;
            var angle = MathF.Atan2(v + .12f, u + .12f);
            var distance = MathF.Sqrt(u * u + v * v);
            var beams = Noise.Layers(angle * 9, .5f, 3, recipe.Seed % 1000) * 1.3f + .35f;
            return beams
                * MathF.Max(0, 1 - distance * .85f)
                * Math.Clamp(distance * 4, 0, 1)
                * Math.Clamp((1 - u) * 5, 0, 1)
                * Math.Clamp((1 - v) * 5, 0, 1);
        });
    }

    /// <summary>
    /// Draws beams of light from the middle to all sides. Recipe: burst COLOR [size=512x512] [beams=18].
    /// </summary>
    public Picture Burst(Recipe recipe)
    {
        var (width, height) = recipe.Size("512x512");
        var beams = recipe.Count("beams", 18);
        return Fill(width, height, colors[recipe.Word(0, "goldhi")], (x, y) =>
        {
            var position = FromMiddle(x, y, width, height);
            var distance = position.Length();
            var turn = MathF.Atan2(position.Y, position.X) / MathF.Tau * beams;
            // Every other beam is narrower and ends earlier.
            var side = MathF.Abs(turn - MathF.Round(turn)) * 2;
            var isNarrow = ((int)MathF.Round(turn) & 1) != 0;
            var beam = Math.Clamp((isNarrow ? .45f : .7f) - side, 0, .25f) * 4;
            return beam * MathF.Pow(MathF.Max(0, 1 - distance / (isNarrow ? .75f : 1)), 1.4f)
                + .5f * MathF.Pow(MathF.Max(0, 1 - distance * 1.8f), 2);
        });
    }

    /// <summary>Draws a beam of light that falls from above and widens. Recipe: shaft COLOR [size=512x512].</summary>
    public Picture Shaft(Recipe recipe)
    {
        var (width, height) = recipe.Size("512x512");
        return Fill(width, height, colors[recipe.Word(0, "goldhi")], (x, y) =>
        {
            var across = (x + .5f) / width * 2 - 1;
            var down = (y + .5f) / height;
            var side = across / (.16f + .5f * down);
            var beams = .7f + .6f * Noise.Layers(side * 4, .5f, 3, recipe.Seed % 1000);
            return beams * MathF.Exp(-MathF.Pow(side, 4) * 1.4f) * (1 - .75f * down) * Math.Clamp((1 - down) * 4, 0, 1);
        });
    }

    /// <summary>Draws a soft round light. Recipe: glow COLOR [size=128x128].</summary>
    public Picture Glow(Recipe recipe)
    {
        var (width, height) = recipe.Size("128x128");
        return Fill(width, height, colors[recipe.Word(0, "goldhi")], (x, y) =>
        {
            var distance = FromMiddle(x, y, width, height).Length();
            return MathF.Pow(MathF.Max(0, 1 - distance), 2.2f);
        });
    }

    /// <summary>
    /// Draws a thin ring of light. Recipe: ring COLOR [front] [size=128x128]. With "front" it is only the part that
    /// shows in front of a building.
    /// </summary>
    public Picture Ring(Recipe recipe)
    {
        var (width, height) = recipe.Size("128x128");
        var front = recipe.Word(1) == "front";
        return Fill(width, height, colors[recipe.Word(0, "goldhi")], (x, y) =>
        {
            var distance = FromMiddle(x, y, width, height).Length();
            var shown = front ? Math.Clamp(((y + .5f) / height * 2 - .9f) / .6f, 0, 1) : 1;
            return shown * MathF.Exp(-MathF.Pow((distance - .8f) / .07f, 2));
        });
    }

    /// <summary>Draws a distant bird: all frames of a wing beat, side by side. Recipe: bird [COLOR].</summary>
    public Picture Bird(Recipe recipe)
    {
        const int positions = 8;
        const float size = 24;
        return Picture.Of(positions * size, size, (canvas, _) =>
        {
            using var ink = Brush.Fill(colors[recipe.Word(0, "night")]);
            for (var i = 0; i < positions; i++)
            {
                var lift = MathF.Cos(i * MathF.Tau / positions);
                var x = (i + .5f) * size;
                var y = size / 2;
                var bend = -2.5f * lift - 1.6f;
                var tip = -6.5f * lift + 1.5f;
                foreach (var side in new[] { -1, 1 })
                {
                    using var wing = Brush.Path(
                        new(x, y - .9f),
                        new(x + side * 4.5f, y + bend - .9f),
                        new(x + side * 10.5f, y + tip),
                        new(x + side * 4.5f, y + bend + 1),
                        new(x, y + 1.4f)
                    );
                    canvas.DrawPath(wing, ink);
                }
                canvas.DrawOval(x, y + .4f, 1.2f, 2.6f, ink);
            }
        });
    }

    /// <summary>Returns where a pixel lies. The middle of the picture is 0,0 and its lower right corner 1,1.</summary>
    static Vector2 FromMiddle(int x, int y, int width, int height) =>
        new((x + .5f) / width * 2 - 1, (y + .5f) / height * 2 - 1);

    /// <summary>Paints a picture in one colour, whose strength varies from 0 to 1.</summary>
    static Picture Fill(int width, int height, SKColor color, Func<int, int, float> getStrength)
    {
        return new(
            PixelPainter.Paint(width, height, (x, y) =>
                PixelPainter.Translucent(color, Math.Clamp(getStrength(x, y), 0, 1) * color.Alpha / 255f)
            )
        );
    }
}
