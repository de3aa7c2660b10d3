/*
 * Paints a hero's card in layers from back to front: Backdrop with its Clouds, the bust's shadow,
 * the bust, a dark foot, a vignette and an optional sign. Hero gets the bust from ModelPainter,
 * selects a part of it by the crop and, for a whole card, adds named cuts in pixels. The recipe's
 * seed varies the backdrop.
 */
using ArtTool.Models;
using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Cards that show heroes in front of the colour of their quality.</summary>
sealed class Cards(Palette colors, ModelPainter models, Shapes shapes, Icons icons)
{
    /// <summary>
    /// Hero measures its crop in the bust's own pixels, so both constants must match the bitmap
    /// that BustOf returns.
    /// </summary>
    const int BustWidth = ModelPainter.BustWidth;
    const int BustHeight = ModelPainter.BustHeight;

    /// <summary>
    /// Draws the card of a hero. Recipe: hero QUALITY [size=208x240] [crop=card|face] [of=HERO] [sign=SHAPE], and the
    /// words of a bust. A whole card also names the parts of it that lists, reports and the pub show.
    /// </summary>
    public Picture Hero(Recipe recipe)
    {
        var size = recipe.Numbers(recipe.Text("size", "208x240"));
        var color = colors[recipe.Word(0, "q3")];
        var bust = models.BustOf(recipe, recipe.Text("trim", recipe.Word(0, "q3")));
        var card = Picture.Of(size[0], size[1], (canvas, area) =>
        {
            Backdrop(canvas, area, color, recipe.Seed);
            var face = recipe.Text("crop", "card") == "face";
            // A small picture shows only the face, with the eyes a little above the middle. A card also shows the
            // shoulders and what the hero carries.
            var (widthShare, eyesShare, heightShare) = face ? (.66f, .41f, .46f) : (.92f, .41f, .385f);
            // The height follows from the width and the area's proportions, so the bust isn't
            // stretched. At 208x240, a card takes .92 of BustWidth across and 1.06 of it down.
            var source = SKRect.Create(
                BustWidth * (1 - widthShare) / 2,
                0,
                BustWidth * widthShare,
                BustWidth * widthShare * area.Height / area.Width
            );
            // Moves the crop so that the eyes, at .41 of the bust's height, appear at heightShare
            // of the area: with .385 and a height of 240, 92 from the top. The limit of 0 keeps
            // the crop from starting above the bust; the eyes then appear higher.
            source.Offset(0, MathF.Max(0, BustHeight * eyesShare - source.Height * heightShare));
            using var image = SKImage.FromBitmap(bust);
            // Draws the shadow alone and before the bust, with the same source and area so that
            // both line up.
            using (
                var shadow = new SKPaint
                {
                    ImageFilter = SKImageFilter.CreateDropShadowOnly(
                        area.Width * .02f,
                        area.Width * .02f,
                        area.Width * .05f,
                        area.Width * .05f,
                        new(0, 0, 0, 170)
                    ),
                }
            )
                canvas.DrawImage(image, source, area, new SKSamplingOptions(SKCubicResampler.Mitchell), shadow);
            canvas.DrawImage(image, source, area, new SKSamplingOptions(SKCubicResampler.Mitchell));
            using (
                var footShade = VerticalGradient(
                    new(0, area.Height * .62f, 0, area.Bottom),
                    [Lighten(color, -.9f).WithAlpha(0), Lighten(color, -.92f).WithAlpha(225)]
                )
            )
                canvas.DrawRect(new(0, area.Height * .62f, area.Right, area.Bottom), footShade);
            // The inner .62 of the radius stays clear. At 208x240 the radius is 180, so the shade
            // starts 112 from the middle and reaches an alpha of about 90 in the corners, 159
            // away.
            using var vignette = RadialGradient(
                new(area.MidX, area.MidY),
                area.Height * .75f,
                [new(0, 0, 0, 0), new(0, 0, 0, 130)],
                [.62f, 1]
            );
            canvas.DrawRect(area, vignette);
            // Comes after the vignette, which would otherwise darken the sign.
            if (recipe.Text("sign") is { Length: > 0 } sign)
                icons.Sign(
                    canvas,
                    SKRect.Create(
                        area.Right - area.Width * .39f,
                        area.Top + area.Width * .04f,
                        area.Width * .36f,
                        area.Width * .36f
                    ),
                    shapes[sign],
                    colors["goldhi"]
                );
        });
        int width = card.Pixels.Width;
        int height = card.Pixels.Height;
        // Takes shares of the card and returns edges, not a size. Fractions are cut off: on a
        // width of 208, .2 to .8 becomes 41 to 166.
        SKRectI ToPixels(float left, float top, float right, float bottom) =>
            new((int)(left * width), (int)(top * height), (int)(right * width), (int)(bottom * height));
        return recipe.Text("crop", "card") == "face"
            ? card
            : card with
            {
                Cuts =
                [
                    ("Card", ToPixels(0, 0, 1, 1)),
                    ("Default", ToPixels(0, 0, 1, 1)),
                    ("Recruit", ToPixels(.04f, .02f, .96f, .94f)),
                    ("Avatar", ToPixels(.2f, .1f, .8f, .7f)),
                    ("Report", ToPixels(.1f, .09f, .9f, .635f)),
                ],
            };
    }

    /// <summary>
    /// Draws an evening sky in the quality's colour, with light behind the head, clouds, and sparks that rise.
    /// </summary>
    static void Backdrop(SKCanvas canvas, SKRect area, SKColor color, int seed)
    {
        var middle = new SKPoint(area.MidX, area.Top + area.Height * .4f);
        using (
            var sky = VerticalGradient(
                area,
                [Lighten(color, -.62f), Lighten(color, -.2f), Lighten(color, -.72f)],
                [0, .55f, 1]
            )
        )
            canvas.DrawRect(area, sky);
        Clouds(canvas, area, Lighten(color, .5f), .75f, seed % 89);
        // Needs another seed than the light clouds, or both layers would have the same pattern.
        Clouds(canvas, area, Lighten(color, -.8f), .8f, seed % 89 + 7);
        using (
            var light = RadialGradient(
                middle,
                area.Height * .62f,
                [Lighten(color, .75f).WithAlpha(215), Lighten(color, .35f).WithAlpha(120), color.WithAlpha(0)],
                [0, .45f, 1]
            )
        )
            canvas.DrawRect(area, light);
        for (var i = 0; i < 16; i++)
        {
            var position = new SKPoint(
                area.Left + area.Width * Noise.Cell(seed, i, 1),
                area.Top + area.Height * Noise.Cell(seed, i, 2)
            );
            // The last number given to Noise.Cell keeps place and size independent. A value of .5
            // on a width of 208 gives a radius of 2.9.
            var size = area.Width * (.006f + .016f * Noise.Cell(seed, i, 3));
            using var spark = RadialGradient(
                position,
                size,
                [new(255, 240, 205, 210), new(255, 225, 170, 90), new(255, 225, 170, 0)],
                [0, .4f, 1]
            );
            canvas.DrawCircle(position, size, spark);
        }
        // Far coarser than Grain's default of 2.5, so it adds broad, faint blotches.
        Grain(canvas, area, .04f, 40, 30, seed % 97);
    }

    /// <summary>
    /// Paints noise in a single colour, ignoring that colour's alpha. The matrix's last row turns
    /// the noise's red into alpha, strength * (4 * red - 2): at strength .75, red up to .5 is clear
    /// and .7 gives .6.
    /// </summary>
    static void Clouds(SKCanvas canvas, SKRect area, SKColor color, float strength, int seed)
    {
        // The frequencies depend on the area, so the pattern grows with the card. At 208x240, one
        // step of the coarsest noise is 130 wide and 57 high, which makes the clouds flat.
        using var cloud = new SKPaint
        {
            Shader = SKShader.CreatePerlinNoiseFractalNoise(1.6f / area.Width, 4.2f / area.Height, 4, seed),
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
        canvas.DrawRect(area, cloud);
    }
}
