/*
 * Packs named sprites into one bitmap and saves it beside a text list of where each lies. Write
 * asks SheetPlaces.Find for the arrangement, draws the sprites, then saves Describe's text as
 * .sheet and the bitmap as .qoi. WriteCuts uses the same text format for the named areas of one
 * finished picture and saves only that list.
 */
using System.Globalization;
using System.Text;
using ArtTool.Paint;
using SkiaSharp;

namespace ArtTool.Output;

/// <summary>A picture that contains many sprites, with a list of where each lies.</summary>
static class SheetFile
{
    /// <summary>
    /// Space around each sprite, in pixels. Without it, neighbouring sprites would mix in the smaller copies of the
    /// sheet.
    /// </summary>
    const int Gap = 4;

    /// <summary>
    /// An empty list or too large a sheet makes SheetPlaces.Find throw. This happens before the
    /// first write, so existing files then stay as they were.
    /// </summary>
    public static void Write(string path, IReadOnlyList<(string Name, Picture Picture)> sprites, int pixelsPerUnit)
    {
        // Each size grows by Gap and the sprite is drawn Gap / 2 inside its place, which leaves at
        // least 2 pixels at the sheet's edge and 4 between neighbours.
        var (places, width, height) = SheetPlaces.Find([
            .. sprites.Select(s => new SKSizeI(s.Picture.Pixels.Width + Gap, s.Picture.Pixels.Height + Gap)),
        ]);
        using var sheet = PixelPainter.CreateBitmap(width, height);
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Clear(SKColors.Transparent);
            for (var i = 0; i < places.Length; i++)
                canvas.DrawBitmap(
                    sprites[i].Picture.Pixels,
                    places[i].X + Gap / 2,
                    places[i].Y + Gap / 2,
                    SKSamplingOptions.Default
                );
        }
        File.WriteAllText(
            path + ".sheet",
            Describe(
                sprites.Select(
                    (s, i) =>
                        (
                            s.Name,
                            s.Picture,
                            SKRectI.Create(
                                places[i].X + Gap / 2,
                                places[i].Y + Gap / 2,
                                s.Picture.Pixels.Width,
                                s.Picture.Pixels.Height
                            )
                        )
                ),
                height,
                pixelsPerUnit
            )
        );
        File.WriteAllBytes(path + ".qoi", QoiFile.Bytes(sheet));
    }

    /// <summary>Writes a single picture, and a list of its named parts.</summary>
    public static void WriteCuts(string path, Picture picture)
    {
        // Takes over only the pixels, so that the whole picture's border, overhang and pivot
        // aren't listed for its parts.
        var plain = new Picture(picture.Pixels);
        File.WriteAllText(
            path + ".sheet",
            Describe(picture.Cuts.Select(c => (c.Name, plain, c.Area)), picture.Pixels.Height, Picture.PixelsPerUnit)
        );
    }

    static string Describe(
        IEnumerable<(string Name, Picture Picture, SKRectI Area)> sprites,
        int height,
        int pixelsPerUnit
    )
    {
        var list = new StringBuilder().Append(pixelsPerUnit).Append('\n');
        // Heights count from the bottom: on a sheet 256 high, a sprite with Bottom 52 is listed at
        // 204. Names stand bare between spaces, so a space in one would shift the fields after it.
        foreach (var (name, p, area) in sprites)
            list.Append(
                    CultureInfo.InvariantCulture,
                    $"{name} {area.Left} {height - area.Bottom} {area.Width} {area.Height} {p.Border.Left} {p.Border.Bottom} {p.Border.Right} {p.Border.Top} "
                )
                .Append(
                    CultureInfo.InvariantCulture,
                    $"{p.Overhang.Left} {p.Overhang.Bottom} {p.Overhang.Right} {p.Overhang.Top} {p.PivotX} {p.PivotY}\n"
                );
        return list.ToString();
    }
}
