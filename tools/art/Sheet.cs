/*
 * Lays pictures out in rows on one PNG, and separately enlarges bordered pictures. Save works in
 * two passes, because the sheet's height is known only once each picture has a position. Stretch
 * shares no state with it and returns a new bitmap, which the caller must dispose.
 */
using ArtTool.Paint;
using SkiaSharp;

namespace ArtTool;

/// <summary>An overview image that shows pictures side by side.</summary>
static class Sheet
{
    public static void Save(IReadOnlyList<SKBitmap> pictures, int width, string file)
    {
        const int gap = 12;
        int x = gap;
        int y = gap;
        int rowHeight = 0;
        var positions = new List<SKPointI>();
        // Too wide pictures shrink in proportion: at width 1000 the limit is 976, so 1952 x 1000
        // becomes 976 x 500.
        pictures =
        [
            .. pictures.Select(p =>
                p.Width <= width - 2 * gap
                    ? p
                    : p.Resize(
                        new SKSizeI(width - 2 * gap, p.Height * (width - 2 * gap) / p.Width),
                        new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
                    )
            ),
        ];
        foreach (var p in pictures)
        {
            // At width 100, a second picture 40 wide would need 64 + 40 + 12 = 116, so it wraps.
            if (x + p.Width + gap > width && x > gap)
            {
                x = gap;
                y += rowHeight + gap;
                rowHeight = 0;
            }
            positions.Add(new(x, y));
            x += p.Width + gap;
            rowHeight = Math.Max(rowHeight, p.Height);
        }
        // Here y is still the top of the last row, so that row's height is added.
        using var sheet = new SKBitmap(width, y + rowHeight + gap);
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Clear(new SKColor(0x3A, 0x44, 0x50));
            for (var i = 0; i < pictures.Count; i++)
                canvas.DrawBitmap(pictures[i], positions[i].X, positions[i].Y, SKSamplingOptions.Default);
        }
        using var stream = File.Create(file);
        sheet.Encode(stream, SKEncodedImageFormat.Png, quality: 90);
    }

    /// <summary>
    /// Stretches a picture as the game does: the corners keep their size, only the sides and the middle grow.
    /// </summary>
    public static SKBitmap Stretch(Picture picture, float[] size)
    {
        // The cast comes before the multiplication, so fractions of a size are dropped unscaled.
        var result = new SKBitmap((int)size[0] * Picture.Scale, (int)size[1] * Picture.Scale);
        using var canvas = new SKCanvas(result);
        canvas.Clear(SKColors.Transparent);
        var b = picture.Border;
        using var image = SKImage.FromBitmap(picture.Pixels);
        // Right and Bottom are measured inwards from the far edges, hence the subtraction.
        canvas.DrawImageNinePatch(
            image,
            new(b.Left, b.Top, picture.Pixels.Width - b.Right, picture.Pixels.Height - b.Bottom),
            new(0, 0, result.Width, result.Height),
            SKFilterMode.Linear
        );
        return result;
    }
}
