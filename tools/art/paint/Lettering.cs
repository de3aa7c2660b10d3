/*
 * Turns text into outlines and paints those as pictures. Logo, Word and Tag get a path from
 * Outline, which chooses a font and lets HarfBuzz place the glyphs, and then pass it to Fit, which
 * scales it into the space it should fill. Logo and Word have the path carved into a relief, while
 * Tag fills it with a flat colour. Digit goes neither way: it uses one fixed font at a fixed size,
 * so that separate digits line up.
 */
using ArtTool.Recipes;
using HarfBuzzSharp;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>
/// Texts that are pictures: the game's name, victory and defeat, and the digits that rise in battles.
/// </summary>
sealed class Lettering(Palette colors, Shapes shapes, string fontFolder)
{
    /// <summary>
    /// Draws a name in large gold letters with a sign above them. Recipe: logo WORD [shape=castle] [size=520x170].
    /// </summary>
    public Picture Logo(Recipe recipe)
    {
        var (width, height) = recipe.ScaledSize("520x170");
        // An underscore in the recipe stands for a space. The letters keep to the band from 34% to
        // 86% of the height, which leaves the top free for the sign, centred at 18%.
        using var letters = Fit(
            Outline(recipe.Word(0).Replace('_', ' '), .06f, titleFonts),
            new SKRect(width * .05f, height * .34f, width * .95f, height * .86f)
        );
        using var picture = PixelPainter.CreateBitmap(width, height);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        using (
            var dark = new SKPaint
            {
                IsAntialias = true,
                Color = new(6, 8, 18, 190),
                Style = SKPaintStyle.StrokeAndFill,
                StrokeWidth = height * .03f,
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, height * .05f),
            }
        )
            canvas.DrawPath(letters, dark);
        using var carved = Carving.Draw(letters, width, height, height * .9f, colors["goldhi"], colors["btngold"], .9f);
        canvas.DrawBitmap(carved, 0, 0, SKSamplingOptions.Default);

        // A sign above the word, with a line on each side
        var middle = new SKPoint(width / 2f, height * .18f);
        foreach (var side in new[] { -1, 1 })
        {
            // A thin triangle with its base beside the sign and its tip pointing outwards. At 520
            // by 170 it runs from 34 to 208 units from the middle, and the sign's box ends at
            // 25.5.
            using var line = Path(
                new(middle.X + side * height * .2f, middle.Y - height * .012f),
                new(middle.X + side * width * .4f, middle.Y),
                new(middle.X + side * height * .2f, middle.Y + height * .012f)
            );
            using var gold = Fill(colors["gold"]);
            Shadow(canvas, line, height * .01f, height * .012f, 200);
            canvas.DrawPath(line, gold);
        }
        using var sign = Fit(
            shapes[recipe.Text("shape", "castle")],
            SKRect.Create(middle.X - height * .15f, middle.Y - height * .15f, height * .3f, height * .3f)
        );
        using var emblem = Carving.Draw(sign, width, height, height * .4f, colors["goldhi"], colors["gold"], .8f);
        canvas.DrawBitmap(emblem, 0, 0, SKSamplingOptions.Default);
        // The using declaration disposes the bitmap on return, so the result needs a copy of its
        // own.
        return new(picture.Copy());
    }

    /// <summary>Draws a word that fills its picture. Recipe: word TEXT COLOR [size=200x60].</summary>
    public Picture Word(Recipe recipe)
    {
        var size = recipe.Numbers(recipe.Text("size", "200x60"));
        int width = (int)(size[0] * Picture.Scale);
        int height = (int)(size[1] * Picture.Scale);
        using var letters = Fit(
            Outline(recipe.Word(0).Replace('_', ' '), .03f, titleFonts),
            Shrink(new SKRect(0, 0, width, height), height * .1f)
        );
        var color = colors[recipe.Word(1, "gold")];
        return new(Carving.Draw(letters, width, height, height * 1.1f, Lighten(color, .35f), color, .7f));
    }

    /// <summary>Draws a small label with a text. Recipe: tag TEXT COLOR [size=58x24].</summary>
    public Picture Tag(Recipe recipe)
    {
        var size = recipe.Numbers(recipe.Text("size", "58x24"));
        var color = colors[recipe.Word(1, "amber")];
        using var word = Outline(recipe.Word(0), 0, labelFonts);
        return Picture.Of(size[0], size[1], (canvas, area) =>
        {
            using var plate = new SKRoundRect(Shrink(area, 2), size[1] * .28f);
            using (var fill = VerticalGradient(area, [Lighten(color, .12f), Lighten(color, -.3f)], [0, 1]))
                canvas.DrawRoundRect(plate, fill);
            using (
                var edge = new SKPaint
                {
                    IsAntialias = true,
                    Style = SKPaintStyle.Stroke,
                    StrokeWidth = 1.4f,
                    Color = colors["goldhi"],
                }
            )
                canvas.DrawRoundRect(plate, edge);
            using var letters = Fill(colors["parch"]);
            // Fit changes the path it is given, so it gets a copy and the outlined word stays as
            // it was.
            using var fittedWord = Fit(
                new SKPath(word),
                SKRect.Create(area.Left + size[0] * .1f, area.Top + size[1] * .28f, size[0] * .8f, size[1] * .44f)
            );
            canvas.DrawPath(fittedWord, letters);
        });
    }

    /// <summary>Draws a digit or a sign. All of them have the same height. Recipe: digit COLOR text=0.</summary>
    public Picture Digit(Recipe recipe)
    {
        var text = recipe.Text("text", "0");
        var color = colors[recipe.Word(0, "gold")];
        const float height = 40;
        using var face = SKTypeface.FromFile(System.IO.Path.Combine(fontFolder, "NotoSans-Bold.ttf"));
        using var font = new SKFont(face, height);
        // Two units on each side make room for the outline, whose stroke of 4 reaches 2 units
        // beyond the letter. The text starts at x 2 to match.
        var width = font.MeasureText(text) + 4;
        return Picture.Of(width, height, (canvas, area) =>
        {
            // The baseline is at 34.4 whatever the text is. Fitting each digit to its own bounds
            // would give them different sizes.
            using var path = font.GetTextPath(text, new SKPoint(2, height * .86f));
            using (
                var edge = new SKPaint
                {
                    IsAntialias = true,
                    Color = new(10, 8, 12, 240),
                    Style = SKPaintStyle.StrokeAndFill,
                    StrokeWidth = 4,
                    StrokeJoin = SKStrokeJoin.Round,
                }
            )
                canvas.DrawPath(path, edge);
            using var fill = VerticalGradient(
                new(0, height * .2f, 0, height * .86f),
                [Lighten(color, .55f), color, Lighten(color, -.25f)]
            );
            canvas.DrawPath(path, fill);
        });
    }

    /// <summary>
    /// Font files for titles and for labels. A word is drawn with the first font that has all of its letters.
    /// </summary>
    static readonly string[] titleFonts =
    [
        ThinFont,
        "NotoSerif-Bold.ttf",
        "NotoSerifCJK-Bold.otf",
        "NotoNaskhArabic-Bold.ttf",
        FallbackFont,
    ];

    static readonly string[] labelFonts =
    [
        "NotoSans-Bold.ttf",
        "NotoSansCJK-Bold.otf",
        "NotoSansArabic-Bold.ttf",
        FallbackFont,
    ];
    const string ThinFont = "NotoSerifDisplay-Bold.ttf";
    const string FallbackFont = "DroidSansFallbackFull.ttf";

    /// <summary>
    /// Builds one path from the text, starting at x 0 with the baseline at y 0. The font size of
    /// 200 isn't the final one, since the callers scale the path with Fit. Spacing is a share of
    /// it: .06 adds 12 units after each letter. The caller disposes the path.
    /// </summary>
    SKPath Outline(string text, float spacing, string[] fonts)
    {
        const float fontSize = 200;
        // Don't use this font for Cyrillic: the thin strokes of its letters would disappear in small titles.
        var cyrillic = text.Any(static letter => letter is >= '\u0400' and <= '\u04ff');
        // The fallback is used even when it lacks some of the letters. For Cyrillic, ThinFont is
        // skipped before its file is opened.
        var file = Array.Find(fonts, name => !(cyrillic && name == ThinFont) && HasAll(name, text)) ?? FallbackFont;
        using var typeface = SKTypeface.FromFile(System.IO.Path.Combine(fontFolder, file));
        using var font = new SKFont(typeface, fontSize);
        using var blob = Blob.FromFile(System.IO.Path.Combine(fontFolder, file));
        using var face = new Face(blob, 0);
        using var shaper = new Font(face);
        using var word = new HarfBuzzSharp.Buffer();
        word.AddUtf16(text);
        // Sets the script and direction from the text. It must come after the text is added and
        // before shaping, and the gap below depends on the direction.
        word.GuessSegmentProperties();
        shaper.Shape(word);
        // HarfBuzz gives positions in these units. In a font with 1000 units, an advance of 600
        // becomes 600 * 200 / 1000 = 120.
        shaper.GetScale(out var fontUnits, out _);

        // Letters of right-to-left scripts are joined, so there must be no gap between them.
        var gap = word.Direction == Direction.RightToLeft ? 0 : fontSize * spacing;
        using var letters = new SKPathBuilder();
        var x = 0f;
        foreach (var (glyph, place) in word.GlyphInfos.Zip(word.GlyphPositions))
        {
            // After shaping, Codepoint holds the index of a glyph in the font and no longer a
            // character. Both libraries must therefore load the same file.
            using var letter = font.GetGlyphPath((ushort)glyph.Codepoint);
            // HarfBuzz counts y upwards and Skia downwards, so YOffset changes its sign.
            letter?.Transform(
                SKMatrix.CreateTranslation(
                    x + place.XOffset * fontSize / fontUnits,
                    -place.YOffset * fontSize / fontUnits
                )
            );
            if (letter is not null)
                letters.AddPath(letter);
            x += place.XAdvance * fontSize / fontUnits + gap;
        }
        return letters.Detach();
    }

    bool HasAll(string file, string text)
    {
        using var face = SKTypeface.FromFile(System.IO.Path.Combine(fontFolder, file));
        using var font = new SKFont(face);
        return font.ContainsGlyphs(text);
    }

    /// <summary>Scales and moves a path to the middle of an area, and returns the same path.</summary>
    static SKPath Fit(SKPath path, SKRect area)
    {
        var bounds = path.TightBounds;
        // The smaller ratio keeps the proportions and lets the path fit both ways: bounds of 400
        // by 100 in an area of 468 by 88.4 give .884. The path needs a width and a height, as both
        // are divisors.
        var scale = MathF.Min(area.Width / bounds.Width, area.Height / bounds.Height);
        path.Transform(
            SKMatrix.CreateScaleTranslation(
                scale,
                scale,
                area.MidX - bounds.MidX * scale,
                area.MidY - bounds.MidY * scale
            )
        );
        return path;
    }
}
