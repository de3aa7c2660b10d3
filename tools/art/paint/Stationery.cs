/*
 * Draws two kinds of picture in two ways. Paper goes through Picture.Of, in units of the
 * interface, and returns a sprite with a border that does not stretch and an overhang for its
 * shadow. Seal works directly in pixels: it carves a blob of wax, then draws the pressed hollow
 * and the carved sign onto that same bitmap, which becomes the picture.
 */
using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Paper and wax seals, for texts that people in the game have written.</summary>
sealed class Stationery(Palette colors, Shapes shapes)
{
    /// <summary>Draws a sheet of paper that can be stretched. Recipe: paper [old] [folded].</summary>
    public Picture Paper(Recipe recipe)
    {
        const float size = 200;
        // The margin left around the sheet for its shadow. It is also reported as the overhang and
        // is part of the border, so all three change together.
        const float shade = 16;
        var isOld = recipe.Has("old");
        SKColor paper = isOld ? new(196, 176, 138) : new(233, 216, 178);
        return Picture.Of(
            size,
            size,
            (canvas, all) =>
            {
                // With a margin of 16 the sheet spans 16 to 184. Torn bends its outline at most 28
                // units from a corner, and the border keeps 30 units of the sheet from stretching,
                // so the worn corners hold their shape.
                var sheet = Shrink(all, shade);
                using var body = Path(Torn(sheet));
                Shadow(canvas, body, 7, 6, 200);
                using (
                    var fill = VerticalGradient(sheet, [Lighten(paper, .22f), paper, Lighten(paper, -.1f)], [0, .4f, 1])
                )
                    canvas.DrawPath(body, fill);
                canvas.Save();
                canvas.ClipPath(body, antialias: true);
                Grain(canvas, sheet, .035f, 34, 26);
                Grain(canvas, sheet, .03f, 2, 2);
                // Make the paper browner towards its edge.
                for (var i = 0; i < 9; i++)
                {
                    // Nine rings step inwards by 2.6 while their opacity falls from 46 to 6. The
                    // lines are 3.4 wide, so neighbours overlap without gaps. More rings need a
                    // smaller step in opacity: an eleventh would reach -4, which the cast turns
                    // into 252.
                    using var rim = Line(new(112, 72, 30, (byte)(46 - i * 5)), 3.4f);
                    canvas.DrawRect(Shrink(sheet, i * 2.6f), rim);
                }
                if (recipe.Has("folded"))
                {
                    // A light line directly below a dark one reads as a crease. Both are drawn
                    // under the clip, so they end at the outline of the sheet.
                    using var dark = Line(new(70, 42, 14, 60), 1.2f);
                    using var light = Line(new(255, 248, 226, 120), 1.2f);
                    canvas.DrawLine(sheet.Left, sheet.MidY, sheet.Right, sheet.MidY, dark);
                    canvas.DrawLine(sheet.Left, sheet.MidY + 1.2f, sheet.Right, sheet.MidY + 1.2f, light);
                }
                canvas.Restore();
                // This comes after Restore, because the clip would cut off the outer half of the
                // line.
                using (var edge = Line(new(74, 46, 18, 190), 1))
                    canvas.DrawPath(body, edge);
                // A light line along the top, which ends before the worn corners
                using (var light = Line(new(255, 250, 232, 130), 1))
                    canvas.DrawLine(sheet.Left + 22, sheet.Top + 1.6f, sheet.Right - 26, sheet.Top + 1.6f, light);
            },
            new SKRect(shade + 30, shade + 30, shade + 30, shade + 30),
            new SKRect(shade, shade, shade, shade)
        );
    }

    /// <summary>
    /// Returns the outline of a sheet with worn corners. The sides are straight, because they get stretched.
    /// </summary>
    static SKPoint[] Torn(SKRect area) =>
        [
            new(area.Left + 5, area.Top + 1),
            new(area.Left + 22, area.Top),
            new(area.Right - 26, area.Top),
            new(area.Right - 9, area.Top + 1.6f),
            new(area.Right - 2, area.Top + 6),
            new(area.Right, area.Top + 24),
            new(area.Right, area.Bottom - 28),
            new(area.Right - 1.4f, area.Bottom - 9),
            new(area.Right - 7, area.Bottom - 2),
            new(area.Right - 24, area.Bottom),
            new(area.Left + 28, area.Bottom),
            new(area.Left + 10, area.Bottom - 1.2f),
            new(area.Left + 2, area.Bottom - 6),
            new(area.Left, area.Bottom - 22),
            new(area.Left, area.Top + 26),
            new(area.Left + 1.4f, area.Top + 7),
        ];

    /// <summary>Draws a wax seal with a sign pressed into it. Recipe: seal COLOR SHAPE [size=64].</summary>
    public Picture Seal(Recipe recipe)
    {
        // The size is given in units but used in pixels from here on, as no scaled canvas is
        // involved: 64 becomes 128.
        var size = (int)(recipe.Number("size", 64) * Picture.Scale);
        var wax = colors[recipe.Word(0, "red")];
        const int points = 48;
        var outline = new SKPoint[points];
        for (var i = 0; i < points; i++)
        {
            // The radius varies between .357 and .453 of the size, so the blob stays inside the
            // bitmap. Both waves need a whole number of turns, 3 and 7, for the outline to close
            // without a step. The seed shifts the first wave, so the shape can differ between
            // sprites.
            var angle = i * MathF.Tau / points;
            var radius =
                size * (.405f + .03f * MathF.Sin(angle * 3 + recipe.Seed % 7) + .018f * MathF.Sin(angle * 7 + 1));
            outline[i] = new(size / 2f + MathF.Cos(angle) * radius, size / 2f + MathF.Sin(angle) * radius);
        }
        using var blob = Path(outline);
        // Not disposed here, because the returned picture holds this bitmap. The canvas below
        // draws into it.
        var result = Carving.Draw(blob, size, size, size, Lighten(wax, .12f), Lighten(wax, -.15f), .75f);
        using var canvas = new SKCanvas(result);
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
            canvas.DrawCircle(size * .5f, size * .5f, size * .3f, press);
        var inner = (int)(size * .44f);
        // The path is scaled in place and disposed here, so it must belong to this call alone.
        using var sign = shapes[recipe.Word(1, "lion")];
        sign.Transform(SKMatrix.CreateScale(inner / Shapes.Side, inner / Shapes.Side));
        using var relief = Carving.Draw(sign, inner, inner, inner, Lighten(wax, .3f), Lighten(wax, .02f), .6f);
        // Centres the relief: at 128 pixels it is 56 wide and starts at 36.
        canvas.DrawBitmap(relief, (size - inner) / 2f, (size - inner) / 2f, SKSamplingOptions.Default);
        return new(result);
    }
}
