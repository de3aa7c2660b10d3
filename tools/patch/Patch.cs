using System.Globalization;
using System.Security.Cryptography;
using System.Xml.Linq;
using Engine;

namespace PatchTool;

/// <summary>
/// The folder that an update server publishes: bundles with the changed files, the manifest and the index that tell the
/// game what is in them, and the list from which clients see what they are missing.
/// </summary>
public static class Patch
{
    /// <summary>
    /// Files that the program reads when it starts, before any patch is loaded. They can only come with an
    /// installation.
    /// </summary>
    static readonly string[] installedOnly = ["fonts/", "shaders/Prelude", "effects/", "packs/", "local/", "."];

    public static bool CanPatch(string path) =>
        !Array.Exists(installedOnly, start => path.StartsWith(start, StringComparison.Ordinal));

    /// <summary>
    /// Returns the files of the new data that are missing or different in the released data. Paths are relative and
    /// have an extension.
    /// </summary>
    public static IEnumerable<(string Path, byte[] Bytes)> Changes(string released, string fresh)
    {
        foreach (
            var file in Directory.EnumerateFiles(fresh, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        )
        {
            var path = Path.GetRelativePath(fresh, file).Replace('\\', '/');
            var bytes = File.ReadAllBytes(file);
            var old = Path.Combine(released, path);
            if (!File.Exists(old) || !bytes.AsSpan().SequenceEqual(File.ReadAllBytes(old)))
                yield return (path, bytes);
        }
    }

    /// <summary>
    /// Replaces the patch in a folder. Each top folder of the data gets its own bundle, so that players only download
    /// those in which something has changed.
    /// </summary>
    /// <param name="later">Top folders whose bundles are downloaded while people play, and used from the next start
    /// on.</param>
    public static void Write(
        IEnumerable<(string Path, byte[] Bytes)> files,
        string folder,
        string version,
        params IReadOnlyCollection<string> later
    )
    {
        Directory.CreateDirectory(folder);
        foreach (
            var old in Directory.GetFiles(folder).Where(static file => !Library.Files.Contains(Path.GetFileName(file)))
        )
            File.Delete(old);
        var bundles = files
            .GroupBy(f =>
                f.Path.Contains('/') ? f.Path[..f.Path.IndexOf('/')].ToLowerInvariant() + ".vexa3d" : "base.vexa3d"
            )
            .ToList();
        foreach (var bundle in bundles)
            Pack(Path.Combine(folder, bundle.Key), [.. bundle]);
        Pack(
            Path.Combine(folder, "AssetBundles"),
            [PackList.File(bundles.Select(b => (b.Key, Digest(Path.Combine(folder, b.Key)), Array.Empty<string>())))]
        );

        // A picture and its sheet count as one asset, because the game asks for both by the same name.
        var assets = bundles.SelectMany(bundle =>
            bundle.DistinctBy(f => Path.ChangeExtension(f.Path, null)).Select(f => (f.Path, bundle.Key))
        );
        new XElement(
            "Assets",
            new XAttribute("Version", version),
            assets.Select(a => new XElement(
                "Assets",
                new XAttribute("Asset", "Assets/Resources/" + a.Path),
                new XAttribute("BName", a.Key)
            ))
        ).Save(Path.Combine(folder, "ResourceInfoList.xml"));

        WriteLists(folder, version, later);
    }

    /// <summary>
    /// Writes the version and the lists of files. A folder without bundles says that nothing has changed yet.
    /// </summary>
    public static void WriteLists(string folder, string version, params IReadOnlyCollection<string> later)
    {
        var lists = Directory
            .GetFiles(folder)
            .Where(static file => !Library.Files.Contains(Path.GetFileName(file)))
            .Order(StringComparer.Ordinal)
            .ToLookup(
                file => later.Contains(Path.GetFileNameWithoutExtension(file)),
                file =>
                    string.Create(
                        CultureInfo.InvariantCulture,
                        $"{Path.GetFileName(file)}|{new FileInfo(file).Length}|{Digest(file)}"
                    )
            );
        File.WriteAllLines(Path.Combine(folder, "localfile.files"), lists[false]);
        if (lists[true].Any())
            File.WriteAllLines(Path.Combine(folder, "packages.files"), lists[true]);
        File.WriteAllText(Path.Combine(folder, "version.ini"), $"Version={version}\n");
    }

    static void Pack(string path, IReadOnlyList<(string, byte[])> files)
    {
        using var pack = File.Create(path);
        PackFile.Write(pack, files);
    }

    static string Digest(string file)
    {
        using var stream = File.OpenRead(file);
        return Convert.ToHexStringLower(SHA256.HashData(stream));
    }
}
