using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Icon shapes, drawn as flat signs, as badges or as solid objects.</summary>
sealed class Icons(Palette colors, Shapes shapes, Chrome chrome)
{
    SKPath Shape(Recipe recipe)
    {
        try
        {
            return shapes[recipe.Word(0)];
        }
        catch (ArgumentException e)
        {
            throw recipe.Fault(e.Message);
        }
    }

    /// <summary>
    /// Draws a flat icon. Recipe: icon SHAPE [COLOR] [size=48]. Without a colour it is light grey, and the layout tints
    /// it.
    /// </summary>
    public Picture Icon(Recipe recipe)
    {
        var size = recipe.Number("size", 48);
        var path = Shape(recipe);
        var color = recipe.Words.Count > 1 ? colors[recipe.Word(1)] : new SKColor(222, 222, 222);
        return Picture.Of(size, size, (canvas, area) => Sign(canvas, Shrink(area, size * .03f), path, color));
    }

    /// <summary>Draws a flat sign with a dark outline. The sign is lighter at the top.</summary>
    public void Sign(SKCanvas canvas, SKRect area, SKPath path, SKColor color)
    {
        var scale = MathF.Min(area.Width, area.Height) / Shapes.Side;
        canvas.Save();
        canvas.Translate(area.MidX - Shapes.Side / 2 * scale, area.MidY - Shapes.Side / 2 * scale);
        canvas.Scale(scale);
        using (
            var soft = new SKPaint
            {
                IsAntialias = true,
                Color = new(0, 0, 0, 120),
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9),
            }
        )
        {
            canvas.Save();
            canvas.Translate(0, 12);
            canvas.DrawPath(path, soft);
            canvas.Restore();
        }
        using (
            var edge = new SKPaint
            {
                IsAntialias = true,
                Color = new(7, 9, 15, 235),
                Style = SKPaintStyle.StrokeAndFill,
                StrokeWidth = 24,
                StrokeJoin = SKStrokeJoin.Round,
            }
        )
            canvas.DrawPath(path, edge);
        using (
            var fill = VerticalGradient(
                new(0, 20, Shapes.Side, 500),
                [Lighten(color, .5f), Lighten(color, .08f), Lighten(color, -.34f)],
                [0, .5f, 1]
            )
        )
            canvas.DrawPath(path, fill);
        canvas.Restore();
    }

    /// <summary>
    /// Draws a sign on a round plate in a gold ring. Recipe: badge SHAPE [COLOR] [face=slate2] [size=72].
    /// </summary>
    public Picture Badge(Recipe recipe)
    {
        var size = recipe.Number("size", 72);
        var path = Shape(recipe);
        return Picture.Of(
            size,
            size,
            (canvas, area) =>
            {
                using (var disc = Circle(new(area.MidX, area.MidY), size * .44f))
                    Shadow(canvas, disc, size * .035f, size * .03f, 170);
                chrome.Disc(canvas, new(area.MidX, area.MidY), size * .465f, colors[recipe.Text("face", "slate2")]);
                Sign(canvas, Shrink(area, size * .215f), path, colors[recipe.Word(1, "goldhi")]);
            },
            border: default,
            new(size * .03f, size * .03f, size * .03f, size * .03f)
        );
    }

    /// <summary>
    /// Draws the shape as a solid object with rounded edges. Recipe: relief SHAPE COLOR [COLOR2] [size=96].
    /// </summary>
    public Picture Relief(Recipe recipe)
    {
        var size = (int)(recipe.Number("size", 96) * Picture.Scale);
        var inset = size * .06f;
        var scale = (size - inset * 2) / Shapes.Side;
        using var path = Shape(recipe);
        path.Transform(SKMatrix.CreateScaleTranslation(scale, scale, inset, inset));
        return new(
            Carving.Draw(
                path,
                size,
                size,
                size,
                colors[recipe.Word(1, "gold")],
                colors[recipe.Word(2, recipe.Word(1, "gold"))],
                recipe.Number("shine", .6f)
            )
        );
    }
}
