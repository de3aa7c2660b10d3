/*
 * Draws a flag in a fixed space of 60 by 40 units. Draw first picks a painter for the cloth by
 * name, then runs it inside a clip with rounded corners, lays light and dark folds over it and
 * adds a border. The painters, Britain, China and a lambda around Stripes, fill the whole area and
 * leave the shape to that clip.
 */
using ArtTool.Recipes;
using SkiaSharp;

namespace ArtTool.Paint;

/// <summary>Flags that stand for the languages of the game.</summary>
static class Flags
{
    const float Width = 60, Height = 40;

    static readonly SKColor blue = new(0x01, 0x21, 0x69), red = new(0xC8, 0x10, 0x2E), white = new(0xF4, 0xF1, 0xEA);

    /// <summary>flag NAME: britain, china or germany, waving a little.</summary>
    public static Picture Draw(Recipe r)
    {
        Action<SKCanvas> cloth = r.Word(0) switch
        {
            "britain" => Britain,
            "china" => China,
            "germany" => g => Stripes(g, new(20, 20, 22), new(0xDD, 0x1C, 0x1A), new(0xFF, 0xC7, 0x20)),
            var other => throw r.Fault($"there is no flag \"{other}\""),
        };
        return Picture.Of(Width, Height, (g, q) =>
        {
            using var edge = new SKRoundRect(new(1.5f, 1.5f, Width - 1.5f, Height - 1.5f), 4);
            // The clip must end before the border is drawn, because the border is centred on the
            // clip's edge and would lose its outer half.
            g.Save();
            g.ClipRoundRect(edge, antialias: true);
            cloth(g);
            using (var folds = new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, 0), new(Width, Height * .3f),
                [new(255, 255, 255, 60), new(0, 0, 0, 50), new(255, 255, 255, 50), new(0, 0, 0, 70)], [0, .35f, .62f, 1], SKShaderTileMode.Clamp) })
                g.DrawPaint(folds);
            g.Restore();
            using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.6f, Color = new(0xD9, 0xB3, 0x6A) };
            g.DrawRoundRect(edge, line);
        });
    }

    static void Stripes(SKCanvas g, params ReadOnlySpan<SKColor> colors)
    {
        for (var i = 0; i < colors.Length; i++)
        {
            using var paint = new SKPaint { Color = colors[i] };
            // Each stripe is one unit taller than its share, so no gap shows between them. With
            // three colours the tops are at 0, 13.3 and 26.7, and the next stripe covers the extra
            // unit.
            g.DrawRect(0, Height * i / colors.Length, Width, Height / colors.Length + 1, paint);
        }
    }

    static void Britain(SKCanvas g)
    {
        g.Clear(blue);
        // White goes first and the narrower red on top, which leaves 2.5 units of white on each
        // side: (8 - 3) / 2 for the slanted cross and (13 - 8) / 2 for the upright one.
        foreach (var (color, slanted, upright) in new[] { (white, 8f, 13f), (red, 3f, 8f) })
        {
            using var paint = new SKPaint { IsAntialias = true, Color = color, StrokeWidth = slanted };
            g.DrawLine(0, 0, Width, Height, paint);
            g.DrawLine(Width, 0, 0, Height, paint);
            paint.StrokeWidth = upright;
            // The white of the upright cross covers the slanted red one.
            if (color == red)
            {
                using var under = new SKPaint { Color = white, StrokeWidth = 13 };
                g.DrawLine(Width / 2, 0, Width / 2, Height, under);
                g.DrawLine(0, Height / 2, Width, Height / 2, under);
            }
            g.DrawLine(Width / 2, 0, Width / 2, Height, paint);
            g.DrawLine(0, Height / 2, Width, Height / 2, paint);
        }
    }

    static void China(SKCanvas g)
    {
        g.Clear(new(0xDE, 0x29, 0x10));
        Star(g, 11, 11, 6.5f, 0);
        foreach (var (x, y, turn) in new[] { (21f, 4.5f, 20f), (25f, 9f, 45f), (25f, 15f, 70f), (21f, 19.5f, 20f) }) Star(g, x, y, 2.3f, turn);
    }

    static void Star(SKCanvas g, float x, float y, float size, float turn)
    {
        var points = new SKPoint[10];
        for (var i = 0; i < points.Length; i++)
        {
            // Ten points lie 36 degrees apart, and -90 puts the first straight up when turn is 0,
            // because y grows downwards. Even points are tips and odd ones the notches between
            // them.
            var (sin, cos) = MathF.SinCos((i * 36 - 90 + turn) * MathF.PI / 180);
            var far = i % 2 == 0 ? size : size * .38f;
            points[i] = new(x + cos * far, y + sin * far);
        }
        using var star = Brush.Path(points);
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xFF, 0xDE, 0x00) };
        g.DrawPath(star, paint);
    }
}
