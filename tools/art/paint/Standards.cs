using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>The "standard" painter: a large hanging banner with a sign on it.</summary>
sealed class Standards(Palette colors, Shapes shapes)
{
    /// <summary>
    /// Draws the banner. Recipe: standard COLOR SHAPE [second=COLOR] [trim=gold] [size=240x460] [foot=tails|point].
    /// </summary>
    public Picture Draw(Recipe r)
    {
        var size = r.Numbers(r.Text("size", "240x460"));
        SKColor field = colors[r.Word(0, "q3")];
        SKColor trim = colors[r.Text("trim", "gold")];
        SKColor second = colors[r.Text("second", r.Word(0, "q3"))];
        using var sign = shapes[r.Word(1, "lion")];
        return Picture.Of(size[0], size[1], (g, all) =>
        {
            var u = all.Width / 240;
            var cloth = new SKRect(all.Left + 22 * u, all.Top + 22 * u, all.Right - 22 * u, all.Bottom - 16 * u);
            var notch = cloth.Width * .3f;
            SKPath Outline(float by) =>
                r.Text("foot", "tails") == "tails"
                    ? Path(
                        new(cloth.Left + by, cloth.Top),
                        new(cloth.Right - by, cloth.Top),
                        new(cloth.Right - by, cloth.Bottom - by * 2.4f),
                        new(cloth.MidX, cloth.Bottom - notch - by * 1.3f),
                        new(cloth.Left + by, cloth.Bottom - by * 2.4f)
                    )
                    : Path(
                        new(cloth.Left + by, cloth.Top),
                        new(cloth.Right - by, cloth.Top),
                        new(cloth.Right - by, cloth.Bottom - notch - by * .6f),
                        new(cloth.MidX, cloth.Bottom - by * 1.3f),
                        new(cloth.Left + by, cloth.Bottom - notch - by * .6f)
                    );
            using var body = Outline(0);
            Shadow(g, body, 9 * u, 8 * u, 190);
            using (
                var gold = VerticalGradient(
                    cloth,
                    [Lighten(trim, .1f), Lighten(trim, -.2f), Lighten(trim, -.45f)],
                    [0, .5f, 1]
                )
            )
                g.DrawPath(body, gold);
            using (var inner = Outline(7 * u))
            {
                using (var dark = Fill(Lighten(field, -.75f)))
                    g.DrawPath(inner, dark);
            }
            using (var inner = Outline(9 * u))
            {
                using (
                    var fill = VerticalGradient(
                        cloth,
                        [Lighten(field, -.05f), Lighten(field, -.2f), Lighten(field, -.5f)],
                        [0, .5f, 1]
                    )
                )
                    g.DrawPath(inner, fill);
                g.Save();
                g.ClipPath(inner, antialias: true);
                // The middle stripe carries the sign.
                using (
                    var pale = VerticalGradient(
                        cloth,
                        [Lighten(second, .04f), Lighten(second, -.14f), Lighten(second, -.42f)],
                        [0, .5f, 1]
                    )
                )
                    g.DrawRect(
                        SKRect.Create(cloth.Left + cloth.Width * .2f, cloth.Top, cloth.Width * .6f, cloth.Height),
                        pale
                    );
                foreach (var x in new[] { .2f, .8f })
                {
                    using var seam = Line(Lighten(trim, -.15f), 1.8f * u);
                    g.DrawLine(
                        cloth.Left + cloth.Width * x,
                        cloth.Top,
                        cloth.Left + cloth.Width * x,
                        cloth.Bottom,
                        seam
                    );
                }
                g.Restore();
            }
            var wide = cloth.Width * .64f;
            var box = SKRect.Create(cloth.MidX - wide / 2, cloth.Top + cloth.Height * .2f, wide, wide);
            int pixels = (int)(wide * Picture.Scale * 1.08f);
            using (var placed = new SKPath(sign))
            {
                var scale = pixels / 1.08f / 512;
                placed.Transform(SKMatrix.CreateScaleTranslation(scale, scale, pixels * .037f, pixels * .037f));
                using var relief = Carving.Draw(
                    placed,
                    pixels,
                    pixels,
                    pixels * .6f,
                    Lighten(trim, .35f),
                    Lighten(trim, -.12f),
                    .3f
                );
                g.DrawBitmap(
                    relief,
                    SKRect.Create(box.Left - wide * .04f, box.Top - wide * .04f, wide * 1.08f, wide * 1.08f),
                    new SKSamplingOptions(SKCubicResampler.Mitchell)
                );
            }
            // Folds fall from the bar, deeper towards the foot.
            g.Save();
            g.ClipPath(body, antialias: true);
            var dips = new[] { .0f, .09f, .17f, .3f, .41f, .52f, .63f, .74f, .85f, .93f, 1 };
            for (var i = 1; i < dips.Length; i += 2)
            {
                using var fold = Path(
                    new(cloth.Left + cloth.Width * (dips[i] - .012f), cloth.Top),
                    new(cloth.Left + cloth.Width * (dips[i] + .012f), cloth.Top),
                    new(cloth.Left + cloth.Width * (dips[i] + .055f), cloth.Bottom),
                    new(cloth.Left + cloth.Width * (dips[i] - .045f), cloth.Bottom)
                );
                using var dark = VerticalGradient(cloth, [new(0, 0, 10, 70), new(0, 0, 10, 120)]);
                dark.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5 * u);
                g.DrawPath(fold, dark);
                g.Translate(cloth.Width * -.065f, 0);
                using var light = VerticalGradient(cloth, [new(255, 236, 200, 46), new(255, 236, 200, 20)]);
                light.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4 * u);
                g.DrawPath(fold, light);
                g.Translate(cloth.Width * .065f, 0);
            }
            using (
                var under = VerticalGradient(
                    SKRect.Create(cloth.Left, cloth.Top, cloth.Width, 26 * u),
                    [new(0, 0, 0, 150), new(0, 0, 0, 0)]
                )
            )
                g.DrawRect(SKRect.Create(cloth.Left, cloth.Top, cloth.Width, 26 * u), under);
            Grain(g, cloth, .05f, 1.6f, 1.6f);
            g.Restore();
            // The bar that the banner hangs on
            var bar = SKRect.Create(all.Left + 8 * u, all.Top + 14 * u, all.Width - 16 * u, 12 * u);
            using (
                var rod = VerticalGradient(
                    bar,
                    [Lighten(trim, .45f), Lighten(trim, -.1f), Lighten(trim, -.7f)],
                    [0, .45f, 1]
                )
            )
            {
                using var edge = Line(new(0, 0, 0, 200), 2 * u);
                g.DrawRoundRect(bar, 6 * u, 6 * u, edge);
                g.DrawRoundRect(bar, 6 * u, 6 * u, rod);
            }
            foreach (var x in new[] { bar.Left, bar.Right })
            {
                using var ball = RadialGradient(
                    new(x - 2 * u, bar.MidY - 3 * u),
                    12 * u,
                    [Lighten(trim, .6f), trim, Lighten(trim, -.7f)],
                    [0, .4f, 1]
                );
                g.DrawCircle(x, bar.MidY, 9 * u, ball);
            }
        });
    }
}
