/*
 * Paints a banner as layers on one canvas: shadow, trim, dark line, coloured field, sign, folds
 * and, last, the bar. Draw reads the recipe and passes its drawing to Picture.Of, which runs it at
 * once on a canvas in units of the interface. The helpers place their shapes as fractions of the
 * cloth or in "unit", and Outline gives them nested shapes for filling and clipping. Later layers
 * cover earlier ones, so the order of the calls is part of the look.
 */
using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>
/// The "standard" painter: a large hanging banner with a sign on it. Its measures are those of a banner that is 240
/// wide; "unit" scales them to the width of the picture.
/// </summary>
sealed class Standards(Palette colors, Shapes shapes)
{
    /// <summary>
    /// Draws the banner. Recipe: standard COLOR SHAPE [second=COLOR] [trim=gold] [size=240x460] [foot=tails|point].
    /// </summary>
    public Picture Draw(Recipe recipe)
    {
        var size = recipe.Numbers(recipe.Text("size", "240x460"));
        SKColor field = colors[recipe.Word(0, "q3")];
        SKColor trim = colors[recipe.Text("trim", "gold")];
        // Without "second" the stripe has the colour of the field, and only its seams and its own
        // amounts of shading in DrawField set it apart.
        SKColor stripe = colors[recipe.Text("second", recipe.Word(0, "q3"))];
        var hasTails = recipe.Text("foot", "tails") == "tails";
        // The sign can be disposed when this method returns, because Picture.Of has finished
        // drawing by then.
        using var sign = shapes[recipe.Word(1, "lion")];
        return Picture.Of(size[0], size[1], (canvas, area) =>
        {
            // Only the width sets the unit, so a greater height gives a longer cloth with borders
            // of the same thickness. At 240x460 the unit is 1, and the cloth spans 22 to 218
            // across and 22 to 444 down.
            var unit = area.Width / 240;
            var cloth = new SKRect(
                area.Left + 22 * unit,
                area.Top + 22 * unit,
                area.Right - 22 * unit,
                area.Bottom - 16 * unit
            );
            using var outline = Outline(cloth, 0, hasTails);
            Shadow(canvas, outline, 9 * unit, 8 * unit, 190);
            using (var gold = Shade(cloth, trim, .1f, -.2f, -.45f))
                canvas.DrawPath(outline, gold);
            // An inset of 7 leaves a band of trim that wide at the sides; the field, inset by 9,
            // then leaves 2 units of this dark colour as a line between them.
            using (var border = Outline(cloth, 7 * unit, hasTails))
            using (var dark = Fill(Lighten(field, -.75f)))
                canvas.DrawPath(border, dark);
            using (var inside = Outline(cloth, 9 * unit, hasTails))
                DrawField(canvas, cloth, inside, unit, field, stripe, trim);
            DrawSign(canvas, cloth, sign, trim);
            DrawFolds(canvas, cloth, outline, unit);
            DrawBar(canvas, area, unit, trim);
        });
    }

    /// <summary>Returns the outline of the cloth. It ends in two tails or in a point.</summary>
    static SKPath Outline(SKRect cloth, float inset, bool hasTails)
    {
        // The depth of the cut between the tails, or the height of the point: 58.8 for a cloth 196
        // wide. The inset is multiplied by 2.4 at the sharp tips of the tails but by .6 at the
        // blunt shoulders of the point, which keeps the border roughly even along the slanted
        // edges. The top is not inset, because the bar covers it.
        var notch = cloth.Width * .3f;
        return hasTails
            ? Path(
                new(cloth.Left + inset, cloth.Top),
                new(cloth.Right - inset, cloth.Top),
                new(cloth.Right - inset, cloth.Bottom - inset * 2.4f),
                new(cloth.MidX, cloth.Bottom - notch - inset * 1.3f),
                new(cloth.Left + inset, cloth.Bottom - inset * 2.4f)
            )
            : Path(
                new(cloth.Left + inset, cloth.Top),
                new(cloth.Right - inset, cloth.Top),
                new(cloth.Right - inset, cloth.Bottom - notch - inset * .6f),
                new(cloth.MidX, cloth.Bottom - inset * 1.3f),
                new(cloth.Left + inset, cloth.Bottom - notch - inset * .6f)
            );
    }

    /// <summary>Returns a gradient between three shades of a colour, from the top of an area to its foot.</summary>
    static SKPaint Shade(SKRect area, SKColor color, float top, float middle, float foot, float middleAt = .5f) =>
        VerticalGradient(area, [Lighten(color, top), Lighten(color, middle), Lighten(color, foot)], [0, middleAt, 1]);

    /// <summary>Draws the coloured cloth, with a stripe down its middle that carries the sign.</summary>
    static void DrawField(
        SKCanvas canvas,
        SKRect cloth,
        SKPath inside,
        float unit,
        SKColor field,
        SKColor stripe,
        SKColor trim
    )
    {
        using (var fill = Shade(cloth, field, -.05f, -.2f, -.5f))
            canvas.DrawPath(inside, fill);
        // The clip cuts the stripe and the seams, which run the full height of the cloth, to the
        // shape of the foot. Restore must follow, or the clip would also cut the layers drawn
        // later.
        canvas.Save();
        canvas.ClipPath(inside, antialias: true);
        using (var fill = Shade(cloth, stripe, .04f, -.14f, -.42f))
            canvas.DrawRect(
                SKRect.Create(cloth.Left + cloth.Width * .2f, cloth.Top, cloth.Width * .6f, cloth.Height),
                fill
            );
        // The seams lie on the two edges of the stripe, which starts at .2 of the width and is .6
        // wide.
        foreach (var x in new[] { .2f, .8f })
        {
            using var seam = Line(Lighten(trim, -.15f), 1.8f * unit);
            canvas.DrawLine(cloth.Left + cloth.Width * x, cloth.Top, cloth.Left + cloth.Width * x, cloth.Bottom, seam);
        }
        canvas.Restore();
    }

    /// <summary>
    /// Carves the sign into a bitmap of its own and lays that on the stripe, .64 of the cloth wide
    /// and starting a fifth of the way down.
    /// </summary>
    static void DrawSign(SKCanvas canvas, SKRect cloth, SKPath sign, SKColor trim)
    {
        // The relief is a little larger than the sign, because it has a dark edge and a shadow.
        const float margin = 1.08f;
        var side = cloth.Width * .64f;
        // The canvas counts in units but the relief in pixels, hence the factor Scale. For a cloth
        // 196 wide the side is 125.44 units and the relief 270 pixels, of which the sign gets 250
        // and the margin about 10 on each side.
        var pixels = (int)(side * Picture.Scale * margin);
        var scale = pixels / margin / Shapes.Side;
        // Transform changes a path in place, so a copy is scaled and the caller's sign stays as it
        // was.
        using var scaledSign = new SKPath(sign);
        scaledSign.Transform(SKMatrix.CreateScaleTranslation(scale, scale, pixels * .037f, pixels * .037f));
        using var relief = Carving.Draw(
            scaledSign,
            pixels,
            pixels,
            pixels * .6f,
            Lighten(trim, .35f),
            Lighten(trim, -.12f),
            .3f
        );
        var left = cloth.MidX - side / 2;
        var top = cloth.Top + cloth.Height * .2f;
        // The relief starts .04 of the side further out, which cancels the margin inside it, so
        // the sign itself fills the square at left and top. Change this together with "margin" and
        // the .037 above.
        canvas.DrawBitmap(
            relief,
            SKRect.Create(left - side * .04f, top - side * .04f, side * margin, side * margin),
            new SKSamplingOptions(SKCubicResampler.Mitchell)
        );
    }

    /// <summary>Draws the folds, which fall from the bar and are deeper towards the foot.</summary>
    static void DrawFolds(SKCanvas canvas, SKRect cloth, SKPath outline, float unit)
    {
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        foreach (var x in new[] { .09f, .3f, .52f, .74f, .93f })
        {
            // A fold widens from .024 of the cloth's width at the bar to .1 at the foot.
            using var fold = Path(
                new(cloth.Left + cloth.Width * (x - .012f), cloth.Top),
                new(cloth.Left + cloth.Width * (x + .012f), cloth.Top),
                new(cloth.Left + cloth.Width * (x + .055f), cloth.Bottom),
                new(cloth.Left + cloth.Width * (x - .045f), cloth.Bottom)
            );
            using var dark = VerticalGradient(cloth, [new(0, 0, 10, 70), new(0, 0, 10, 120)]);
            dark.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5 * unit);
            canvas.DrawPath(fold, dark);
            // The same path is drawn again a little to the left as the lit side of the fold. The
            // shift is undone below, or the folds that follow would drift.
            canvas.Translate(cloth.Width * -.065f, 0);
            using var light = VerticalGradient(cloth, [new(255, 236, 200, 46), new(255, 236, 200, 20)]);
            light.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4 * unit);
            canvas.DrawPath(fold, light);
            canvas.Translate(cloth.Width * .065f, 0);
        }
        // The shadow of the bar fades out over 26 units. It starts at the top of the cloth, whose
        // first 4 units the bar covers later.
        var belowBar = SKRect.Create(cloth.Left, cloth.Top, cloth.Width, 26 * unit);
        using (var shadow = VerticalGradient(belowBar, [new(0, 0, 0, 150), new(0, 0, 0, 0)]))
            canvas.DrawRect(belowBar, shadow);
        Grain(canvas, cloth, .05f, 1.6f, 1.6f);
        canvas.Restore();
    }

    /// <summary>Draws the bar that the banner hangs on, with a ball at each end.</summary>
    static void DrawBar(SKCanvas canvas, SKRect area, float unit, SKColor trim)
    {
        var bar = SKRect.Create(area.Left + 8 * unit, area.Top + 14 * unit, area.Width - 16 * unit, 12 * unit);
        // The edge is drawn before the rod, which covers the inner half of the line and leaves a
        // thin dark rim.
        using (var rod = Shade(bar, trim, .45f, -.1f, -.7f, middleAt: .45f))
        {
            using var edge = Line(new(0, 0, 0, 200), 2 * unit);
            canvas.DrawRoundRect(bar, 6 * unit, 6 * unit, edge);
            canvas.DrawRoundRect(bar, 6 * unit, 6 * unit, rod);
        }
        foreach (var x in new[] { bar.Left, bar.Right })
        {
            // The centre of the gradient lies up and to the left of the ball's own, which puts the
            // highlight there.
            using var ball = RadialGradient(
                new(x - 2 * unit, bar.MidY - 3 * unit),
                12 * unit,
                [Lighten(trim, .6f), trim, Lighten(trim, -.7f)],
                [0, .4f, 1]
            );
            canvas.DrawCircle(x, bar.MidY, 9 * unit, ball);
        }
    }
}
