namespace Engine;

/// <summary>An open pack of assets. They are loaded by their name in the pack, with or without extension.</summary>
public sealed class Pack : IBackgroundSource
{
    readonly PackFile file;
    readonly string path;

    /// <summary>
    /// The full names for each name that can be requested. There can be several, because a picture and its sheet differ
    /// only in their extension.
    /// </summary>
    readonly Dictionary<string, List<string>> names = new(StringComparer.OrdinalIgnoreCase);

    readonly Dictionary<(string, Type), object> loaded = [];

    Pack(string path, PackFile file)
    {
        this.path = path;
        this.file = file;
        foreach (var name in file.Names)
        foreach (var requestName in new[] { name, Path.ChangeExtension(name, null) }.Distinct())
            if (names.TryGetValue(requestName, out var list))
                list.Add(name);
            else
                names[requestName] = [name];
        if (file.Has(PackList.FileName))
            List = PackList.Read(file.Read(PackList.FileName));
    }

    /// <summary>Opens a pack. Logs a warning and returns null if the file is missing or not a valid pack.</summary>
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

    /// <summary>The list of all packs, if this pack contains it.</summary>
    public PackList? List { get; }

    public object? Load(string name, Type? type = null)
    {
        type ??= typeof(object);
        return loaded.TryGetValue((name, type), out var asset)
            ? asset
            : Keep(name, type, Assets.Open(this, name, type));
    }

    public Request LoadAsync(string name, Type? type = null)
    {
        type ??= typeof(object);
        return Loads.Start(this, name, type, loaded.ContainsKey((name, type)) ? [] : [this], found =>
            Keep(name, type, found)
        );
    }

    public T[] LoadAll<T>()
        where T : class
    {
        var all = new List<T>();
        foreach (var name in file.Names)
            if (AssetKinds.CanLoadAs(Path.GetExtension(name), typeof(T)) && Load(name, typeof(T)) is T asset)
                all.Add(asset);
        return [.. all];
    }

    /// <param name="assetsToo">Whether to destroy the assets that were loaded from the pack, even if they are still in
    /// use.</param>
    public void Close(bool assetsToo)
    {
        if (assetsToo)
            foreach (var asset in loaded.Values)
                EngineObject.DestroyNow(asset as EngineObject);
        loaded.Clear();
        file.Dispose();
    }

    object? IAssetSource.Open(string name, Type type) =>
        names.TryGetValue(name, out var list)
        && list.Find(n => AssetKinds.CanLoadAs(Path.GetExtension(n), type)) is { } full
            ? AssetKinds.Open(Path.ChangeExtension(full, null), Path.GetExtension(full), file.Read(full), type)
            : null;

    object? Keep(string name, Type type, object? found)
    {
        if (loaded.TryGetValue((name, type), out var existing))
            return existing;
        found = Assets.Convert(Assets.Finish(name, found), type);
        if (found is not null)
            return loaded[(name, type)] = found;
        Log.Warning($"The pack {path} has no \"{name}\".");
        return null;
    }
}
