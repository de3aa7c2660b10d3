using SkiaSharp;

namespace ArtTool.Paint;

/// <summary>Strokes and fills that all interface art shares.</summary>
static class Brush
{
    public static SKPaint Fill(SKColor color) => new() { IsAntialias = true, Color = color };

    public static SKPaint Line(SKColor color, float width) =>
        new()
        {
            IsAntialias = true,
            Color = color,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
        };

    /// <summary>Returns a gradient from top to bottom.</summary>
    public static SKPaint VerticalGradient(SKRect area, SKColor[] colors, float[]? stops = null) =>
        new()
        {
            IsAntialias = true,
            IsDither = true,
            Shader = SKShader.CreateLinearGradient(
                new(area.Left, area.Top),
                new(area.Left, area.Bottom),
                colors,
                stops,
                SKShaderTileMode.Clamp
            ),
        };

    public static SKPaint RadialGradient(SKPoint middle, float radius, SKColor[] colors, float[]? stops = null) =>
        new()
        {
            IsAntialias = true,
            IsDither = true,
            Shader = SKShader.CreateRadialGradient(middle, radius, colors, stops, SKShaderTileMode.Clamp),
        };

    public static SKColor Mix(SKColor a, SKColor b, float share) =>
        new(
            (byte)(a.Red + (b.Red - a.Red) * share),
            (byte)(a.Green + (b.Green - a.Green) * share),
            (byte)(a.Blue + (b.Blue - a.Blue) * share),
            (byte)(a.Alpha + (b.Alpha - a.Alpha) * share)
        );

    /// <summary>
    /// Returns a lighter and slightly warmer colour for values above 0, a darker and slightly cooler one below 0.
    /// </summary>
    public static SKColor Lighten(SKColor c, float amount) =>
        amount >= 0
            ? Mix(c, new SKColor(255, 246, 224, c.Alpha), amount)
            : Mix(c, new SKColor(6, 8, 20, c.Alpha), -amount);

    public static SKRect Shrink(SKRect area, float by) =>
        new(area.Left + by, area.Top + by, area.Right - by, area.Bottom - by);

    /// <summary>
    /// Returns a rectangle with its corners cut off, which is the outline of windows, buttons and slots.
    /// </summary>
    public static SKPoint[] CutCorners(SKRect area, float inset, float corner)
    {
        area = Shrink(area, inset);
        var cut = MathF.Max(.01f, corner - inset * .5858f);
        return
        [
            new(area.Left + cut, area.Top),
            new(area.Right - cut, area.Top),
            new(area.Right, area.Top + cut),
            new(area.Right, area.Bottom - cut),
            new(area.Right - cut, area.Bottom),
            new(area.Left + cut, area.Bottom),
            new(area.Left, area.Bottom - cut),
            new(area.Left, area.Top + cut),
        ];
    }

    public static SKPath Path(params SKPoint[] points)
    {
        using var path = new SKPathBuilder();
        path.AddPoly(points, true);
        return path.Detach();
    }

    public static SKPath Circle(SKPoint middle, float radius)
    {
        using var path = new SKPathBuilder();
        path.AddCircle(middle.X, middle.Y, radius);
        return path.Detach();
    }

    /// <summary>
    /// Draws a metal bar along a rectangle with cut corners. Its sides are lit from the upper left as if they sloped
    /// outward (1) or inward (-1).
    /// </summary>
    public static void Bevel(
        SKCanvas canvas,
        SKRect area,
        float corner,
        float from,
        float to,
        SKColor color,
        int slope,
        float strength = .5f
    )
    {
        var outer = CutCorners(area, from, corner);
        var inner = CutCorners(area, to, corner);
        for (var i = 0; i < outer.Length; i++)
        {
            var j = (i + 1) % outer.Length;
            var along = outer[j] - outer[i];
            var length = MathF.Max(along.Length, .001f);
            // The light comes from the upper left. Sides run clockwise, so their direction says how much of it they
            // get.
            var light = (along.Y * -.45f + along.X * .9f) / length * slope;
            using var fill = Fill(Lighten(color, light * strength));
            using var side = Path(outer[i], outer[j], inner[j], inner[i]);
            canvas.DrawPath(side, fill);
            using var seam = Line(Lighten(color, light * strength), .35f);
            canvas.DrawPath(side, seam);
        }
    }

    public static void Shadow(SKCanvas canvas, SKPath path, float blur, float offsetY, byte alpha)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = new(0, 0, 0, alpha),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur),
        };
        canvas.Save();
        canvas.Translate(0, offsetY);
        canvas.DrawPath(path, paint);
        canvas.Restore();
    }

    /// <summary>
    /// Adds fine noise, light and dark in equal parts. Without it, large areas would look like plastic.
    /// </summary>
    public static void Grain(
        SKCanvas canvas,
        SKRect area,
        float strength,
        float sizeX = 2.5f,
        float sizeY = 2.5f,
        int seed = 3
    )
    {
        foreach (var (sign, brightness) in new[] { (1f, 255), (-1f, 0) })
        {
            using var noise = new SKPaint
            {
                Shader = SKShader.CreatePerlinNoiseFractalNoise(1 / sizeX, 1 / sizeY, 3, seed),
                ColorFilter = SKColorFilter.CreateColorMatrix([
                    0,
                    0,
                    0,
                    0,
                    brightness / 255f,
                    0,
                    0,
                    0,
                    0,
                    brightness / 255f,
                    0,
                    0,
                    0,
                    0,
                    brightness / 255f,
                    sign * strength * 3,
                    0,
                    0,
                    0,
                    -sign * strength * 1.5f,
                ]),
            };
            canvas.DrawRect(area, noise);
        }
    }
}
