/*
 * Paints small interface pieces as pictures, each chosen or coloured by the words of a recipe. A
 * public method looks up colours in the shared palette and hands Picture.Of a size, a callback
 * that draws and mostly a border that must not stretch. The callbacks paint from back to front, so
 * a later step covers an earlier one and their order matters. Button sends its round kinds to
 * RoundButton, which lays a shadow under Disc; Disc itself draws on whatever canvas it is given.
 */
using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

// Buttons, bars and other small pieces.
sealed partial class Chrome
{
    /// <summary>Draws a button. Recipe: btn KIND [over|down].</summary>
    public Picture Button(Recipe recipe)
    {
        var kind = recipe.Word(0, "plain");
        // Each kind names two palette colours, one for the face and one for the bevelled rim. The
        // round kinds leave both empty as a mark that sends them to RoundButton before the face is
        // looked up, because Disc has ring colours of its own.
        var (face, rim) = kind switch
        {
            "plain" => ("btn", "bronze"),
            "gold" => ("btngold", "goldhi"),
            "red" => ("red", "gold"),
            "green" => ("green", "gold"),
            "tab" => ("slate", "bronze"),
            "tabon" => ("btngold", "goldhi"),
            "off" => ("q1", "slate4"),
            "round" or "roundgold" => ("", ""),
            var other => throw recipe.Fault($"there is no button \"{other}\""),
        };
        // A button is lighter under the pointer, and darker while it is pressed.
        var light = recipe.Word(1) switch
        {
            "" => 0,
            "over" => .14f,
            "down" => -.22f,
            var other => throw recipe.Fault($"a button is over or down, not \"{other}\""),
        };
        if (face == "")
            return RoundButton(Lighten(colors[kind == "roundgold" ? "btngold" : "slate2"], light));
        // An "off" button takes a fixed -.45 in place of the state's value. Its state is still
        // checked above, and "down" still reverses the gradient, because that test reads light and
        // not this colour.
        var color = Lighten(colors[face], kind == "off" ? -.45f : light);
        return Picture.Of(
            112,
            62,
            (canvas, all) =>
            {
                const float corner = 9;
                // The margins leave room for the shadow: 112 by 62 pixels become a plate of 100 by
                // 50. The last rectangle passed to Picture.Of repeats these four margins, so
                // change both together.
                var plate = new SKRect(all.Left + 6, all.Top + 4, all.Right - 6, all.Bottom - 8);
                using var body = Path(CutCorners(plate, 0, corner));
                Shadow(canvas, body, 3, 3, 190);
                // The two middle stops lie close together and make a sharp break across the plate:
                // on 50 pixels it runs from 23.5 to 26.5. A raised button is bright above and dark
                // below. A pressed one has that order reversed, so it looks pushed in.
                using (
                    var fill = VerticalGradient(
                        plate,
                        light < 0
                            ? [Lighten(color, -.3f), Lighten(color, -.1f), Lighten(color, 0), Lighten(color, .12f)]
                            : [Lighten(color, .3f), Lighten(color, .06f), Lighten(color, -.12f), Lighten(color, -.38f)],
                        [0, .47f, .53f, 1]
                    )
                )
                    canvas.DrawPath(body, fill);
                // The glow is drawn as a whole rectangle, so without this clip it would also
                // colour the cut corners.
                canvas.Save();
                canvas.ClipPath(body, antialias: true);
                using (
                    var warm = RadialGradient(
                        new(plate.MidX, plate.Bottom + 4),
                        46,
                        [Lighten(color, .45f).WithAlpha(120), Lighten(color, .45f).WithAlpha(0)]
                    )
                )
                    canvas.DrawRect(plate, warm);
                Grain(canvas, plate, .02f, 30, 12);
                canvas.Restore();
                // The clip has to be gone by now, or it would cut away the outer half of this
                // line, which is centred on the outline.
                using (var edge = Line(new(0, 0, 0, 210), 1.5f))
                    canvas.DrawPath(body, edge);
                // From here the lines step inward: the bevel takes .7 to 2.3, the groove lies at
                // 2.8 and the shine at 3.9. Widening one means moving those inside it.
                Bevel(canvas, plate, corner, .7f, 2.3f, colors[rim], 1, .5f);
                using (var groove = Line(new(0, 0, 0, 110), .9f))
                {
                    using var ring = Path(CutCorners(plate, 2.8f, corner));
                    canvas.DrawPath(ring, groove);
                }
                using (var shine = Line(SKColors.White, 1))
                {
                    using var ring = Path(CutCorners(plate, 3.9f, corner));
                    // The shader replaces the paint's white. Fade is finished at the middle of the
                    // plate, so only the upper half of the ring is lit.
                    shine.Shader = Fade(plate, new(255, 255, 255, 95), new(255, 255, 255, 0));
                    canvas.DrawPath(ring, shine);
                }
            },
            new SKRect(26, 26, 26, 28),
            new SKRect(6, 4, 6, 8)
        );
    }

    /// <summary>
    /// The disc's centre is (32, 31) and its radius 28, so it spans 4 to 60 across and 3 to 59
    /// down. The margins 4, 3, 4 and 5 at the end follow from that and must change with it.
    /// </summary>
    Picture RoundButton(SKColor face) =>
        Picture.Of(
            64,
            64,
            (canvas, all) =>
            {
                var middle = new SKPoint(all.MidX, all.MidY - 1);
                using (var disc = Circle(middle, 27))
                    Shadow(canvas, disc, 3, 2.5f, 180);
                Disc(canvas, middle, 28, face);
            },
            border: default,
            new(4, 3, 4, 5)
        );

    /// <summary>Draws a round plate in a gold ring, for badges and round buttons.</summary>
    public void Disc(SKCanvas canvas, SKPoint middle, float radius, SKColor face)
    {
        using (var dark = Fill(new(0, 0, 0, 230)))
            canvas.DrawCircle(middle, radius, dark);
        // Each layer is a smaller full circle over the last, and only a ring of the lower one
        // stays visible. For a radius of 28 the circles measure 28, 27.02, 24.78 and 23.52, so
        // this ring is about 2.2 pixels wide.
        using (
            var ring = new SKPaint
            {
                IsAntialias = true,
                Shader = SKShader.CreateLinearGradient(
                    new(middle.X - radius * .6f, middle.Y - radius),
                    new(middle.X + radius * .6f, middle.Y + radius),
                    [colors["goldhi"], colors["gold"], colors["bronze"], Lighten(colors["bronze"], -.35f)],
                    [0, .3f, .65f, 1],
                    SKShaderTileMode.Clamp
                ),
            }
        )
            canvas.DrawCircle(middle, radius * .965f, ring);
        // This gradient follows the same slanted line as the ring's but goes from dark to bright,
        // so the inner slope seems to turn away from the light.
        using (
            var inner = new SKPaint
            {
                IsAntialias = true,
                Shader = SKShader.CreateLinearGradient(
                    new(middle.X - radius * .6f, middle.Y - radius),
                    new(middle.X + radius * .6f, middle.Y + radius),
                    [Lighten(colors["bronze"], -.5f), colors["goldhi"]],
                    SKShaderTileMode.Clamp
                ),
            }
        )
            canvas.DrawCircle(middle, radius * .885f, inner);
        // The bright spot sits .45 radii above the centre. The lowest point of the face is then
        // 1.29 radii away, 86% of the gradient's 1.5, so the darkest colour is never quite
        // reached.
        using (
            var fill = RadialGradient(
                new(middle.X, middle.Y - radius * .45f),
                radius * 1.5f,
                [Lighten(face, .28f), face, Lighten(face, -.55f)],
                [0, .4f, 1]
            )
        )
            canvas.DrawCircle(middle, radius * .84f, fill);
        using (
            var gleam = new SKPaint
            {
                IsAntialias = true,
                Shader = SKShader.CreateLinearGradient(
                    new(0, middle.Y - radius * .8f),
                    new(0, middle.Y - radius * .05f),
                    [new(255, 255, 255, 52), new(255, 255, 255, 0)],
                    SKShaderTileMode.Clamp
                ),
            }
        )
            canvas.DrawOval(middle.X, middle.Y - radius * .4f, radius * .66f, radius * .38f, gleam);
    }

    /// <summary>Draws the empty background of a progress bar.</summary>
    public Picture Bar(Recipe recipe) =>
        Picture.Of(
            48,
            20,
            (canvas, area) =>
            {
                using (var rim = VerticalGradient(area, [Lighten(colors["bronze"], -.55f), colors["bronze"]]))
                    canvas.DrawRoundRect(area, 10, 10, rim);
                // Radius 9 is slightly more than half of the 17.6 pixels of height left here. Skia
                // scales down radii that don't fit, so the ends stay fully round.
                using (var fill = VerticalGradient(area, [new(0, 0, 0, 255), colors["slate0"]]))
                    canvas.DrawRoundRect(Shrink(area, 1.2f), 9, 9, fill);
            },
            new SKRect(16, 9.5f, 16, 9.5f)
        );

    /// <summary>Draws the filled part of a progress bar.</summary>
    public Picture BarFill(Recipe recipe)
    {
        var color = colors[recipe.Word(0, "green")];
        // The radius of 8 is half the height. The border of 12 and 7.5 keeps the round ends from
        // stretching and leaves 16 by 1 pixels that may.
        return Picture.Of(
            40,
            16,
            (canvas, area) =>
            {
                using (
                    var fill = VerticalGradient(
                        area,
                        [Lighten(color, .42f), Lighten(color, .1f), Lighten(color, -.12f), Lighten(color, -.4f)],
                        [0, .42f, .55f, 1]
                    )
                )
                    canvas.DrawRoundRect(area, 8, 8, fill);
                using var shine = Fill(new(255, 255, 255, 60));
                canvas.DrawRoundRect(new(area.Left + 4, area.Top + 2, area.Right - 4, area.Top + 5), 2, 2, shine);
            },
            new SKRect(12, 7.5f, 12, 7.5f)
        );
    }

    /// <summary>Draws a thin gold line that fades out at both ends. With "jewel" it has a gem in the middle.</summary>
    public Picture Rule(Recipe recipe) => Picture.Of(320, 12, (canvas, area) =>
        {
            void Stroke(float y, float height, SKColor color)
            {
                using var fill = new SKPaint
                {
                    IsAntialias = true,
                    Shader = SKShader.CreateLinearGradient(
                        new(area.Left, 0),
                        new(area.Right, 0),
                        [color.WithAlpha(0), color, color.WithAlpha(0)],
                        SKShaderTileMode.Clamp
                    ),
                };
                canvas.DrawRect(area.Left, y, area.Width, height, fill);
            }
            Stroke(area.MidY - .6f, 1.2f, colors["gold"]);
            Stroke(area.MidY + .6f, 1, new(0, 0, 0, 120));
            if (!recipe.Has("jewel"))
                return;
            // The origin moves to the middle, and the rotation turns the squares below into
            // diamonds. The largest has a half side of 4, so its tips reach 5.7 of the 6 pixels
            // above the middle. The turn isn't undone here, so draw anything upright before this
            // point.
            canvas.Translate(area.MidX, area.MidY);
            canvas.RotateDegrees(45);
            using var dark = Fill(new(0, 0, 0, 200));
            canvas.DrawRect(-4, -4, 8, 8, dark);
            using var gold = Fill(colors["goldhi"]);
            canvas.DrawRect(-3, -3, 6, 6, gold);
            using var stone = Fill(colors["red"]);
            canvas.DrawRect(-1.6f, -1.6f, 3.2f, 3.2f, stone);
        });

    /// <summary>Draws a coloured dot, such as the red one that marks what waits for the player.</summary>
    public Picture Dot(Recipe recipe)
    {
        var color = colors[recipe.Word(0, "red")];
        return Picture.Of(22, 22, (canvas, area) =>
        {
            using (var dark = Fill(new(0, 0, 0, 150)))
                canvas.DrawCircle(area.MidX, area.MidY + .8f, 10, dark);
            using (var rim = Fill(colors["parch"]))
                canvas.DrawCircle(area.MidX, area.MidY, 9.4f, rim);
            // The light comes from the upper left. The far edge at the lower right is about 12.1
            // pixels from the bright spot, so the gradient just reaches its darkest colour there.
            using (
                var fill = RadialGradient(
                    new(area.MidX - 2, area.MidY - 4),
                    12,
                    [Lighten(color, .45f), color, Lighten(color, -.35f)],
                    [0, .5f, 1]
                )
            )
                canvas.DrawCircle(area.MidX, area.MidY, 7.6f, fill);
        });
    }

    /// <summary>Draws an open frame in a quality's colour, which lies over a card or an item.</summary>
    public Picture Frame(Recipe recipe)
    {
        var color = colors[recipe.Word(0, "q1")];
        return Picture.Of(
            88,
            88,
            (canvas, area) =>
            {
                // Cut off only a little, so that the frame covers the corners of the picture below it.
                const float corner = 5.5f;
                using (var edge = Line(new(0, 0, 0, 230), 1.4f))
                {
                    using var ring = Path(CutCorners(area, .7f, corner));
                    canvas.DrawPath(ring, edge);
                }
                Bevel(canvas, area, corner, 1, 2.8f, Lighten(color, .18f), 1, .5f);
                Bevel(canvas, area, corner, 2.8f, 4.2f, color, -1, .6f);
                using (var edge = Line(new(0, 0, 0, 170), 1))
                {
                    using var ring = Path(CutCorners(area, 4.7f, corner));
                    canvas.DrawPath(ring, edge);
                }
            },
            22
        );
    }

    /// <summary>
    /// Clear writes the colour instead of blending it, so a translucent palette colour keeps its
    /// alpha. The border of 1 leaves 2 by 2 pixels to stretch.
    /// </summary>
    public Picture Flat(Recipe recipe) =>
        Picture.Of(4, 4, (canvas, area) => canvas.Clear(colors[recipe.Word(0, "night")]), 1);

    /// <summary>
    /// Draws a gradient from clear to dark, on which texts over a picture can be read. With "hold" it is fully dark
    /// well before its end.
    /// </summary>
    public Picture Shade(Recipe recipe)
    {
        var color = colors[recipe.Word(1, "night")];
        // With "hold" the stops lie at 0, .22 and .4: on 64 pixels the full colour is reached at
        // 25.6, and Clamp keeps it to the end. Without it they lie at 0, .55 and 1.
        var fullShare = recipe.Has("hold") ? .4f : 1;
        return Picture.Of(
            64,
            64,
            (canvas, area) =>
            {
                // The start is the clear end, so "up" starts at the bottom. A wrong direction is
                // noticed only here, while drawing; the choice of border below treats whatever is
                // not "down" or "up" as sideways.
                var (start, end) = recipe.Word(0, "down") switch
                {
                    "down" => (new SKPoint(0, 0), new SKPoint(0, area.Height)),
                    "up" => (new SKPoint(0, area.Height), new SKPoint(0, 0)),
                    "right" => (new SKPoint(0, 0), new SKPoint(area.Width, 0)),
                    "left" => (new SKPoint(area.Width, 0), new SKPoint(0, 0)),
                    var other => throw recipe.Fault($"a shade goes down, up, left or right, not \"{other}\""),
                };
                using var fill = new SKPaint
                {
                    IsDither = true,
                    Shader = SKShader.CreateLinearGradient(
                        start,
                        end,
                        [color.WithAlpha(0), color.WithAlpha((byte)(color.Alpha * .45f)), color],
                        [0, .55f * fullShare, fullShare],
                        SKShaderTileMode.Clamp
                    ),
                };
                canvas.DrawRect(area, fill);
            },
            // Keep a border that doesn't stretch. Otherwise the outermost pixels would mix with the neighbouring sprite
            // of the sheet.
            recipe.Word(0, "down")
                is "down"
                    or "up"
                ? new SKRect(2, 0, 2, 0)
                : new SKRect(0, 2, 0, 2)
        );
    }
}
