/*
 * Paints the larger pieces of a window: frames, plates, recessed fields, slots and headings. Panel
 * reads the first word of a recipe and passes control to the private method for that piece, in
 * several cases to Plate or Window with other arguments. Each of these gives Picture.Of a size and
 * a callback that paints from back to front, and most add a border that keeps the corners from
 * stretching. Window and Edge share their measures and Ridge, so their frames coincide when one
 * lies over the other. The palette is the only state, and it is only read.
 */
using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Frames, buttons, bars and the other pieces that windows are made of.</summary>
sealed partial class Chrome(Palette colors)
{
    // Measures of the frame around a window
    const float WindowSize = 240;
    /// <summary>
    /// Clear margin on each side into which the shadow falls. It leaves 240 - 2 * 18 = 204 pixels
    /// for the frame itself.
    /// </summary>
    const float WindowShadow = 18;
    const float WindowCorner = 20;

    /// <summary>
    /// A recipe without a word gives the plain window, and "dialog" differs from it only by a
    /// weaker light. The two rows pass a shade of 0 to Plate, so they have neither shadow nor
    /// margin.
    /// </summary>
    public Picture Panel(Recipe recipe) =>
        recipe.Word(0, "window") switch
        {
            "window" => Window(),
            "strip" => Plate(10, "slate3", "slate0", .94f, "gold", 1.6f, 14),
            "inset" => Inset(),
            "ring" => Ring(),
            "edge" => Edge(),
            "row" => Plate(7, "slate3", "slate", .92f, "bronze", 1.1f, 0),
            "rowon" => Plate(7, "slate4", "slate2", .96f, "goldhi", 1.6f, 0),
            "tip" => Plate(8, "slate2", "night", .97f, "gold", 1.3f, 12),
            "dialog" => Window(isDark: true),
            "ribbon" => Ribbon(),
            "hud" => Hud(),
            "slot" => Slot(),
            var other => throw recipe.Fault($"there is no panel \"{other}\""),
        };

    /// <summary>
    /// Draws the frame around a window: a gold ridge between dark lines, with a diamond in each corner.
    /// </summary>
    Picture Window(bool isDark = false)
    {
        // The border counts from the edge of the picture, so it includes the margin: 18 + 44 = 62
        // on each side, which leaves 116 pixels to stretch.
        return Picture.Of(
            WindowSize,
            WindowSize,
            (canvas, all) =>
            {
                var frame = Shrink(all, WindowShadow);
                using var body = Path(CutCorners(frame, 0, WindowCorner));
                Shadow(canvas, body, 8, 4, 190);
                using (
                    var fill = VerticalGradient(
                        frame,
                        [colors["slate2"], colors["slate"], colors["slate0"]],
                        [0, .35f, 1]
                    )
                )
                    canvas.DrawPath(body, fill);
                canvas.Save();
                canvas.ClipPath(body, antialias: true);
                // The light's centre lies 20 pixels above the frame. With a radius of .75 * 204 =
                // 153 it reaches 133 pixels down from the top edge.
                using (
                    var light = RadialGradient(
                        new(frame.MidX, frame.Top - 20),
                        frame.Height * .75f,
                        [colors["slate4"].WithAlpha(isDark ? (byte)90 : (byte)130), colors["slate4"].WithAlpha(0)]
                    )
                )
                    canvas.DrawRect(frame, light);
                Grain(canvas, frame, .028f, 60, 26);
                // Darken the rim of the background, so that it seems to lie a little behind the frame.
                for (var i = 0; i < 7; i++)
                {
                    // The alpha falls from 70 to 10 while the rings move inward from 7.6 to 13.6.
                    // Each is wider than the step of 1, so no gaps show. Don't let i pass 7: at 8
                    // the alpha would be -10, which the cast to byte turns into 246.
                    using var line = Line(new(0, 0, 0, (byte)(70 - i * 10)), 1.2f);
                    using var ring = Path(CutCorners(frame, 7.6f + i, WindowCorner));
                    canvas.DrawPath(ring, line);
                }
                // Ridge begins with a line centred on the outline, and the clip would cut off its
                // outer half.
                canvas.Restore();
                Ridge(canvas, frame, WindowCorner);
            },
            AllSides(WindowShadow + 44),
            AllSides(WindowShadow)
        );
    }

    /// <summary>
    /// Draws the frame around a window, but leaves the area inside of its inner line clear. It lies over pictures in a
    /// window, to cover their corners.
    /// </summary>
    Picture Edge()
    {
        // Size, border and margin must stay equal to those in Window, or the two frames would no
        // longer line up once they are stretched.
        return Picture.Of(
            WindowSize,
            WindowSize,
            (canvas, all) =>
            {
                var frame = Shrink(all, WindowShadow);
                using (var ground = Line(colors["slate"], 9))
                {
                    using var ring = Path(CutCorners(frame, 5, WindowCorner));
                    canvas.DrawPath(ring, ground);
                }
                Ridge(canvas, frame, WindowCorner);
            },
            AllSides(WindowShadow + 44),
            AllSides(WindowShadow)
        );
    }

    /// <summary>
    /// Draws the frame's lines from the outline inward: dark at 0, gold from .8 to 2.6, bronze from
    /// 2.6 to 4.4, dark at 4.9 and a thin line at 9.5. The two bevels share an edge and get
    /// opposite signs, which makes the ridge.
    /// </summary>
    void Ridge(SKCanvas canvas, SKRect frame, float corner)
    {
        using (var edge = Line(new(0, 0, 0, 220), 1.6f))
        {
            using var body = Path(CutCorners(frame, 0, corner));
            canvas.DrawPath(body, edge);
        }
        Bevel(canvas, frame, corner, .8f, 2.6f, colors["gold"], 1, .55f);
        Bevel(canvas, frame, corner, 2.6f, 4.4f, colors["bronze"], -1, .55f);
        using (var edge = Line(new(0, 0, 0, 170), 1))
        {
            using var ring = Path(CutCorners(frame, 4.9f, corner));
            canvas.DrawPath(ring, edge);
        }
        using (var thin = Line(colors["gold/38"], .9f))
        {
            using var ring = Path(CutCorners(frame, 9.5f, corner));
            canvas.DrawPath(ring, thin);
        }
        foreach (var (sideX, sideY) in new[] { (1, 1), (-1, 1), (1, -1), (-1, -1) })
        {
            canvas.Save();
            // CornerPiece draws only the upper left corner, with coordinates that grow inward. The
            // origin moves to a corner first and is mirrored second. For (-1, 1) a point at x = 46
            // thus lands 46 pixels left of the right edge.
            canvas.Translate(sideX > 0 ? frame.Left : frame.Right, sideY > 0 ? frame.Top : frame.Bottom);
            canvas.Scale(sideX, sideY);
            CornerPiece(canvas);
            canvas.Restore();
        }
    }

    void CornerPiece(SKCanvas canvas)
    {
        // Two curls that begin at the frame, and a gem where they meet
        using var lines = new SKPathBuilder();
        // The curls start at 9.5, on the thin line that Ridge draws at that inset, so the two
        // numbers belong together. The second curl is the first with x and y swapped, which keeps
        // the piece symmetrical about its diagonal.
        lines.MoveTo(46, 9.5f);
        lines.CubicTo(38, 9.5f, 34, 17, 26, 16);
        lines.CubicTo(22, 15.5f, 22, 11.5f, 25.5f, 11.8f);
        lines.MoveTo(9.5f, 46);
        lines.CubicTo(9.5f, 38, 17, 34, 16, 26);
        lines.CubicTo(15.5f, 22, 11.5f, 22, 11.8f, 25.5f);
        using var curl = lines.Detach();
        // The wider dark stroke goes first and shows .65 pixels on each side of the gold one.
        using (var dark = Line(new(0, 0, 0, 130), 2.8f))
            canvas.DrawPath(curl, dark);
        using (var gold = Line(colors["gold"], 1.5f))
        {
            gold.StrokeCap = SKStrokeCap.Round;
            canvas.DrawPath(curl, gold);
        }
        canvas.Save();
        // The gem's centre lies on the diagonal between the curls. After the turn by 45 degrees
        // the squares stand on their tips, and the largest reaches 5.6 * 1.41 = 7.9 pixels from
        // the centre.
        canvas.Translate(15.5f, 15.5f);
        canvas.RotateDegrees(45);
        using (var dark = Fill(new(0, 0, 0, 200)))
            canvas.DrawRect(-5.6f, -5.6f, 11.2f, 11.2f, dark);
        using (var gold = Fill(colors["gold"]))
            canvas.DrawRect(-4.6f, -4.6f, 9.2f, 9.2f, gold);
        // A strip along the top of the unturned square. The rotation makes it the upper right side
        // of the gem, and Ridge's mirroring moves it in the other corners.
        using (var light = Fill(colors["goldhi"]))
            canvas.DrawRect(-4.6f, -4.6f, 9.2f, 2, light);
        using (var stone = Fill(colors["slate0"]))
            canvas.DrawRect(-2.6f, -2.6f, 5.2f, 5.2f, stone);
        using (var gleam = Fill(colors["goldhi"]))
            canvas.DrawRect(-1, -1, 2, 2, gleam);
        canvas.Restore();
    }

    /// <summary>Draws a raised plate, for strips, list rows and tooltips.</summary>
    Picture Plate(float corner, string top, string bottom, float opacity, string rim, float rimWidth, float shade)
    {
        // The plate itself is always 96 pixels wide and high, and the margin comes on top: a shade
        // of 12 gives 120.
        var size = 96 + shade * 2;
        return Picture.Of(
            size,
            size,
            (canvas, all) =>
            {
                var plate = Shrink(all, shade);
                using var body = Path(CutCorners(plate, .3f, corner));
                // Without a margin there is no room for a shadow, so rows skip it. A shade of 14
                // passes 6.3 and 3.5.
                if (shade > 0)
                    Shadow(canvas, body, shade * .45f, shade * .25f, 170);
                SKColor topColor = colors[top];
                SKColor bottomColor = colors[bottom];
                // The opacity applies to this fill alone, and the cast cuts off fractions: .94
                // gives an alpha of 239. The rim has its own alpha below.
                using (
                    var fill = VerticalGradient(
                        plate,
                        [topColor.WithAlpha((byte)(255 * opacity)), bottomColor.WithAlpha((byte)(255 * opacity))]
                    )
                )
                    canvas.DrawPath(body, fill);
                canvas.Save();
                canvas.ClipPath(body, antialias: true);
                Grain(canvas, plate, .02f, 40, 18);
                canvas.Restore();
                using (var light = Line(Lighten(topColor, .3f).WithAlpha(120), 1))
                {
                    using var ring = Path(CutCorners(plate, rimWidth + .9f, corner));
                    // The shader replaces the paint's colour, but the paint's alpha of 120 still
                    // scales it. The strongest point therefore has about 150 * 120 / 255 = 71.
                    light.Shader = Fade(
                        plate,
                        Lighten(topColor, .35f).WithAlpha(150),
                        Lighten(topColor, .2f).WithAlpha(0)
                    );
                    canvas.DrawPath(ring, light);
                }
                using (var edge = Line(new(0, 0, 0, 180), 1.2f))
                    canvas.DrawPath(body, edge);
                // The bevel ends at .5 + rimWidth, just outside the light ring at rimWidth + .9.
                // It comes last, so it covers what the ring and the edge line spill into its band.
                Bevel(
                    canvas,
                    plate,
                    corner,
                    .5f,
                    .5f + rimWidth,
                    colors[rim].WithAlpha(rim == "bronze" ? (byte)190 : (byte)255),
                    1,
                    .42f
                );
            },
            AllSides(shade + 14),
            AllSides(shade)
        );
    }

    static SKRect AllSides(float all) => new(all, all, all, all);

    /// <summary>
    /// Runs only from the top to the middle of the area. Clamp continues the bottom colour from
    /// there, so a clear one leaves the lower half untouched.
    /// </summary>
    static SKShader Fade(SKRect area, SKColor top, SKColor bottom) =>
        SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.MidY), [top, bottom], SKShaderTileMode.Clamp);

    /// <summary>Draws a recessed area, for lists, input fields and empty slots.</summary>
    Picture Inset()
    {
        return Picture.Of(
            72,
            72,
            (canvas, area) =>
            {
                const float corner = 7;
                using var body = Path(CutCorners(area, .6f, corner));
                using (var fill = VerticalGradient(area, [colors["night/88"], colors["slate0/78"]]))
                    canvas.DrawPath(body, fill);
                canvas.Save();
                canvas.ClipPath(body, antialias: true);
                // The stroke is centred on the outline, and the clip keeps only its inner half.
                // What remains is a soft shadow that falls inward, as from a raised rim.
                using (
                    var dark = new SKPaint
                    {
                        IsAntialias = true,
                        Style = SKPaintStyle.Stroke,
                        StrokeWidth = 7,
                        Color = new(0, 0, 0, 150),
                        MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3),
                    }
                )
                {
                    // Moves the shadow but not the clip, which was set before. The shadow thus
                    // grows thicker at the top and thinner at the bottom. Restore undoes the shift
                    // before the bevel is drawn.
                    canvas.Translate(0, 1.5f);
                    canvas.DrawPath(body, dark);
                }
                canvas.Restore();
                Bevel(canvas, area, corner, .4f, 1.4f, colors["slate4"].WithAlpha(150), -1, .5f);
            },
            16
        );
    }

    /// <summary>Draws the glow around the input field that has the keyboard focus.</summary>
    Picture Ring() =>
        Picture.Of(
            72,
            72,
            (canvas, area) =>
            {
                // Size, border and corner equal those of Inset, so the ring follows that shape
                // when laid over it. Nothing is filled, and the sharp line comes after the glow so
                // that it stays crisp.
                using var edge = Path(CutCorners(area, 1.2f, 7));
                using (
                    var glow = new SKPaint
                    {
                        IsAntialias = true,
                        Style = SKPaintStyle.Stroke,
                        StrokeWidth = 4,
                        Color = colors["gold/70"],
                        MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f),
                    }
                )
                    canvas.DrawPath(edge, glow);
                using var line = new SKPaint
                {
                    IsAntialias = true,
                    Style = SKPaintStyle.Stroke,
                    StrokeWidth = 1.6f,
                    Color = colors["goldhi"],
                };
                canvas.DrawPath(edge, line);
            },
            16
        );

    /// <summary>Draws a slot for an item or a card.</summary>
    Picture Slot() =>
        Picture.Of(
            80,
            80,
            (canvas, area) =>
            {
                const float corner = 8;
                using var body = Path(CutCorners(area, .6f, corner));
                // The middle of each side is 40 pixels from the centre, two thirds of the radius
                // of 60, so the sides stay lighter than the corners.
                using (
                    var fill = RadialGradient(new(area.MidX, area.MidY), 60, [colors["slate2/95"], colors["night/95"]])
                )
                    canvas.DrawPath(body, fill);
                using (var edge = Line(new(0, 0, 0, 200), 1.4f))
                    canvas.DrawPath(body, edge);
                Bevel(canvas, area, corner, .7f, 2.2f, colors["bronze"], 1, .5f);
                Bevel(canvas, area, corner, 2.2f, 3.2f, colors["bronze"], -1, .6f);
            },
            20
        );

    /// <summary>
    /// Draws the background of texts and buttons over the running game: dark enough to read them, but still
    /// translucent.
    /// </summary>
    Picture Hud() =>
        Picture.Of(
            72,
            44,
            (canvas, area) =>
            {
                const float corner = 6;
                using var body = Path(CutCorners(area, .6f, corner));
                // Only this fill and the bevel carry the look over the game: the area has no
                // margin and no shadow, and the border of 14 leaves 44 by 16 pixels to stretch.
                using (var fill = VerticalGradient(area, [colors["slate/72"], colors["night/82"]]))
                    canvas.DrawPath(body, fill);
                using (var edge = Line(new(0, 0, 0, 150), 1.2f))
                    canvas.DrawPath(body, edge);
                Bevel(canvas, area, corner, .6f, 1.8f, colors["bronze"].WithAlpha(215), 1, .5f);
            },
            14
        );

    /// <summary>Draws the background of a heading: a dark band that fades out at both ends.</summary>
    Picture Ribbon() => Picture.Of(320, 44, (canvas, area) =>
        {
            void Band(SKRect band, SKColor color)
            {
                // The full colour lies between 28% and 72% of the width, which is 89.6 to 230.4 of
                // 320 pixels. The gradient is measured on the whole area, so the three bands fade
                // at the same places.
                using var fill = new SKPaint
                {
                    Shader = SKShader.CreateLinearGradient(
                        new(area.Left, 0),
                        new(area.Right, 0),
                        [color.WithAlpha(0), color, color, color.WithAlpha(0)],
                        [0, .28f, .72f, 1],
                        SKShaderTileMode.Clamp
                    ),
                };
                canvas.DrawRect(band, fill);
            }
            // The bands touch but don't overlap, since translucent colours would add up where they
            // did: gold from 1 to 2, dark from 2 to 42 and gold from 42 to 43.
            Band(new(area.Left, area.Top + 2, area.Right, area.Bottom - 2), colors["night/78"]);
            Band(new(area.Left, area.Top + 1, area.Right, area.Top + 2), colors["gold/80"]);
            Band(new(area.Left, area.Bottom - 2, area.Right, area.Bottom - 1), colors["gold/80"]);
        });
}
