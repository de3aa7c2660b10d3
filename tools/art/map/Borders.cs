using ArtTool.Paint;
using ArtTool.Recipes;
using SkiaSharp;

namespace ArtTool.Map;

/// <summary>Border lines around areas of the map, in pieces of one tile each, and marks for single tiles.</summary>
sealed class Borders(Palette colors)
{
    const float Side = 128;
    const float Inset = .055f;

    /// <summary>
    /// Draws a piece of a border. Recipe: border COLOR. The picture's name ends in the piece: Corner{shape}_{corner} or
    /// CornerBlock{side}_{half}.
    /// </summary>
    public Picture Draw(Recipe recipe)
    {
        var color = colors[recipe.Word(0)];
        var name = recipe.Name[Math.Max(0, recipe.Name.IndexOf("Corner", StringComparison.Ordinal))..];
        if (
            name.StartsWith("CornerBlock", StringComparison.Ordinal)
            && name["CornerBlock".Length..].Split('_') is [var side, var half]
        )
            return Block(color, side, half);
        if (
            name.StartsWith("Corner", StringComparison.Ordinal)
            && name["Corner".Length..].Split('_') is [var shape, var corner]
        )
            return Corner(color, int.Parse(shape), int.Parse(corner));
        throw recipe.Fault($"a border has no piece \"{name}\"");
    }

    /// <summary>
    /// Draws the border at a corner of a tile. Shapes: 0 round, 1 square, 2 the outside of a neighbour's corner, in a
    /// picture that is half as large again. Corners: 0 top left, 1 top right, 2 bottom left, 3 bottom right.
    /// </summary>
    static Picture Corner(SKColor color, int shape, int corner) => Picture.Of(Side, Side, (canvas, q) =>
        {
            // Draw the top left corner, and mirror it for the others.
            canvas.Scale(corner % 2 == 0 ? 1 : -1, corner < 2 ? 1 : -1, q.MidX, q.MidY);
            canvas.ClipRect(new(0, 0, q.MidX, q.MidY));
            var lineOffset = Side * (shape == 2 ? 1 / 6f - Inset / 1.5f : Inset);
            var round =
                Side
                * (
                    shape switch
                    {
                        1 => .012f,
                        2 => .16f,
                        _ => .2f,
                    }
                );
            using var line = new SKPathBuilder();
            line.MoveTo(Side, lineOffset);
            line.LineTo(lineOffset + round, lineOffset);
            line.QuadTo(lineOffset, lineOffset, lineOffset, lineOffset + round);
            line.LineTo(lineOffset, Side);
            using var path = line.Detach();
            Stroke(canvas, path, color, shape == 2 ? 1 / 1.5f : 1);
        });

    /// <summary>Draws half of one side. As the map names its sides, "top" is the lower side of the picture.</summary>
    static Picture Block(SKColor color, string side, string half) => Picture.Of(Side, Side, (canvas, q) =>
        {
            var (isHorizontal, isFarSide) = side is "top" or "bot" ? (true, side == "top") : (false, side == "right");
            var isSecondHalf = half is "right" or "top";
            var clip = new SKRect(0, 0, Side, Side);
            if (isHorizontal)
                (clip.Left, clip.Right) = isSecondHalf ? (q.MidX, Side) : (0, q.MidX);
            else
                (clip.Top, clip.Bottom) = isSecondHalf ? (q.MidY, Side) : (0, q.MidY);
            canvas.ClipRect(clip);
            var lineOffset = Side * (isFarSide ? 1 - Inset : Inset);
            using var line = new SKPathBuilder();
            line.MoveTo(isHorizontal ? -Side : lineOffset, isHorizontal ? lineOffset : -Side);
            line.LineTo(isHorizontal ? 2 * Side : lineOffset, isHorizontal ? lineOffset : 2 * Side);
            using var path = line.Detach();
            Stroke(canvas, path, color, 1);
        });

    static void Stroke(SKCanvas canvas, SKPath path, SKColor color, float scale)
    {
        using (var glow = Brush.Line(color.WithAlpha(90), 15 * scale))
        {
            glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4 * scale);
            canvas.DrawPath(path, glow);
        }
        using (var dark = Brush.Line(new(0, 0, 0, 120), 6 * scale))
            canvas.DrawPath(path, dark);
        using (var body = Brush.Line(color, 3.6f * scale))
            canvas.DrawPath(path, body);
        using var light = Brush.Line(Brush.Lighten(color, .5f), 1.2f * scale);
        canvas.DrawPath(path, light);
    }

    /// <summary>
    /// Draws the mark on a tile that shows who owns it. Recipe: mark COLOR [corners]. The game tints white ones. With
    /// "corners" only the corners of the tile are drawn, as for a selection.
    /// </summary>
    public Picture Mark(Recipe recipe) => Picture.Of(Side, Side, (canvas, q) =>
        {
            var field = Brush.Shrink(q, 5);
            var color = colors[recipe.Word(0)];
            using (
                var fill = Brush.RadialGradient(
                    new(q.MidX, q.MidY),
                    Side * .72f,
                    [color.WithAlpha(14), color.WithAlpha(70)]
                )
            )
                canvas.DrawRect(field, fill);
            using var line = Brush.Line(color.WithAlpha(220), recipe.Has("corners") ? 5 : 2.4f);
            if (recipe.Has("corners"))
                line.PathEffect = SKPathEffect.CreateDash([Side * .25f, field.Width - Side * .5f, Side * .25f, 0], 0);
            foreach (
                var (a, b) in new[]
                {
                    (new SKPoint(field.Left, field.Top), new SKPoint(field.Right, field.Top)),
                    (new(field.Right, field.Top), new(field.Right, field.Bottom)),
                    (new(field.Right, field.Bottom), new(field.Left, field.Bottom)),
                    (new(field.Left, field.Bottom), new(field.Left, field.Top)),
                }
            )
                canvas.DrawLine(a, b, line);
        });
}
