using System.Security.Cryptography;
using System.Text;
using ArtTool.Paint;
using ArtTool.Recipes;
using SkiaSharp;

namespace ArtTool.Output;

/// <summary>
/// Pictures drawn before, by everything that decides what they look like. It lies in the user's own folder, so that all work
/// trees share it; what nobody used for two weeks goes.
/// </summary>
sealed class PictureStore
{
    static readonly string folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "ordovan-art");
    readonly Art art;
    readonly Palette colors;
    readonly Shapes shapes;

    public PictureStore(Art art, Palette colors, Shapes shapes)
    {
        (this.art, this.colors, this.shapes) = (art, colors, shapes);
        Directory.CreateDirectory(folder);
        foreach (var old in new DirectoryInfo(folder).EnumerateFiles().Where(f => f.LastWriteTimeUtc < DateTime.UtcNow.AddDays(-14))) old.Delete();
    }

    public string KeyOf(Recipe recipe)
    {
        var all = new StringBuilder().Append(typeof(PictureStore).Module.ModuleVersionId).Append(colors.Text).Append(recipe.Seed).Append(recipe);
        foreach (var word in recipe.AllWords()) all.Append(shapes.Text(word));
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(all.ToString())))[..24];
    }

    public Picture Get(Recipe recipe)
    {
        var file = Path.Combine(folder, KeyOf(recipe));
        if (Load(file) is { } known) return known;
        var picture = art.Draw(recipe);
        Save(file, picture);
        return picture;
    }

    static Picture? Load(string file)
    {
        if (!File.Exists(file)) return null;
        using var reader = new BinaryReader(File.OpenRead(file));
        try
        {
            SKRectI Rect() => new(reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
            var (border, overhang, x, y) = (Rect(), Rect(), reader.ReadSingle(), reader.ReadSingle());
            var pixels = Decode(reader.ReadBytes((int)(reader.BaseStream.Length - reader.BaseStream.Position)));
            return pixels == null ? null : new(pixels, border, x, y) { Overhang = overhang };
        }
        catch (EndOfStreamException) { return null; }
        finally { File.SetLastWriteTimeUtc(file, DateTime.UtcNow); }
    }

    static SKBitmap? Decode(byte[] png)
    {
        using var codec = SKCodec.Create(new SKMemoryStream(png));
        if (codec == null) return null;
        var pixels = new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        return codec.GetPixels(pixels.Info, pixels.GetPixels()) == SKCodecResult.Success ? pixels : null;
    }

    static void Save(string file, Picture picture)
    {
        // Under a name of its own until it is whole: another build may look for it.
        var part = $"{file}.{Environment.ProcessId}";
        using (var writer = new BinaryWriter(File.Create(part)))
        {
            foreach (var r in new[] { picture.Border, picture.Overhang })
            {
                writer.Write(r.Left); writer.Write(r.Top); writer.Write(r.Right); writer.Write(r.Bottom);
            }
            writer.Write(picture.PivotX);
            writer.Write(picture.PivotY);
            using var pixmap = picture.Pixels.PeekPixels();
            using var png = pixmap!.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1));
            png!.SaveTo(writer.BaseStream);
        }
        File.Move(part, file, true);
    }
}
