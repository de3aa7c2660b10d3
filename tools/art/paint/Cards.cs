using ArtTool.Models;
using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Heroes in front of their quality's colour.</summary>
sealed class Cards(Palette colors, ModelPainter models, Shapes shapes, Icons icons)
{
    const int BustWide = ModelPainter.BustWide, BustTall = ModelPainter.BustTall;

    /// <summary>
    /// hero QUALITY [size=208x240] [crop=card|face] [of=HERO] [sign=SHAPE] and the words of a bust. A whole card also holds the parts that lists, reports and
    /// the pub show of it.
    /// </summary>
    public Picture Hero(Recipe r)
    {
        var size = r.Numbers(r.Text("size", "208x240"));
        var color = colors[r.Word(0, "q3")];
        var bust = models.BustOf(r, r.Text("trim", r.Word(0, "q3")));
        var card = Picture.Of(size[0], size[1], (g, q) =>
        {
            Backdrop(g, q, color, r.Seed);
            var face = r.Text("crop", "card") == "face";
            var from = face ? new SKRect(BustWide * .2f, BustTall * .05f, BustWide * .8f, BustTall * .05f + BustWide * .6f * q.Height / q.Width)
                : new SKRect(0, 0, BustWide, BustTall);
            // The figure stands on the lower edge and may lose its shoulders, never its head.
            var scale = face ? q.Width / from.Width : MathF.Max(q.Width / from.Width * .98f, q.Height / from.Height * .9f);
            var at = SKRect.Create(q.MidX - from.Width * scale / 2, face ? 0 : q.Bottom - from.Height * scale, from.Width * scale, from.Height * scale);
            using var image = SKImage.FromBitmap(bust);
            using (var shadow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadowOnly(q.Width * .02f, q.Width * .02f, q.Width * .05f,
                q.Width * .05f, new(0, 0, 0, 170)) })
                g.DrawImage(image, from, at, new SKSamplingOptions(SKCubicResampler.Mitchell), shadow);
            g.DrawImage(image, from, at, new SKSamplingOptions(SKCubicResampler.Mitchell));
            using (var low = Down(new(0, q.Height * .62f, 0, q.Bottom), [Lit(color, -.9f).WithAlpha(0), Lit(color, -.92f).WithAlpha(225)]))
                g.DrawRect(new(0, q.Height * .62f, q.Right, q.Bottom), low);
            using var edge = Glow(new(q.MidX, q.MidY), q.Height * .75f, [new(0, 0, 0, 0), new(0, 0, 0, 130)], [.62f, 1]);
            g.DrawRect(q, edge);
            if (r.Text("sign") is { Length: > 0 } sign)
                icons.Sign(g, SKRect.Create(q.Right - q.Width * .39f, q.Bottom - q.Width * .4f, q.Width * .36f, q.Width * .36f),
                    shapes[sign], colors["goldhi"]);
        });
        int width = card.Pixels.Width, height = card.Pixels.Height;
        SKRectI Part(float left, float top, float right, float bottom) =>
            new((int)(left * width), (int)(top * height), (int)(right * width), (int)(bottom * height));
        return r.Text("crop", "card") == "face" ? card : card with
        {
            Cuts = [("Card", Part(0, 0, 1, 1)), ("Default", Part(0, 0, 1, 1)), ("Recruit", Part(.04f, .02f, .96f, .94f)),
                ("Avatar", Part(.14f, .08f, .86f, .8f)), ("Report", Part(.06f, .1f, .94f, .7f))],
        };
    }

    /// <summary>Light that breaks from behind the head.</summary>
    static void Backdrop(SKCanvas g, SKRect q, SKColor color, int seed)
    {
        var middle = new SKPoint(q.MidX, q.Top + q.Height * .38f);
        using (var fill = Glow(middle, q.Height * .8f, [Lit(color, .3f), Lit(color, -.25f), Lit(color, -.68f), Lit(color, -.88f)], [0, .35f, .75f, 1]))
            g.DrawRect(q, fill);
        for (var i = 0; i < 14; i++)
        {
            var a = i * MathF.Tau / 14 + seed % 7;
            var wide = .07f + Noise.Cell(seed, i) * .12f;
            SKPoint At(float angle) => new(middle.X + MathF.Cos(angle) * q.Height, middle.Y + MathF.Sin(angle) * q.Height);
            using var ray = Path(middle, At(a - wide), At(a + wide));
            using var light = Glow(middle, q.Height * .8f, [new(255, 244, 214, 30), new(255, 244, 214, 0)]);
            light.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, q.Width * .03f);
            g.DrawPath(ray, light);
        }
        Grain(g, q, .05f, 46, 30, seed % 97);
    }
}
