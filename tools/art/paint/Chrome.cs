using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Frames, buttons, bars and the other pieces that windows are made of.</summary>
sealed class Chrome(Palette colors)
{
    // Measures of the frame around a window
    const float WindowSize = 240;
    const float WindowShadow = 18;
    const float WindowCorner = 20;

    public Picture Panel(Recipe r) =>
        r.Word(0, "window") switch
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
            var other => throw r.Fault($"there is no panel \"{other}\""),
        };

    /// <summary>
    /// Draws the frame around a window: a gold ridge between dark lines, with a diamond in each corner.
    /// </summary>
    Picture Window(bool isDark = false)
    {
        return Picture.Of(
            WindowSize,
            WindowSize,
            (g, all) =>
            {
                var frame = Shrink(all, WindowShadow);
                using var body = Path(CutCorners(frame, 0, WindowCorner));
                Shadow(g, body, 8, 4, 190);
                using (
                    var fill = VerticalGradient(
                        frame,
                        [colors["slate2"], colors["slate"], colors["slate0"]],
                        [0, .35f, 1]
                    )
                )
                    g.DrawPath(body, fill);
                g.Save();
                g.ClipPath(body, antialias: true);
                using (
                    var light = RadialGradient(
                        new(frame.MidX, frame.Top - 20),
                        frame.Height * .75f,
                        [colors["slate4"].WithAlpha(isDark ? (byte)90 : (byte)130), colors["slate4"].WithAlpha(0)]
                    )
                )
                    g.DrawRect(frame, light);
                Grain(g, frame, .028f, 60, 26);
                // Darken the rim of the background, so that it seems to lie a little behind the frame.
                for (var i = 0; i < 7; i++)
                {
                    using var line = Line(new(0, 0, 0, (byte)(70 - i * 10)), 1.2f);
                    using var ring = Path(CutCorners(frame, 7.6f + i, WindowCorner));
                    g.DrawPath(ring, line);
                }
                g.Restore();
                Ridge(g, frame, WindowCorner);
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
        return Picture.Of(
            WindowSize,
            WindowSize,
            (g, all) =>
            {
                var frame = Shrink(all, WindowShadow);
                using (var ground = Line(colors["slate"], 9))
                {
                    using var ring = Path(CutCorners(frame, 5, WindowCorner));
                    g.DrawPath(ring, ground);
                }
                Ridge(g, frame, WindowCorner);
            },
            AllSides(WindowShadow + 44),
            AllSides(WindowShadow)
        );
    }

    void Ridge(SKCanvas g, SKRect frame, float corner)
    {
        using (var edge = Line(new(0, 0, 0, 220), 1.6f))
        {
            using var body = Path(CutCorners(frame, 0, corner));
            g.DrawPath(body, edge);
        }
        Bevel(g, frame, corner, .8f, 2.6f, colors["gold"], 1, .55f);
        Bevel(g, frame, corner, 2.6f, 4.4f, colors["bronze"], -1, .55f);
        using (var edge = Line(new(0, 0, 0, 170), 1))
        {
            using var ring = Path(CutCorners(frame, 4.9f, corner));
            g.DrawPath(ring, edge);
        }
        using (var thin = Line(colors["gold/38"], .9f))
        {
            using var ring = Path(CutCorners(frame, 9.5f, corner));
            g.DrawPath(ring, thin);
        }
        foreach (var (sideX, sideY) in new[] { (1, 1), (-1, 1), (1, -1), (-1, -1) })
        {
            g.Save();
            g.Translate(sideX > 0 ? frame.Left : frame.Right, sideY > 0 ? frame.Top : frame.Bottom);
            g.Scale(sideX, sideY);
            CornerPiece(g);
            g.Restore();
        }
    }

    void CornerPiece(SKCanvas g)
    {
        // Two curls that begin at the frame, and a gem where they meet
        using var lines = new SKPathBuilder();
        lines.MoveTo(46, 9.5f);
        lines.CubicTo(38, 9.5f, 34, 17, 26, 16);
        lines.CubicTo(22, 15.5f, 22, 11.5f, 25.5f, 11.8f);
        lines.MoveTo(9.5f, 46);
        lines.CubicTo(9.5f, 38, 17, 34, 16, 26);
        lines.CubicTo(15.5f, 22, 11.5f, 22, 11.8f, 25.5f);
        using var curl = lines.Detach();
        using (var dark = Line(new(0, 0, 0, 130), 2.8f))
            g.DrawPath(curl, dark);
        using (var gold = Line(colors["gold"], 1.5f))
        {
            gold.StrokeCap = SKStrokeCap.Round;
            g.DrawPath(curl, gold);
        }
        g.Save();
        g.Translate(15.5f, 15.5f);
        g.RotateDegrees(45);
        using (var dark = Fill(new(0, 0, 0, 200)))
            g.DrawRect(-5.6f, -5.6f, 11.2f, 11.2f, dark);
        using (var gold = Fill(colors["gold"]))
            g.DrawRect(-4.6f, -4.6f, 9.2f, 9.2f, gold);
        using (var light = Fill(colors["goldhi"]))
            g.DrawRect(-4.6f, -4.6f, 9.2f, 2, light);
        using (var stone = Fill(colors["slate0"]))
            g.DrawRect(-2.6f, -2.6f, 5.2f, 5.2f, stone);
        using (var gleam = Fill(colors["goldhi"]))
            g.DrawRect(-1, -1, 2, 2, gleam);
        g.Restore();
    }

    /// <summary>Draws a raised plate, for strips, list rows and tooltips.</summary>
    Picture Plate(float corner, string top, string bottom, float opacity, string rim, float rimWidth, float shade)
    {
        var size = 96 + shade * 2;
        return Picture.Of(
            size,
            size,
            (g, all) =>
            {
                var plate = Shrink(all, shade);
                using var body = Path(CutCorners(plate, .3f, corner));
                if (shade > 0)
                    Shadow(g, body, shade * .45f, shade * .25f, 170);
                SKColor topColor = colors[top];
                SKColor bottomColor = colors[bottom];
                using (
                    var fill = VerticalGradient(
                        plate,
                        [topColor.WithAlpha((byte)(255 * opacity)), bottomColor.WithAlpha((byte)(255 * opacity))]
                    )
                )
                    g.DrawPath(body, fill);
                g.Save();
                g.ClipPath(body, antialias: true);
                Grain(g, plate, .02f, 40, 18);
                g.Restore();
                using (var light = Line(Lighten(topColor, .3f).WithAlpha(120), 1))
                {
                    using var ring = Path(CutCorners(plate, rimWidth + .9f, corner));
                    light.Shader = Fade(
                        plate,
                        Lighten(topColor, .35f).WithAlpha(150),
                        Lighten(topColor, .2f).WithAlpha(0)
                    );
                    g.DrawPath(ring, light);
                }
                using (var edge = Line(new(0, 0, 0, 180), 1.2f))
                    g.DrawPath(body, edge);
                Bevel(
                    g,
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

    static SKShader Fade(SKRect r, SKColor top, SKColor bottom) =>
        SKShader.CreateLinearGradient(new(0, r.Top), new(0, r.MidY), [top, bottom], SKShaderTileMode.Clamp);

    /// <summary>Draws a recessed area, for lists, input fields and empty slots.</summary>
    Picture Inset()
    {
        return Picture.Of(
            72,
            72,
            (g, area) =>
            {
                const float corner = 7;
                using var body = Path(CutCorners(area, .6f, corner));
                using (var fill = VerticalGradient(area, [colors["night/88"], colors["slate0/78"]]))
                    g.DrawPath(body, fill);
                g.Save();
                g.ClipPath(body, antialias: true);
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
                    g.Translate(0, 1.5f);
                    g.DrawPath(body, dark);
                }
                g.Restore();
                Bevel(g, area, corner, .4f, 1.4f, colors["slate4"].WithAlpha(150), -1, .5f);
            },
            16
        );
    }

    /// <summary>Draws the glow around the input field that has the keyboard focus.</summary>
    Picture Ring() =>
        Picture.Of(
            72,
            72,
            (g, area) =>
            {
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
                    g.DrawPath(edge, glow);
                using var line = new SKPaint
                {
                    IsAntialias = true,
                    Style = SKPaintStyle.Stroke,
                    StrokeWidth = 1.6f,
                    Color = colors["goldhi"],
                };
                g.DrawPath(edge, line);
            },
            16
        );

    /// <summary>Draws a slot for an item or a card.</summary>
    Picture Slot() =>
        Picture.Of(
            80,
            80,
            (g, area) =>
            {
                const float corner = 8;
                using var body = Path(CutCorners(area, .6f, corner));
                using (
                    var fill = RadialGradient(new(area.MidX, area.MidY), 60, [colors["slate2/95"], colors["night/95"]])
                )
                    g.DrawPath(body, fill);
                using (var edge = Line(new(0, 0, 0, 200), 1.4f))
                    g.DrawPath(body, edge);
                Bevel(g, area, corner, .7f, 2.2f, colors["bronze"], 1, .5f);
                Bevel(g, area, corner, 2.2f, 3.2f, colors["bronze"], -1, .6f);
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
            (g, area) =>
            {
                const float corner = 6;
                using var body = Path(CutCorners(area, .6f, corner));
                using (var fill = VerticalGradient(area, [colors["slate/72"], colors["night/82"]]))
                    g.DrawPath(body, fill);
                using (var edge = Line(new(0, 0, 0, 150), 1.2f))
                    g.DrawPath(body, edge);
                Bevel(g, area, corner, .6f, 1.8f, colors["bronze"].WithAlpha(215), 1, .5f);
            },
            14
        );

    /// <summary>Draws the background of a heading: a dark band that fades out at both ends.</summary>
    Picture Ribbon() => Picture.Of(320, 44, (g, area) =>
        {
            void Band(SKRect band, SKColor color)
            {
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
                g.DrawRect(band, fill);
            }
            Band(new(area.Left, area.Top + 2, area.Right, area.Bottom - 2), colors["night/78"]);
            Band(new(area.Left, area.Top + 1, area.Right, area.Top + 2), colors["gold/80"]);
            Band(new(area.Left, area.Bottom - 2, area.Right, area.Bottom - 1), colors["gold/80"]);
        });

    public Picture Button(Recipe r)
    {
        var kind = r.Word(0, "plain");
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
            var other => throw r.Fault($"there is no button \"{other}\""),
        };
        // A button is lighter under the pointer, and darker while it is pressed.
        var light = r.Word(1) switch
        {
            "" => 0,
            "over" => .14f,
            "down" => -.22f,
            var other => throw r.Fault($"a button is over or down, not \"{other}\""),
        };
        if (face == "")
            return RoundButton(Lighten(colors[kind == "roundgold" ? "btngold" : "slate2"], light));
        var color = Lighten(colors[face], kind == "off" ? -.45f : light);
        return Picture.Of(
            112,
            62,
            (g, all) =>
            {
                const float corner = 9;
                var plate = new SKRect(all.Left + 6, all.Top + 4, all.Right - 6, all.Bottom - 8);
                using var body = Path(CutCorners(plate, 0, corner));
                Shadow(g, body, 3, 3, 190);
                using (
                    var fill = VerticalGradient(
                        plate,
                        light < 0
                            ? [Lighten(color, -.3f), Lighten(color, -.1f), Lighten(color, 0), Lighten(color, .12f)]
                            : [Lighten(color, .3f), Lighten(color, .06f), Lighten(color, -.12f), Lighten(color, -.38f)],
                        [0, .47f, .53f, 1]
                    )
                )
                    g.DrawPath(body, fill);
                g.Save();
                g.ClipPath(body, antialias: true);
                using (
                    var warm = RadialGradient(
                        new(plate.MidX, plate.Bottom + 4),
                        46,
                        [Lighten(color, .45f).WithAlpha(120), Lighten(color, .45f).WithAlpha(0)]
                    )
                )
                    g.DrawRect(plate, warm);
                Grain(g, plate, .02f, 30, 12);
                g.Restore();
                using (var edge = Line(new(0, 0, 0, 210), 1.5f))
                    g.DrawPath(body, edge);
                Bevel(g, plate, corner, .7f, 2.3f, colors[rim], 1, .5f);
                using (var groove = Line(new(0, 0, 0, 110), .9f))
                {
                    using var ring = Path(CutCorners(plate, 2.8f, corner));
                    g.DrawPath(ring, groove);
                }
                using (var shine = Line(SKColors.White, 1))
                {
                    using var ring = Path(CutCorners(plate, 3.9f, corner));
                    shine.Shader = Fade(plate, new(255, 255, 255, 95), new(255, 255, 255, 0));
                    g.DrawPath(ring, shine);
                }
            },
            new SKRect(26, 26, 26, 28),
            new SKRect(6, 4, 6, 8)
        );
    }

    Picture RoundButton(SKColor face) =>
        Picture.Of(
            64,
            64,
            (g, all) =>
            {
                var middle = new SKPoint(all.MidX, all.MidY - 1);
                using (var disc = Circle(middle, 27))
                    Shadow(g, disc, 3, 2.5f, 180);
                Disc(g, middle, 28, face);
            },
            default,
            new(4, 3, 4, 5)
        );

    /// <summary>Draws a round plate in a gold ring, for badges and round buttons.</summary>
    public void Disc(SKCanvas g, SKPoint middle, float radius, SKColor face)
    {
        using (var dark = Fill(new(0, 0, 0, 230)))
            g.DrawCircle(middle, radius, dark);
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
            g.DrawCircle(middle, radius * .965f, ring);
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
            g.DrawCircle(middle, radius * .885f, inner);
        using (
            var fill = RadialGradient(
                new(middle.X, middle.Y - radius * .45f),
                radius * 1.5f,
                [Lighten(face, .28f), face, Lighten(face, -.55f)],
                [0, .4f, 1]
            )
        )
            g.DrawCircle(middle, radius * .84f, fill);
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
            g.DrawOval(middle.X, middle.Y - radius * .4f, radius * .66f, radius * .38f, gleam);
    }

    /// <summary>Draws the empty background of a progress bar.</summary>
    public Picture Bar(Recipe r) =>
        Picture.Of(
            48,
            20,
            (g, area) =>
            {
                using (var rim = VerticalGradient(area, [Lighten(colors["bronze"], -.55f), colors["bronze"]]))
                    g.DrawRoundRect(area, 10, 10, rim);
                using (var fill = VerticalGradient(area, [new(0, 0, 0, 255), colors["slate0"]]))
                    g.DrawRoundRect(Shrink(area, 1.2f), 9, 9, fill);
            },
            new SKRect(16, 9.5f, 16, 9.5f)
        );

    /// <summary>Draws the filled part of a progress bar.</summary>
    public Picture BarFill(Recipe r)
    {
        var color = colors[r.Word(0, "green")];
        return Picture.Of(
            40,
            16,
            (g, area) =>
            {
                using (
                    var fill = VerticalGradient(
                        area,
                        [Lighten(color, .42f), Lighten(color, .1f), Lighten(color, -.12f), Lighten(color, -.4f)],
                        [0, .42f, .55f, 1]
                    )
                )
                    g.DrawRoundRect(area, 8, 8, fill);
                using var shine = Fill(new(255, 255, 255, 60));
                g.DrawRoundRect(new(area.Left + 4, area.Top + 2, area.Right - 4, area.Top + 5), 2, 2, shine);
            },
            new SKRect(12, 7.5f, 12, 7.5f)
        );
    }

    /// <summary>Draws a thin gold line that fades out at both ends. With "jewel" it has a gem in the middle.</summary>
    public Picture Rule(Recipe r) => Picture.Of(320, 12, (g, area) =>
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
                g.DrawRect(area.Left, y, area.Width, height, fill);
            }
            Stroke(area.MidY - .6f, 1.2f, colors["gold"]);
            Stroke(area.MidY + .6f, 1, new(0, 0, 0, 120));
            if (!r.Has("jewel"))
                return;
            g.Translate(area.MidX, area.MidY);
            g.RotateDegrees(45);
            using var dark = Fill(new(0, 0, 0, 200));
            g.DrawRect(-4, -4, 8, 8, dark);
            using var gold = Fill(colors["goldhi"]);
            g.DrawRect(-3, -3, 6, 6, gold);
            using var stone = Fill(colors["red"]);
            g.DrawRect(-1.6f, -1.6f, 3.2f, 3.2f, stone);
        });

    /// <summary>Draws a coloured dot, such as the red one that marks what waits for the player.</summary>
    public Picture Dot(Recipe r)
    {
        var color = colors[r.Word(0, "red")];
        return Picture.Of(22, 22, (g, area) =>
        {
            using (var dark = Fill(new(0, 0, 0, 150)))
                g.DrawCircle(area.MidX, area.MidY + .8f, 10, dark);
            using (var rim = Fill(colors["parch"]))
                g.DrawCircle(area.MidX, area.MidY, 9.4f, rim);
            using (
                var fill = RadialGradient(
                    new(area.MidX - 2, area.MidY - 4),
                    12,
                    [Lighten(color, .45f), color, Lighten(color, -.35f)],
                    [0, .5f, 1]
                )
            )
                g.DrawCircle(area.MidX, area.MidY, 7.6f, fill);
        });
    }

    /// <summary>Draws an open frame in a quality's colour, which lies over a card or an item.</summary>
    public Picture Frame(Recipe r)
    {
        var color = colors[r.Word(0, "q1")];
        return Picture.Of(
            88,
            88,
            (g, area) =>
            {
                // Cut off only a little, so that the frame covers the corners of the picture below it.
                const float corner = 5.5f;
                using (var edge = Line(new(0, 0, 0, 230), 1.4f))
                {
                    using var ring = Path(CutCorners(area, .7f, corner));
                    g.DrawPath(ring, edge);
                }
                Bevel(g, area, corner, 1, 2.8f, Lighten(color, .18f), 1, .5f);
                Bevel(g, area, corner, 2.8f, 4.2f, color, -1, .6f);
                using (var edge = Line(new(0, 0, 0, 170), 1))
                {
                    using var ring = Path(CutCorners(area, 4.7f, corner));
                    g.DrawPath(ring, edge);
                }
            },
            22
        );
    }

    public Picture Flat(Recipe r) => Picture.Of(4, 4, (g, area) => g.Clear(colors[r.Word(0, "night")]), 1);

    /// <summary>
    /// Draws a gradient from clear to dark, on which texts over a picture can be read. With "hold" it is fully dark
    /// well before its end.
    /// </summary>
    public Picture Shade(Recipe r)
    {
        var color = colors[r.Word(1, "night")];
        var fullShare = r.Has("hold") ? .4f : 1;
        return Picture.Of(
            64,
            64,
            (g, area) =>
            {
                var (start, end) = r.Word(0, "down") switch
                {
                    "down" => (new SKPoint(0, 0), new SKPoint(0, area.Height)),
                    "up" => (new SKPoint(0, area.Height), new SKPoint(0, 0)),
                    "right" => (new SKPoint(0, 0), new SKPoint(area.Width, 0)),
                    "left" => (new SKPoint(area.Width, 0), new SKPoint(0, 0)),
                    var other => throw r.Fault($"a shade goes down, up, left or right, not \"{other}\""),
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
                g.DrawRect(area, fill);
            },
            // Keep a border that doesn't stretch. Otherwise the outermost pixels would mix with the neighbouring sprite
            // of the sheet.
            r.Word(0, "down")
                is "down"
                    or "up"
                ? new SKRect(2, 0, 2, 0)
                : new SKRect(0, 2, 0, 2)
        );
    }
}
