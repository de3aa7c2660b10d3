using Engine;

namespace ContentTool;

/// <summary>The packed content as a published game brings it along: paintings without transparency take a fifth of their room there.</summary>
static class PublishedData
{
    const string Picture = ".qoi";
    const int Quality = 90;
    /// <summary>Smaller pictures gain little.</summary>
    const int Large = 256 * 256;
    /// <summary>What is repeated or read as numbers must stay as it is.</summary>
    static readonly string[] exact = ["Textures/Map/", "Prefabs/"], paintings = ["Prefabs/Battle/Background/"];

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
            else File.Copy(file, to);
        });
    }

    static byte[]? Painting(string file, string name)
    {
        if (Path.GetExtension(file) != Picture || Array.Exists(exact, name.StartsWith) && !Array.Exists(paintings, name.StartsWith) || File.Exists(Path.ChangeExtension(file, ".sheet"))) return null;
        var picture = Texture.FromFile(File.ReadAllBytes(file));
        return picture.Width * picture.Height >= Large && Array.TrueForAll(picture.GetAll(), static pixel => pixel.A == byte.MaxValue)
            ? picture.ToJpeg(Quality) : null;
    }
}
