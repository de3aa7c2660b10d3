using ArtTool.Models;
using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Cards that show heroes in front of the colour of their quality.</summary>
sealed class Cards(Palette colors, ModelPainter models, Shapes shapes, Icons icons)
{
    const int BustWide = ModelPainter.BustWide;
    const int BustTall = ModelPainter.BustTall;

    /// <summary>
    /// Draws the card of a hero. Recipe: hero QUALITY [size=208x240] [crop=card|face] [of=HERO] [sign=SHAPE], and the
    /// words of a bust. A whole card also names the parts of it that lists, reports and the pub show.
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
            // A small picture shows only the face, with the eyes a little above the middle. A card also shows the
            // shoulders and what the hero carries.
            var (wide, eyes, height) = face ? (.66f, .41f, .46f) : (.92f, .41f, .385f);
            var from = SKRect.Create(
                BustWide * (1 - wide) / 2,
                0,
                BustWide * wide,
                BustWide * wide * q.Height / q.Width
            );
            from.Offset(0, MathF.Max(0, BustTall * eyes - from.Height * height));
            var at = q;
            using var image = SKImage.FromBitmap(bust);
            using (
                var shadow = new SKPaint
                {
                    ImageFilter = SKImageFilter.CreateDropShadowOnly(
                        q.Width * .02f,
                        q.Width * .02f,
                        q.Width * .05f,
                        q.Width * .05f,
                        new(0, 0, 0, 170)
                    ),
                }
            )
                g.DrawImage(image, from, at, new SKSamplingOptions(SKCubicResampler.Mitchell), shadow);
            g.DrawImage(image, from, at, new SKSamplingOptions(SKCubicResampler.Mitchell));
            using (
                var low = VerticalGradient(
                    new(0, q.Height * .62f, 0, q.Bottom),
                    [Lighten(color, -.9f).WithAlpha(0), Lighten(color, -.92f).WithAlpha(225)]
                )
            )
                g.DrawRect(new(0, q.Height * .62f, q.Right, q.Bottom), low);
            using var edge = RadialGradient(
                new(q.MidX, q.MidY),
                q.Height * .75f,
                [new(0, 0, 0, 0), new(0, 0, 0, 130)],
                [.62f, 1]
            );
            g.DrawRect(q, edge);
            if (r.Text("sign") is { Length: > 0 } sign)
                icons.Sign(
                    g,
                    SKRect.Create(q.Right - q.Width * .39f, q.Bottom - q.Width * .4f, q.Width * .36f, q.Width * .36f),
                    shapes[sign],
                    colors["goldhi"]
                );
        });
        int width = card.Pixels.Width;
        int height = card.Pixels.Height;
        SKRectI Part(float left, float top, float right, float bottom) =>
            new((int)(left * width), (int)(top * height), (int)(right * width), (int)(bottom * height));
        return r.Text("crop", "card") == "face"
            ? card
            : card with
            {
                Cuts =
                [
                    ("Card", Part(0, 0, 1, 1)),
                    ("Default", Part(0, 0, 1, 1)),
                    ("Recruit", Part(.04f, .02f, .96f, .94f)),
                    ("Avatar", Part(.2f, .1f, .8f, .7f)),
                    ("Report", Part(.1f, .09f, .9f, .635f)),
                ],
            };
    }

    /// <summary>
    /// Draws an evening sky in the quality's colour, with light behind the head, clouds, and sparks that rise.
    /// </summary>
    static void Backdrop(SKCanvas g, SKRect q, SKColor color, int seed)
    {
        var middle = new SKPoint(q.MidX, q.Top + q.Height * .4f);
        using (
            var sky = VerticalGradient(
                q,
                [Lighten(color, -.62f), Lighten(color, -.2f), Lighten(color, -.72f)],
                [0, .55f, 1]
            )
        )
            g.DrawRect(q, sky);
        Clouds(g, q, Lighten(color, .5f), .75f, seed % 89);
        Clouds(g, q, Lighten(color, -.8f), .8f, seed % 89 + 7);
        using (
            var light = RadialGradient(
                middle,
                q.Height * .62f,
                [Lighten(color, .75f).WithAlpha(215), Lighten(color, .35f).WithAlpha(120), color.WithAlpha(0)],
                [0, .45f, 1]
            )
        )
            g.DrawRect(q, light);
        for (var i = 0; i < 16; i++)
        {
            var at = new SKPoint(q.Left + q.Width * Noise.Cell(seed, i, 1), q.Top + q.Height * Noise.Cell(seed, i, 2));
            var size = q.Width * (.006f + .016f * Noise.Cell(seed, i, 3));
            using var spark = RadialGradient(
                at,
                size,
                [new(255, 240, 205, 210), new(255, 225, 170, 90), new(255, 225, 170, 0)],
                [0, .4f, 1]
            );
            g.DrawCircle(at, size, spark);
        }
        Grain(g, q, .04f, 40, 30, seed % 97);
    }

    static void Clouds(SKCanvas g, SKRect q, SKColor color, float strength, int seed)
    {
        using var cloud = new SKPaint
        {
            Shader = SKShader.CreatePerlinNoiseFractalNoise(1.6f / q.Width, 4.2f / q.Height, 4, seed),
            ColorFilter = SKColorFilter.CreateColorMatrix([
                0,
                0,
                0,
                0,
                color.Red / 255f,
                0,
                0,
                0,
                0,
                color.Green / 255f,
                0,
                0,
                0,
                0,
                color.Blue / 255f,
                strength * 4,
                0,
                0,
                0,
                -strength * 2,
            ]),
        };
        g.DrawRect(q, cloud);
    }
}
