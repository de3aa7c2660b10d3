using ArtTool.Recipes;
using SkiaSharp;
using static ArtTool.Paint.Brush;

namespace ArtTool.Paint;

/// <summary>Icon shapes as signs, as badges and as things one could pick up.</summary>
sealed class Icons(Palette colors, Shapes shapes, Chrome chrome)
{
    SKPath Shape(Recipe r, int word = 0)
    {
        try { return shapes[r.Word(word)]; }
        catch (ArgumentException e) { throw r.Fault(e.Message); }
    }

    /// <summary>icon SHAPE [COLOR] [size=48]: without a colour it is left to the layout, which tints it.</summary>
    public Picture Icon(Recipe r)
    {
        var size = r.Number("size", 48);
        var path = Shape(r);
        var color = r.Words.Count > 1 ? colors[r.Word(1)] : new SKColor(222, 222, 222);
        return Picture.Of(size, size, (g, q) => Sign(g, In(q, size * .03f), path, color));
    }

    /// <summary>A flat sign with a dark edge, lighter at its top.</summary>
    public void Sign(SKCanvas g, SKRect r, SKPath path, SKColor color)
    {
        var scale = MathF.Min(r.Width, r.Height) / 512;
        g.Save();
        g.Translate(r.MidX - 256 * scale, r.MidY - 256 * scale);
        g.Scale(scale);
        using (var soft = new SKPaint { IsAntialias = true, Color = new(0, 0, 0, 120), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9) }) { g.Save(); g.Translate(0, 12); g.DrawPath(path, soft); g.Restore(); }
        using (var edge = new SKPaint { IsAntialias = true, Color = new(7, 9, 15, 235), Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 24, StrokeJoin = SKStrokeJoin.Round }) g.DrawPath(path, edge);
        using (var fill = Down(new(0, 20, 512, 500), [Lit(color, .5f), Lit(color, .08f), Lit(color, -.34f)], [0, .5f, 1])) g.DrawPath(path, fill);
        g.Restore();
    }

    /// <summary>badge SHAPE [COLOR] [face=slate2] [size=72]: a sign on a round plate in a gold ring.</summary>
    public Picture Badge(Recipe r)
    {
        var size = r.Number("size", 72);
        var path = Shape(r);
        return Picture.Of(size, size, (g, q) =>
        {
            using (var disc = Circle(new(q.MidX, q.MidY), size * .44f)) Shadow(g, disc, size * .035f, size * .03f, 170);
            chrome.Disc(g, new(q.MidX, q.MidY), size * .465f, colors[r.Text("face", "slate2")]);
            Sign(g, In(q, size * .215f), path, colors[r.Word(1, "goldhi")]);
        });
    }

    /// <summary>relief SHAPE COLOR [COLOR2] [size=96]: the shape as a solid thing with rounded edges, lit like everything else.</summary>
    public Picture Relief(Recipe r)
    {
        var size = r.Number("size", 96);
        var path = Shape(r);
        return new(Carve(path, (int)(size * Picture.Scale), colors[r.Word(1, "gold")], colors[r.Word(2, r.Word(1, "gold"))], r.Number("shine", .6f)));
    }

    /// <summary>Height from the distance to the edge, light from the slope of that height.</summary>
    internal static SKBitmap Carve(SKPath path, int size, SKColor high, SKColor low, float shine)
    {
        var inset = size * .06f;
        var scale = (size - inset * 2) / 512;
        using var place = new SKPath(path);
        place.Transform(SKMatrix.CreateScaleTranslation(scale, scale, inset, inset));
        var mask = Mask(place, size);
        var height = new float[size * size];
        // Blurs of several widths added up give a round edge and a gently domed middle.
        foreach (var (width, weight) in new[] { (.010f, .35f), (.022f, .45f), (.05f, .5f), (.11f, .35f) })
        {
            var soft = Blur(mask, size, width * size);
            for (var i = 0; i < height.Length; i++) height[i] += soft[i] * weight * width * size;
        }
        var result = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(result);
        canvas.Clear(SKColors.Transparent);
        Shadow(canvas, place, size * .018f, size * .022f, 200);
        using (var edge = new SKPaint { IsAntialias = true, Color = new(8, 8, 14, 235), Style = SKPaintStyle.StrokeAndFill, StrokeWidth = size * .022f, StrokeJoin = SKStrokeJoin.Round }) canvas.DrawPath(place, edge);
        using var face = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        unsafe
        {
            var to = (byte*)face.GetPixels();
            for (var y = 1; y < size - 1; y++)
                for (var x = 1; x < size - 1; x++)
                {
                    var i = y * size + x;
                    if (mask[i] <= 0) continue;
                    float dx = (height[i + 1] - height[i - 1]) * 2.6f, dy = (height[i + size] - height[i - size]) * 2.6f;
                    var n = System.Numerics.Vector3.Normalize(new(-dx, -dy, 1));
                    var light = n.X * -.5f + n.Y * -.68f + n.Z * .53f;
                    var t = (float)y / size;
                    var glint = MathF.Pow(MathF.Max(0, n.X * -.32f + n.Y * -.45f + n.Z * .83f), 26) * shine;
                    var back = MathF.Max(0, n.X * .6f + n.Y * .6f) * .28f;
                    var grain = Noise.Layers(x * 24f / size, y * 9f / size, 2, 5) * .05f;
                    for (var c = 0; c < 3; c++)
                    {
                        float a = c == 0 ? high.Red : c == 1 ? high.Green : high.Blue, b = c == 0 ? low.Red : c == 1 ? low.Green : low.Blue;
                        var own = (a + (b - a) * t) / 255;
                        var v = own * (.34f + .95f * MathF.Max(0, light) + grain) + glint * (.35f + own * .65f) + back * (c == 2 ? .5f : .3f) * own;
                        to[i * 4 + c] = (byte)(Math.Clamp(v, 0, 1) * mask[i] * 255 + .5f);
                    }
                    to[i * 4 + 3] = (byte)(mask[i] * 255 + .5f);
                }
        }
        canvas.DrawBitmap(face, 0, 0, SKSamplingOptions.Default);
        return result;
    }

    static float[] Mask(SKPath path, int size)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Alpha8, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            using var fill = Fill(SKColors.White);
            canvas.DrawPath(path, fill);
        }
        var mask = new float[size * size];
        var bytes = bitmap.GetPixelSpan();
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++) mask[y * size + x] = bytes[y * bitmap.RowBytes + x] / 255f;
        return mask;
    }

    /// <summary>Three box blurs one after the other come close to a round one.</summary>
    static float[] Blur(float[] from, int size, float radius)
    {
        var a = (float[])from.Clone();
        var b = new float[a.Length];
        var box = Math.Max(1, (int)(radius * .9f));
        for (var pass = 0; pass < 3; pass++)
        {
            Sweep(a, b, size, 1, size, box);
            Sweep(b, a, size, size, 1, box);
        }
        return a;
    }

    static void Sweep(float[] from, float[] to, int size, int step, int next, int box)
    {
        for (var row = 0; row < size; row++)
        {
            var start = row * next; var sum = 0f;
            for (var i = -box; i <= box; i++) if (i >= 0 && i < size) sum += from[start + i * step];
            for (var i = 0; i < size; i++)
            {
                to[start + i * step] = sum / (2 * box + 1);
                if (i + box + 1 < size) sum += from[start + (i + box + 1) * step];
                if (i - box >= 0) sum -= from[start + (i - box) * step];
            }
        }
    }
}
