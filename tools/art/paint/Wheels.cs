/*
 * Draws the two pictures of a wheel of fortune with Picture.Of, each from its shadow upwards. Both
 * are square and centred on the default pivot, and their measures are fractions of "size", so they
 * scale as a whole. In the wheel, sectors and nails are placed from the same step angle, which
 * keeps the nails on the seams.
 */
using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>The wheel of fortune and its needle.</summary>
sealed class Wheels(Palette colors, Chrome chrome)
{
    /// <summary>
    /// Draws the wheel: a painted wooden disc in a gold rim, with a nail between neighbouring places. The first place
    /// is at the top. Recipe: wheel COLOR COLOR2 [places=10] [size=600].
    /// </summary>
    public Picture Wheel(Recipe recipe)
    {
        var size = recipe.Number("size", 600);
        var places = (int)recipe.Number("places", 10);
        return Picture.Of(size, size, (canvas, area) =>
        {
            var middle = new SKPoint(area.MidX, area.MidY);
            var radius = size * .47f;
            using (var disc = Circle(middle, radius))
                Shadow(canvas, disc, size * .014f, size * .012f, 190);
            chrome.Disc(canvas, middle, radius, colors["gold"]);
            var inner = radius * .94f;
            var face = SKRect.Create(middle.X - inner, middle.Y - inner, inner * 2, inner * 2);
            var step = 360f / places;
            // Both colours are required: Word has no fallback here, and the palette throws for a
            // name it does not know.
            var sectorColors = new[] { colors[recipe.Word(0)], colors[recipe.Word(1)] };
            for (var i = 0; i < places; i++)
            {
                using var path = new SKPathBuilder();
                path.MoveTo(middle);
                // Angles count clockwise from the right, so -90 is the top, and half a step back
                // centres the first sector there. With 10 places the step is 36, and sector 0 runs
                // from -108 to -72.
                path.ArcTo(face, (i - .5f) * step - 90, step, false);
                path.Close();
                using var sector = path.Detach();
                using var fill = RadialGradient(
                    middle,
                    inner,
                    [Lighten(sectorColors[i % 2], .16f), sectorColors[i % 2], Lighten(sectorColors[i % 2], -.45f)],
                    [0, .6f, 1]
                );
                canvas.DrawPath(sector, fill);
                using var seam = Line(colors["bronze"], size * .004f);
                canvas.DrawPath(sector, seam);
            }
            canvas.Save();
            // Grain covers a square, so the clip keeps it off the gold rim.
            using (var disc = Circle(middle, inner))
                canvas.ClipPath(disc, antialias: true);
            Grain(canvas, face, .1f, 2, 26);
            canvas.Restore();
            for (var i = 0; i < places; i++)
            {
                // Here the angle counts clockwise from the top, hence sine for x and minus cosine
                // for y. With 10 places the first nail is at 18 degrees, where sector 0 ends.
                var angle = (i + .5f) * step * MathF.PI / 180;
                chrome.Disc(
                    canvas,
                    new(middle.X + MathF.Sin(angle) * inner * .985f, middle.Y - MathF.Cos(angle) * inner * .985f),
                    size * .012f,
                    colors["goldhi"]
                );
            }
        });
    }

    /// <summary>
    /// Draws the needle, which points up and turns around the middle of the picture. Recipe: needle [COLOR] [size=300].
    /// </summary>
    public Picture Needle(Recipe recipe)
    {
        var size = recipe.Number("size", 300);
        return Picture.Of(size, size, (canvas, area) =>
        {
            var middle = new SKPoint(area.MidX, area.MidY);
            var color = colors[recipe.Words.Count > 0 ? recipe.Word(0) : "goldhi"];
            var tip = new SKPoint(area.MidX, area.Top + size * .03f);
            var halfWidth = size * .055f;
            // The shadow is cast once by the whole needle, so that neither half throws one onto
            // the other.
            using (var needle = Path(tip, new(middle.X + halfWidth, middle.Y), new(middle.X - halfWidth, middle.Y)))
                Shadow(canvas, needle, size * .02f, size * .02f, 190);
            // The left half is lighter and the right half darker, which makes a ridge along the
            // middle.
            foreach (var (side, light) in new[] { (-1, .3f), (1, -.3f) })
            {
                using var face = Path(tip, new(middle.X + side * halfWidth, middle.Y), middle);
                using var fill = Fill(Lighten(color, light));
                canvas.DrawPath(face, fill);
            }
            // The discs come last and hide the foot of the needle, whose half width of .055 is
            // well within the radius of .12.
            chrome.Disc(canvas, middle, size * .12f, colors["gold"]);
            chrome.Disc(canvas, middle, size * .06f, colors["red"]);
        });
    }
}
