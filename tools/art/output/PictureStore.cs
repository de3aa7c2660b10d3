using System.Security.Cryptography;
using System.Text;
using ArtTool.Models;
using ArtTool.Paint;
using ArtTool.Recipes;
using Common;
using SkiaSharp;

namespace ArtTool.Output;

/// <summary>
/// A cache of finished pictures. The key of each is a hash of everything that decides what it looks like. The cache
/// lies in the user's own folder, so that all work trees share it. When it has grown too large, the files that were not
/// used for the longest time are deleted.
/// </summary>
sealed class PictureStore
{
    public static string Folder { get; } =
        Directory
            .CreateDirectory(
                Path.Combine(
                    Environment.GetFolderPath(
                        Environment.SpecialFolder.LocalApplicationData,
                        Environment.SpecialFolderOption.Create
                    ),
                    "ordovan-art"
                )
            )
            .FullName;

    const long MaxBytes = 4L << 30; // all pictures take 130 MB, and each branch adds its own versions
    readonly Art art;
    readonly Palette colors;
    readonly Shapes shapes;
    readonly Func<string, Recipe?> models;

    public PictureStore(Art art, Palette colors, Shapes shapes, Func<string, Recipe?> models)
    {
        this.art = art;
        this.colors = colors;
        this.shapes = shapes;
        this.models = models;
    }

    public string KeyOf(Recipe recipe)
    {
        var text = new StringBuilder()
            .Append(typeof(PictureStore).Module.ModuleVersionId)
            .Append(typeof(Renderer).Module.ModuleVersionId)
            .Append(Realm.Version)
            .Append(colors.Text)
            .Append(recipe.Seed)
            .Append(recipe);
        AppendParts(text, recipe, []);
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())))[..24];
    }

    /// <summary>
    /// Adds the shapes and models that a recipe names to its key, because the picture depends on them too.
    /// </summary>
    void AppendParts(StringBuilder text, Recipe recipe, HashSet<string> addedNames)
    {
        foreach (var word in recipe.AllWords().Append(recipe.Name))
        {
            text.Append(shapes.Text(word));
            if (addedNames.Add(word) && models(word) is { } model)
            {
                text.Append(model);
                AppendParts(text, model, addedNames);
            }
        }
    }

    /// <summary>Deletes the files that were not used for the longest time, until the cache is small enough.</summary>
    public void DeleteOldestFiles()
    {
        var bytesLeft = MaxBytes;
        foreach (var file in new DirectoryInfo(Folder).GetFiles().OrderByDescending(f => f.LastWriteTimeUtc))
        {
            bytesLeft -= file.Length;
            if (bytesLeft >= 0)
                continue;
            try
            {
                file.Delete();
            }
            catch (IOException) { } // another build reads it just now, or has deleted it
        }
    }

    public Picture Get(Recipe recipe)
    {
        var file = Path.Combine(Folder, KeyOf(recipe));
        if (Load(file) is { } cached)
            return cached;
        var picture = art.Draw(recipe);
        Save(file, picture);
        return picture;
    }

    static Picture? Load(string file)
    {
        try
        {
            using var reader = new BinaryReader(File.OpenRead(file));
            SKRectI ReadRectangle() =>
                new(reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
            var border = ReadRectangle();
            var overhang = ReadRectangle();
            var x = reader.ReadSingle();
            var y = reader.ReadSingle();
            var cuts = new (string, SKRectI)[reader.ReadInt32()];
            for (var i = 0; i < cuts.Length; i++)
                cuts[i] = (reader.ReadString(), ReadRectangle());
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow);
            var pixels = Decode(reader.ReadBytes((int)(reader.BaseStream.Length - reader.BaseStream.Position)));
            return pixels == null ? null : new(pixels, border, x, y) { Overhang = overhang, Cuts = cuts };
        }
        catch (IOException)
        {
            return null;
        }
    }

    static SKBitmap? Decode(byte[] png)
    {
        using var codec = SKCodec.Create(new SKMemoryStream(png));
        if (codec == null)
            return null;
        var pixels = PixelPainter.CreateBitmap(codec.Info.Width, codec.Info.Height);
        return codec.GetPixels(pixels.Info, pixels.GetPixels()) == SKCodecResult.Success ? pixels : null;
    }

    static void Save(string file, Picture picture)
    {
        // Write under a temporary name first. Otherwise another build could load the unfinished file.
        var temporaryFile = $"{file}.{Guid.NewGuid():N}";
        using (var writer = new BinaryWriter(File.Create(temporaryFile)))
        {
            void Write(SKRectI area)
            {
                writer.Write(area.Left);
                writer.Write(area.Top);
                writer.Write(area.Right);
                writer.Write(area.Bottom);
            }
            Write(picture.Border);
            Write(picture.Overhang);
            writer.Write(picture.PivotX);
            writer.Write(picture.PivotY);
            writer.Write(picture.Cuts.Length);
            foreach (var (name, area) in picture.Cuts)
            {
                writer.Write(name);
                Write(area);
            }
            using var pixmap = picture.Pixels.PeekPixels();
            using var png = pixmap!.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1));
            png!.SaveTo(writer.BaseStream);
        }
        File.Move(temporaryFile, file, overwrite: true);
    }
}
