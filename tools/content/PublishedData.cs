using System.Runtime.InteropServices;
using ArtTool.Output;
using Engine;
using SkiaSharp;

namespace ContentTool;

/// <summary>
/// The packed content as a published game brings it along: paintings without transparency take a fifth of their room there, and other
/// pictures pack better.
/// </summary>
static class PublishedData
{
    const string Picture = ".qoi";
    const int Quality = 86;
    /// <summary>Smaller pictures gain little.</summary>
    const int Large = 256 * 256;
    /// <summary>What is repeated or read as numbers must stay as it is.</summary>
    const string Land = "Textures/Map/";
    /// <summary>Never JPEG, though some lie among them that may be.</summary>
    static readonly string[] exact = [Land, "Prefabs/"], paintings = ["Prefabs/Battle/Background/"];

    public static void Write(string data, string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        Parallel.ForEach(Directory.EnumerateFiles(data, "*", SearchOption.AllDirectories), file =>
        {
            var name = Path.GetRelativePath(data, file).Replace('\\', '/');
            // What builds remember of each other.
            if (name.StartsWith('.')) return;
            var to = Path.Combine(folder, name);
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            if (Painting(file, name) is { } painting) File.WriteAllBytes(Path.ChangeExtension(to, ".jpg"), painting);
            else if (Path.GetExtension(file) == Picture && !name.StartsWith(Land)) File.WriteAllBytes(to, Plainer(file));
            else File.Copy(file, to);
        });
    }

    static byte[]? Painting(string file, string name)
    {
        if (Path.GetExtension(file) != Picture || Array.Exists(exact, name.StartsWith) && !Array.Exists(paintings, name.StartsWith)
            || File.Exists(Path.ChangeExtension(file, ".sheet")))
            return null;
        var picture = Texture.FromFile(File.ReadAllBytes(file));
        return picture.Width * picture.Height >= Large && Array.TrueForAll(picture.GetAll(), static pixel => pixel.A == byte.MaxValue)
            ? picture.ToJpeg(Quality) : null;
    }

    /// <summary>Without the last bit of each colour, which nobody sees and no packer can foretell. White stays white.</summary>
    static byte[] Plainer(string file)
    {
        var picture = Texture.FromFile(File.ReadAllBytes(file));
        var (wide, tall, pixels) = (picture.Width, picture.Height, picture.GetAll());
        using var plainer = new SKBitmap(new SKImageInfo(wide, tall, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var into = MemoryMarshal.Cast<byte, Color32>(plainer.GetPixelSpan());
        // Textures begin with the bottom row.
        for (var i = 0; i < pixels.Length; i++)
            into[(tall - 1 - i / wide) * wide + i % wide] = new(Rounded(pixels[i].R), Rounded(pixels[i].G), Rounded(pixels[i].B), pixels[i].A);
        return QoiFile.Bytes(plainer);

        static byte Rounded(byte colour) => colour == byte.MaxValue ? colour : (byte)(colour & 0xFE);
    }
}
