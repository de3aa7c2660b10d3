using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Coins and tokens: round, with a rim and a raised sign.</summary>
sealed class Coins(Palette colors, Shapes shapes)
{
    /// <summary>
    /// Draws two coins, one in front of the other; with "one" only one. Recipe: coin SHAPE COLOR [COLOR2] [size=96]
    /// [one].
    /// </summary>
    public Picture Coin(Recipe recipe)
    {
        var size = (int)(recipe.Number("size", 96) * Picture.Scale);
        using var sign = shapes[recipe.Word(0)];
        SKColor high = colors[recipe.Word(1, "gold")];
        SKColor low = colors[recipe.Word(2, recipe.Word(1, "gold"))];
        var result = PixelPainter.CreateBitmap(size, size);
        using var canvas = new SKCanvas(result);
        canvas.Clear(SKColors.Transparent);
        var isSingle = recipe.Has("one");
        if (!isSingle)
            Strike(canvas, new(size * .66f, size * .35f), size * .295f, sign, Lighten(high, -.18f), Lighten(low, -.3f));
        Strike(
            canvas,
            isSingle ? new(size * .5f, size * .49f) : new(size * .4f, size * .57f),
            size * (isSingle ? .43f : .355f),
            sign,
            high,
            low
        );
        return new(result);
    }

    static void Strike(SKCanvas canvas, SKPoint center, float radius, SKPath sign, SKColor high, SKColor low)
    {
        var side = (int)(radius * 2.36f);
        var half = side / 2f;
        // The edge of the coin, which shows below its face
        using (var edge = Circle(new(half, half + radius * .1f), radius))
        using (var carved = Carving.Draw(edge, side, side, side, Lighten(high, -.35f), Lighten(low, -.5f), .3f))
            DrawInMiddle(carved);
        using (var disc = Circle(new(half, half), radius))
        using (var carved = Carving.Draw(disc, side, side, side * .8f, Lighten(high, .12f), low, .8f))
            DrawInMiddle(carved);
        // The inner area lies lower than the rim: it is dark at the top, in the rim's shadow, and bright at the bottom.
        var field = SKRect.Create(center.X - radius * .8f, center.Y - radius * .8f, radius * 1.6f, radius * 1.6f);
        using (
            var fill = VerticalGradient(
                field,
                [Lighten(low, -.52f), Lighten(low, -.22f), Lighten(high, .1f)],
                [0, .45f, 1]
            )
        )
            canvas.DrawOval(field, fill);
        using (var line = Line(Lighten(low, -.6f), radius * .03f))
            canvas.DrawOval(field, line);
        var innerSize = (int)(radius * 1.3f);
        using var scaledSign = new SKPath(sign);
        scaledSign.Transform(SKMatrix.CreateScale(innerSize / Shapes.Side, innerSize / Shapes.Side));
        using var relief = Carving.Draw(
            scaledSign,
            innerSize,
            innerSize,
            innerSize,
            Lighten(high, .38f),
            Lighten(high, .05f),
            .9f
        );
        DrawInMiddle(relief);

        void DrawInMiddle(SKBitmap part) =>
            canvas.DrawBitmap(part, center.X - part.Width / 2f, center.Y - part.Height / 2f, SKSamplingOptions.Default);
    }
}
