namespace Engine;

/// <summary>
/// The files below a folder, which are loaded by path without extension, ignoring case. The list of names is read once.
/// The files themselves are read at each load.
/// </summary>
public sealed class FolderSource : IBackgroundSource
{
    const long MaxFileLength = 1 << 30;

    static readonly string[] lateExtensions = [".bytes", ".film", ".qoi", ".sheet"];

    readonly Dictionary<string, List<string>> files = new(StringComparer.OrdinalIgnoreCase);

    public FolderSource(string folder)
    {
        if (!Directory.Exists(folder))
            return;
        foreach (
            var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        )
        {
            var name = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
            if (!files.TryGetValue(name, out var list))
                files[name] = list = [];
            list.Add(file);
        }
        // The type of a missing file is unknown until it has been made, so list every possible extension.
        foreach (var missingPath in LateAssets.Missing?.Keys ?? [])
            files[missingPath] = [.. lateExtensions.Select(extension => Path.Combine(folder, missingPath + extension))];
    }

    public object? Open(string path, Type type)
    {
        if (!files.TryGetValue(path, out var list))
            return null;
        var file = list.Find(f => AssetKinds.CanLoadAs(Path.GetExtension(f), type) && File.Exists(f));
        if (file is null)
            return null;
        if (new FileInfo(file).Length > MaxFileLength)
            throw new InvalidDataException($"{file} is too large.");
        var asset = AssetKinds.Open(path, Path.GetExtension(file), File.ReadAllBytes(file), type);
        (asset as Texture)?.SetSource(() => File.ReadAllBytes(file));
        return asset;
    }
}
