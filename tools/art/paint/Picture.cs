using SkiaSharp;

namespace ArtTool.Paint;

/// <summary>A drawn sprite: its pixels, the borders that do not stretch, and its pivot.</summary>
public sealed record Picture(SKBitmap Pixels, SKRectI Border = default, float PivotX = .5f, float PivotY = .5f)
{
    /// <summary>How far the sprite reaches beyond the object that shows it, for example with its shadow.</summary>
    public SKRectI Overhang { get; init; }

    /// <summary>Parts of a single picture that also have names, such as a hero's face.</summary>
    public (string Name, SKRectI Area)[] Cuts { get; init; } = [];

    /// <summary>
    /// Pixels per unit of the interface. With 2, pictures are sharp on displays that are scaled to 200 per cent.
    /// </summary>
    public const int Scale = 2;

    /// <summary>Pixels per unit of the engine for sprites of the interface, see <see cref="Scale"/>.</summary>
    public const int PixelsPerUnit = 100 * Scale;

    /// <summary>
    /// Returns the picture without its transparent margins. The pivot stays at the same point of the picture.
    /// </summary>
    public Picture Trimmed()
    {
        var bytes = Pixels.GetPixelSpan();
        int left = Pixels.Width;
        int top = Pixels.Height;
        int right = 0;
        int bottom = 0;
        for (var y = 0; y < Pixels.Height; y++)
        for (var x = 0; x < Pixels.Width; x++)
        {
            if (bytes[y * Pixels.RowBytes + x * 4 + 3] < 3)
                continue;
            (left, right) = (Math.Min(left, x), Math.Max(right, x + 1));
            top = Math.Min(top, y);
            bottom = y + 1;
        }
        if (right <= left)
            return this;
        var trimmed = PixelPainter.CreateBitmap(right - left, bottom - top);
        using var canvas = new SKCanvas(trimmed);
        canvas.Clear(SKColors.Transparent);
        canvas.DrawBitmap(Pixels, -left, -top, SKSamplingOptions.Default);
        // A pivot counts from the lower left corner.
        return this with
        {
            Pixels = trimmed,
            PivotX = (PivotX * Pixels.Width - left) / trimmed.Width,
            PivotY = (bottom - (1 - PivotY) * Pixels.Height) / trimmed.Height,
        };
    }

    /// <summary>Draws a picture. All sizes are in units of the interface.</summary>
    public static Picture Of(float width, float height, Action<SKCanvas, SKRect> draw, float border = 0) =>
        Of(width, height, draw, new SKRect(border, border, border, border));

    public static Picture Of(
        float width,
        float height,
        Action<SKCanvas, SKRect> draw,
        SKRect border,
        SKRect overhang = default
    )
    {
        var pixels = PixelPainter.CreateBitmap((int)MathF.Ceiling(width * Scale), (int)MathF.Ceiling(height * Scale));
        using var canvas = new SKCanvas(pixels);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(Scale);
        draw(canvas, new(0, 0, width, height));
        return new(pixels, ToPixels(border)) { Overhang = ToPixels(overhang) };
    }

    static SKRectI ToPixels(SKRect area) =>
        new((int)(area.Left * Scale), (int)(area.Top * Scale), (int)(area.Right * Scale), (int)(area.Bottom * Scale));
}
