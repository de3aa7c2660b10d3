namespace Engine;

/// <summary>A pack of assets that is open. They are asked for by their name in it, with or without extension.</summary>
public sealed class Pack : IBackgroundSource
{
    readonly PackFile file;
    readonly string path;
    /// <summary>Full names by those that may be asked for. A picture and its sheet differ in their extension only.</summary>
    readonly Dictionary<string, List<string>> names = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<(string, Type), object> loaded = [];

    Pack(string path, PackFile file)
    {
        (this.path, this.file) = (path, file);
        foreach (var name in file.Names)
            foreach (var asked in new[] { name, Path.ChangeExtension(name, null) }.Distinct())
                if (names.TryGetValue(asked, out var list)) list.Add(name);
                else names[asked] = [name];
        if (file.Has(PackList.FileName)) List = PackList.Read(file.Read(PackList.FileName));
    }

    /// <summary>Null, and a line in the log, when the file is missing or no sound pack.</summary>
    public static Pack? Open(string file)
    {
        FileStream? stream = null;
        try
        {
            stream = File.OpenRead(file);
            return new(file, new PackFile(stream));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            stream?.Dispose();
            Log.Warning($"The pack {file} cannot be opened: {e.Message}");
            return null;
        }
    }

    /// <summary>Set when this pack tells about the others.</summary>
    public PackList? List { get; }

    public object? Load(string name, Type? type = null)
    {
        type ??= typeof(object);
        return loaded.TryGetValue((name, type), out var known) ? known : Keep(name, type, Assets.Open(this, name, type));
    }

    public Request LoadAsync(string name, Type? type = null)
    {
        type ??= typeof(object);
        return Loads.Start(this, name, type, loaded.ContainsKey((name, type)) ? [] : [this], found => Keep(name, type, found));
    }

    public T[] All<T>() where T : class
    {
        var all = new List<T>();
        foreach (var name in file.Names)
            if (AssetKinds.Fits(Path.GetExtension(name), typeof(T)) && Load(name, typeof(T)) is T asset) all.Add(asset);
        return [.. all];
    }

    /// <summary>assetsToo: what was loaded from it is destroyed, wherever it is still used.</summary>
    public void Close(bool assetsToo)
    {
        if (assetsToo)
            foreach (var asset in loaded.Values) EngineObject.DestroyNow(asset as EngineObject);
        loaded.Clear();
        file.Dispose();
    }

    object? IAssetSource.Open(string name, Type type) =>
        names.TryGetValue(name, out var list) && list.Find(n => AssetKinds.Fits(Path.GetExtension(n), type)) is { } full
            ? AssetKinds.Open(Path.ChangeExtension(full, null), Path.GetExtension(full), file.Read(full), type) : null;

    object? Keep(string name, Type type, object? found)
    {
        if (loaded.TryGetValue((name, type), out var known)) return known;
        found = Assets.Fit(Assets.Finish(name, found), type);
        if (found is not null) return loaded[(name, type)] = found;
        Log.Warning($"The pack {path} has no \"{name}\".");
        return null;
    }
}
