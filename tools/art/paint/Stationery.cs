using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Paper and wax seals, for texts that people in the game have written.</summary>
sealed class Stationery(Palette colors, Shapes shapes)
{
    /// <summary>Draws a sheet of paper that can be stretched. Recipe: paper [old] [folded].</summary>
    public Picture Paper(Recipe r)
    {
        const float size = 200;
        const float shade = 16;
        var isOld = r.Has("old");
        SKColor paper = isOld ? new(196, 176, 138) : new(233, 216, 178);
        return Picture.Of(
            size,
            size,
            (g, all) =>
            {
                var sheet = Shrink(all, shade);
                using var body = Path(Torn(sheet));
                Shadow(g, body, 7, 6, 200);
                using (
                    var fill = VerticalGradient(sheet, [Lighten(paper, .22f), paper, Lighten(paper, -.1f)], [0, .4f, 1])
                )
                    g.DrawPath(body, fill);
                g.Save();
                g.ClipPath(body, antialias: true);
                Grain(g, sheet, .035f, 34, 26);
                Grain(g, sheet, .03f, 2, 2);
                // Make the paper browner towards its edge.
                for (var i = 0; i < 9; i++)
                {
                    using var rim = Line(new(112, 72, 30, (byte)(46 - i * 5)), 3.4f);
                    g.DrawRect(Shrink(sheet, i * 2.6f), rim);
                }
                if (r.Has("folded"))
                {
                    using var dark = Line(new(70, 42, 14, 60), 1.2f);
                    using var light = Line(new(255, 248, 226, 120), 1.2f);
                    g.DrawLine(sheet.Left, sheet.MidY, sheet.Right, sheet.MidY, dark);
                    g.DrawLine(sheet.Left, sheet.MidY + 1.2f, sheet.Right, sheet.MidY + 1.2f, light);
                }
                g.Restore();
                using (var edge = Line(new(74, 46, 18, 190), 1))
                    g.DrawPath(body, edge);
                // A light line along the top, which ends before the worn corners
                using (var light = Line(new(255, 250, 232, 130), 1))
                    g.DrawLine(sheet.Left + 22, sheet.Top + 1.6f, sheet.Right - 26, sheet.Top + 1.6f, light);
            },
            new SKRect(shade + 30, shade + 30, shade + 30, shade + 30),
            new SKRect(shade, shade, shade, shade)
        );
    }

    /// <summary>
    /// Returns the outline of a sheet with worn corners. The sides are straight, because they get stretched.
    /// </summary>
    static SKPoint[] Torn(SKRect r) =>
        [
            new(r.Left + 5, r.Top + 1),
            new(r.Left + 22, r.Top),
            new(r.Right - 26, r.Top),
            new(r.Right - 9, r.Top + 1.6f),
            new(r.Right - 2, r.Top + 6),
            new(r.Right, r.Top + 24),
            new(r.Right, r.Bottom - 28),
            new(r.Right - 1.4f, r.Bottom - 9),
            new(r.Right - 7, r.Bottom - 2),
            new(r.Right - 24, r.Bottom),
            new(r.Left + 28, r.Bottom),
            new(r.Left + 10, r.Bottom - 1.2f),
            new(r.Left + 2, r.Bottom - 6),
            new(r.Left, r.Bottom - 22),
            new(r.Left, r.Top + 26),
            new(r.Left + 1.4f, r.Top + 7),
        ];

    /// <summary>Draws a wax seal with a sign pressed into it. Recipe: seal COLOR SHAPE [size=64].</summary>
    public Picture Seal(Recipe r)
    {
        var size = (int)(r.Number("size", 64) * Picture.Scale);
        var wax = colors[r.Word(0, "red")];
        using var rim = new SKPathBuilder();
        const int points = 48;
        var outline = new SKPoint[points];
        for (var i = 0; i < points; i++)
        {
            var angle = i * MathF.Tau / points;
            var radius = size * (.405f + .03f * MathF.Sin(angle * 3 + r.Seed % 7) + .018f * MathF.Sin(angle * 7 + 1));
            outline[i] = new(size / 2f + MathF.Cos(angle) * radius, size / 2f + MathF.Sin(angle) * radius);
        }
        using var blob = Path(outline);
        var result = Carving.Draw(blob, size, size, size, Lighten(wax, .12f), Lighten(wax, -.15f), .75f);
        using var g = new SKCanvas(result);
        using (
            var press = RadialGradient(
                new(size * .5f, size * .5f),
                size * .3f,
                [
                    Lighten(wax, -.32f),
                    Lighten(wax, -.26f),
                    Lighten(wax, -.5f).WithAlpha(210),
                    Lighten(wax, .2f).WithAlpha(0),
                ],
                [0, .82f, .93f, 1]
            )
        )
            g.DrawCircle(size * .5f, size * .5f, size * .3f, press);
        var inner = (int)(size * .44f);
        using var sign = shapes[r.Word(1, "lion")];
        sign.Transform(SKMatrix.CreateScale(inner / Shapes.Side, inner / Shapes.Side));
        using var relief = Carving.Draw(sign, inner, inner, inner, Lighten(wax, .3f), Lighten(wax, .02f), .6f);
        g.DrawBitmap(relief, (size - inner) / 2f, (size - inner) / 2f, SKSamplingOptions.Default);
        return new(result);
    }
}
