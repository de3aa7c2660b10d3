using System.Numerics;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>
/// A painter that makes a flat outline look like a solid object. Its height grows with the distance from the edge, and
/// light falls on it.
/// </summary>
static class Carving
{
    /// <summary>Draws a solid object with the given outline.</summary>
    /// <param name="thickness">Size of the object in pixels. The widths of its edge and shadow are fractions of
    /// this.</param>
    public static SKBitmap Draw(
        SKPath path,
        int width,
        int height,
        float thickness,
        SKColor topColor,
        SKColor bottomColor,
        float shine
    )
    {
        var mask = Mask(path, width, height);
        var relief = new float[width * height];
        // Blurs of several widths added up give a round edge and a gently domed middle.
        foreach (var (radius, weight) in new[] { (.010f, .35f), (.022f, .45f), (.05f, .5f), (.11f, .35f) })
        {
            var blurred = Blur(mask, width, height, radius * thickness);
            for (var i = 0; i < relief.Length; i++)
                relief[i] += blurred[i] * weight * radius * thickness;
        }
        var result = PixelPainter.CreateBitmap(width, height);
        using var canvas = new SKCanvas(result);
        canvas.Clear(SKColors.Transparent);
        Shadow(canvas, path, thickness * .018f, thickness * .022f, 200);
        using (
            var edge = new SKPaint
            {
                IsAntialias = true,
                Color = new(8, 8, 14, 235),
                Style = SKPaintStyle.StrokeAndFill,
                StrokeWidth = thickness * .022f,
                StrokeJoin = SKStrokeJoin.Round,
            }
        )
            canvas.DrawPath(path, edge);
        using var face = new SKBitmap(result.Info);
        var bytes = face.GetPixels();
        Parallel.For(1, height - 1, y =>
        {
            for (var x = 1; x < width - 1; x++)
            {
                var i = y * width + x;
                if (mask[i] <= 0)
                    continue;
                var normal = Vector3.Normalize(
                    new((relief[i - 1] - relief[i + 1]) * 2.6f, (relief[i - width] - relief[i + width]) * 2.6f, 1)
                );
                var light = MathF.Max(0, normal.X * -.5f + normal.Y * -.68f + normal.Z * .53f);
                var glint = MathF.Pow(MathF.Max(0, normal.X * -.32f + normal.Y * -.45f + normal.Z * .83f), 26) * shine;
                var backLight = MathF.Max(0, normal.X * .6f + normal.Y * .6f) * .28f;
                var grain = Noise.Layers(x * 24f / thickness, y * 9f / thickness, 2, 5) * .05f;
                var ownColor =
                    Vector3.Lerp(
                        new(topColor.Red, topColor.Green, topColor.Blue),
                        new(bottomColor.Red, bottomColor.Green, bottomColor.Blue),
                        (float)y / height
                    ) / 255;
                var color =
                    ownColor * (.34f + .95f * light + grain)
                    + glint * (new Vector3(.35f) + ownColor * .65f)
                    + backLight * new Vector3(.3f, .3f, .5f) * ownColor;
                color = Vector3.Clamp(color, default, Vector3.One) * mask[i] * 255;
                unsafe
                {
                    var target = (byte*)bytes + i * 4;
                    target[0] = (byte)(color.X + .5f);
                    target[1] = (byte)(color.Y + .5f);
                    target[2] = (byte)(color.Z + .5f);
                    target[3] = (byte)(mask[i] * 255 + .5f);
                }
            }
        });
        canvas.DrawBitmap(face, 0, 0, SKSamplingOptions.Default);
        return result;
    }

    static float[] Mask(SKPath path, int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            using var fill = Fill(SKColors.White);
            canvas.DrawPath(path, fill);
        }
        var mask = new float[width * height];
        var bytes = bitmap.GetPixelSpan();
        for (var y = 0; y < height; y++)
        for (var x = 0; x < width; x++)
            mask[y * width + x] = bytes[y * bitmap.RowBytes + x] / 255f;
        return mask;
    }

    /// <summary>Blurs an image. Three box blurs in a row come close to a round (Gaussian) one.</summary>
    public static float[] Blur(float[] from, int width, int height, float radius)
    {
        var blurred = (float[])from.Clone();
        var scratch = new float[blurred.Length];
        var box = Math.Max(1, (int)(radius * .9f));
        for (var pass = 0; pass < 3; pass++)
        {
            Sweep(blurred, scratch, width, 1, height, width, box);
            Sweep(scratch, blurred, height, width, width, 1, box);
        }
        return blurred;
    }

    /// <summary>
    /// Blurs along rows or columns. There are "rows" of them, which begin "next" pixels apart. Each has "length" pixels
    /// that lie "step" apart.
    /// </summary>
    static void Sweep(float[] from, float[] to, int length, int step, int rows, int next, int box)
    {
        for (var row = 0; row < rows; row++)
        {
            var start = row * next;
            var sum = 0f;
            for (var i = 0; i <= Math.Min(box, length - 1); i++)
                sum += from[start + i * step];
            for (var i = 0; i < length; i++)
            {
                to[start + i * step] = sum / (2 * box + 1);
                if (i + box + 1 < length)
                    sum += from[start + (i + box + 1) * step];
                if (i - box >= 0)
                    sum -= from[start + (i - box) * step];
            }
        }
    }
}
