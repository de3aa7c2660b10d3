/*
 * Turns a face number into a picture by splitting it into an eye kind and a mouth kind that vary
 * independently. Draw paints from back to front: shadow, rim, shaded skin, gleam, and then the
 * features. Before the features it moves the canvas origin to the middle of the face, so Eyes and
 * Mouth work in offsets from there, with negative y above the middle. Both use Pen and Curve for
 * their lines, and the mouth kind also decides the skin colour.
 */
using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Small faces for the chat. Ten kinds of eyes and nine kinds of mouths make ninety faces.</summary>
sealed class Emoji(Palette colors)
{
    const float Size = 40;
    static readonly SKColor ink = new(58, 30, 14);

    /// <summary>Draws a face. Recipe: emoji NUMBER. Numbers start at 1.</summary>
    public Picture Draw(Recipe recipe)
    {
        // Counting from zero lets the remainder choose the eyes and the tens choose the mouth: 35
        // becomes 34, which gives eyes 4 and mouth 3. After 90 the faces repeat, since 91 becomes
        // 90 and gives eyes 0 and mouth 0 again.
        var number = (int)recipe.NumberAt(0, 1) - 1;
        int eyeKind = number % 10;
        int mouthKind = number / 10 % 9;
        return Picture.Of(Size, Size, (canvas, area) =>
        {
            var middle = new SKPoint(area.MidX, area.MidY - .5f);
            using (var disc = Circle(middle, 17.5f))
                Shadow(canvas, disc, 1.6f, 1.4f, 150);
            // The skin disc drawn later has radius 16.9, so 1.1 units of this darker disc stay
            // visible as an outline.
            using (var rim = Fill(new(96, 52, 12)))
                canvas.DrawCircle(middle, 18, rim);
            var face = colors[
                mouthKind switch
                {
                    7 => "red",
                    8 => "green",
                    _ => "amber",
                }
            ];
            using (
                var skin = RadialGradient(
                    new(middle.X - 4, middle.Y - 8),
                    30,
                    [Lighten(face, .62f), Lighten(face, .22f), Lighten(face, -.2f)],
                    [0, .5f, 1]
                )
            )
                canvas.DrawCircle(middle, 16.9f, skin);
            using (var gleam = Fill(new(255, 255, 255, 60)))
                canvas.DrawOval(middle.X - 3, middle.Y - 11, 8, 3.6f, gleam);
            canvas.Translate(middle.X, middle.Y);
            Eyes(canvas, eyeKind);
            Mouth(canvas, mouthKind);
        });
    }

    /// <summary>
    /// The caller must dispose the pen. Round caps keep the open ends of short strokes from looking
    /// cut off.
    /// </summary>
    static SKPaint Pen(float width, SKColor? color = null)
    {
        var pen = Line(color ?? ink, width);
        pen.StrokeCap = SKStrokeCap.Round;
        return pen;
    }

    /// <summary>
    /// Reads six numbers as three points: start, control point and end. The line only bends towards
    /// the control point: with ends at y -2 and a control point at -6.4, its top is at -4.2.
    /// </summary>
    static void Curve(SKCanvas canvas, float width, SKColor color, params float[] points)
    {
        using var line = new SKPathBuilder();
        line.MoveTo(points[0], points[1]);
        line.QuadTo(points[2], points[3], points[4], points[5]);
        using var path = line.Detach();
        using var pen = Pen(width, color);
        canvas.DrawPath(path, pen);
    }

    void Eyes(SKCanvas canvas, int kind)
    {
        using var dark = Fill(ink);
        using var white = Fill(SKColors.White);
        foreach (var side in new[] { -1, 1 })
        {
            // Side is -1 for the left eye and 1 for the right. Offsets multiplied by it are
            // mirrored, while plain offsets, such as that of the white glint, fall on the same
            // side in both eyes.
            var x = side * 6f;
            switch (kind)
            {
                case 0:
                    canvas.DrawOval(x, -3, 2.1f, 2.9f, dark);
                    canvas.DrawCircle(x - .6f, -4.1f, .8f, white);
                    break;
                case 1: // laughing
                    Curve(canvas, 1.8f, ink, x - 3, -2, x, -6.4f, x + 3, -2);
                    break;
                case 2: // asleep
                    Curve(canvas, 1.8f, ink, x - 3, -4, x, -.6f, x + 3, -4);
                    break;
                case 3: // wide open
                    canvas.DrawCircle(x, -3.4f, 4, white);
                    canvas.DrawCircle(x + 1, -3, 1.8f, dark);
                    break;
                case 4: // worried
                    canvas.DrawOval(x, -2.4f, 2, 2.4f, dark);
                    Curve(canvas, 1.8f, ink, x - side * 3.6f, -6, x, -7, x + side * 3, -9.4f);
                    break;
                case 5: // angry
                    canvas.DrawOval(x, -2.2f, 2, 2.4f, dark);
                    // The inner end of the brow, at y -5.2, is lower than the outer end at -8.4,
                    // which gives the frown.
                    Curve(canvas, 2, ink, x + side * 3.4f, -8.4f, x, -7, x - side * 3.2f, -5.2f);
                    break;
                // Only the left eye closes. The guard fails for the right eye, which goes on to
                // the plain case 6 and stays open.
                case 6 when side < 0: // winks
                    Curve(canvas, 1.8f, ink, x - 3, -3, x, -5.6f, x + 3, -3);
                    break;
                case 6:
                    canvas.DrawOval(x, -3, 2.1f, 2.9f, dark);
                    canvas.DrawCircle(x - .6f, -4.1f, .8f, white);
                    break;
                case 7: // in love
                    // Two circles and a triangle pointing down overlap to form one heart.
                    using (var heart = Fill(colors["red"]))
                    using (var tip = Path(new(x - 3.2f, -3.8f), new(x + 3.2f, -3.8f), new(x, .2f)))
                    {
                        canvas.DrawCircle(x - 1.5f, -4.6f, 1.9f, heart);
                        canvas.DrawCircle(x + 1.5f, -4.6f, 1.9f, heart);
                        canvas.DrawPath(tip, heart);
                    }
                    break;
                case 8: // dazed
                    using (var pen = Pen(1.8f))
                    {
                        canvas.DrawLine(x - 2.2f, -5.4f, x + 2.2f, -1, pen);
                        canvas.DrawLine(x - 2.2f, -1, x + 2.2f, -5.4f, pen);
                    }
                    break;
                default: // in tears
                    canvas.DrawOval(x, -3, 2, 2.7f, dark);
                    using (var tear = Fill(colors["q3"]))
                        canvas.DrawOval(x + side * 2.6f, 3, 1.8f, 3.4f, tear);
                    break;
            }
        }
    }

    void Mouth(SKCanvas canvas, int kind)
    {
        using var dark = Fill(new(90, 24, 18));
        using var tongue = Fill(new(222, 92, 84));
        switch (kind)
        {
            case 0: // smiling
                Curve(canvas, 1.9f, ink, -6, 5.6f, 0, 11, 6, 5.6f);
                break;
            case 1: // laughing
                using (var open = new SKPathBuilder())
                {
                    open.MoveTo(-7.4f, 4.4f);
                    open.LineTo(7.4f, 4.4f);
                    open.QuadTo(6.4f, 13.2f, 0, 13.2f);
                    open.QuadTo(-6.4f, 13.2f, -7.4f, 4.4f);
                    using var path = open.Detach();
                    canvas.DrawPath(path, dark);
                    canvas.Save();
                    // The tongue reaches down to y 16.4 but the mouth ends at 13.2, so the clip
                    // cuts off what would hang over the chin.
                    canvas.ClipPath(path);
                    canvas.DrawOval(0, 13, 4.6f, 3.4f, tongue);
                    canvas.Restore();
                }
                break;
            case 2: // sad
                Curve(canvas, 1.9f, ink, -5.6f, 9.6f, 0, 4.4f, 5.6f, 9.6f);
                break;
            case 3: // astonished
                canvas.DrawOval(0, 8, 3, 3.8f, dark);
                break;
            case 4: // straight
                using (var pen = Pen(1.9f))
                    canvas.DrawLine(-5, 7.6f, 5, 7.6f, pen);
                break;
            case 5: // with the tongue out
                Curve(canvas, 1.9f, ink, -6, 5.6f, 0, 10, 6, 5.6f);
                canvas.DrawOval(2.6f, 9.6f, 2.5f, 3.2f, tongue);
                break;
            case 6: // smirking
                Curve(canvas, 1.9f, ink, -5, 8.6f, 1, 9.2f, 6, 4.6f);
                break;
            case 7: // angry
                Curve(canvas, 2.1f, ink, -6, 10, 0, 4, 6, 10);
                break;
            default: // queasy
                Curve(canvas, 1.9f, ink, -6, 7, -3, 4.4f, 0, 7.4f);
                // Starts where the first curve ends and leaves in the same direction, so the two
                // halves join as one smooth wave.
                Curve(canvas, 1.9f, ink, 0, 7.4f, 3, 10.4f, 6, 7.4f);
                break;
        }
    }
}
