using System.Globalization;
using System.Text;
using ArtTool.Paint;
using SkiaSharp;

namespace ArtTool.Output;

/// <summary>Puts many sprites into one picture, with a list of where each lies.</summary>
static class SheetFile
{
    /// <summary>Room round each sprite, so that smaller copies of the sheet do not mix neighbours.</summary>
    const int Gap = 4;
    const int Largest = 8192;

    public static void Write(string path, IReadOnlyList<(string Name, Picture Picture)> sprites, int pixelsPerUnit)
    {
        var (places, width, height) = Arrange([.. sprites.Select(s => new SKSizeI(s.Picture.Pixels.Width + Gap, s.Picture.Pixels.Height + Gap))]);
        using var sheet = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var g = new SKCanvas(sheet))
        {
            g.Clear(SKColors.Transparent);
            for (var i = 0; i < places.Length; i++)
                g.DrawBitmap(sprites[i].Picture.Pixels, places[i].X + Gap / 2, places[i].Y + Gap / 2, SKSamplingOptions.Default);
        }
        File.WriteAllText(path + ".sheet", List(sprites.Select((s, i) =>
            (s.Name, s.Picture, SKRectI.Create(places[i].X + Gap / 2, places[i].Y + Gap / 2, s.Picture.Pixels.Width, s.Picture.Pixels.Height))), height,
                pixelsPerUnit));
        File.WriteAllBytes(path + ".qoi", QoiFile.Bytes(sheet));
    }

    /// <summary>One picture, some of whose parts have names.</summary>
    public static void WriteCuts(string path, Picture picture)
    {
        var plain = new Picture(picture.Pixels);
        File.WriteAllText(path + ".sheet", List(picture.Cuts.Select(c => (c.Name, plain, c.Area)), picture.Pixels.Height, 100 * Picture.Scale));
    }

    static string List(IEnumerable<(string Name, Picture Picture, SKRectI Area)> sprites, int height, int pixelsPerUnit)
    {
        var list = new StringBuilder().Append(pixelsPerUnit).Append('\n');
        foreach (var (name, p, area) in sprites)
            list.Append(CultureInfo.InvariantCulture,
                $"{name} {area.Left} {height - area.Bottom} {area.Width} {area.Height} {p.Border.Left} {p.Border.Bottom} {p.Border.Right} {p.Border.Top} ")
                .Append(CultureInfo.InvariantCulture, $"{p.Overhang.Left} {p.Overhang.Bottom} {p.Overhang.Right} {p.Overhang.Top} {p.PivotX} {p.PivotY}\n");
        return list.ToString();
    }

    /// <summary>Rows of falling height, in the narrowest sheet that comes out no taller than wide.</summary>
    static (SKPointI[] Places, int Width, int Height) Arrange(SKSizeI[] sizes)
    {
        var order = Enumerable.Range(0, sizes.Length).OrderByDescending(i => sizes[i].Height).ThenByDescending(i => sizes[i].Width).ToArray();
        var places = new SKPointI[sizes.Length];
        for (var width = 64; ; width *= 2)
        {
            if (width > Largest) throw new InvalidOperationException("the sheet has become too large; give some of its sprites a sheet of their own");
            if (sizes.Any(s => s.Width > width)) continue;
            int x = 0, y = 0, tall = 0;
            foreach (var i in order)
            {
                if (x + sizes[i].Width > width) { x = 0; y += tall; tall = 0; }
                places[i] = new(x, y);
                x += sizes[i].Width;
                tall = Math.Max(tall, sizes[i].Height);
            }
            var height = (y + tall + 3) / 4 * 4;
            if (height <= width) return (places, width, height);
        }
    }
}
