namespace Engine;

/// <summary>A running load of one asset. It asks the sources one after another.</summary>
sealed class Load(object owner, string path, Type type, IAssetSource[] sources, Func<object?, object?> getResult)
{
    public object Owner => owner;
    public string Path => path;
    public Type Type => type;
    public List<Request> Requests { get; } = [];
    public bool Finished { get; private set; }

    int nextSource;
    Task<object?>? work;
    object? found;
    List<Request>? pictures;

    /// <summary>Continues the load, and returns whether it is ready for <see cref="Finish"/>.</summary>
    /// <param name="wait">Whether to block while a source is still working, instead of returning false.</param>
    /// <param name="onlyBackground">Whether to do only what takes no time on the main thread.</param>
    public bool Advance(bool wait, bool onlyBackground = false)
    {
        if (!IsFileGenerated(wait))
            return false;
        while (true)
        {
            if (work is not null)
            {
                if (!wait && !work.IsCompleted)
                    return false;
                found = work.GetAwaiter().GetResult();
                work = null;
            }
            if (found is not null || nextSource == sources.Length)
                return !onlyBackground && (wait || LoadPictures());
            if (sources[nextSource] is IBackgroundSource)
                AskBackgroundSources();
            else if (onlyBackground)
                return false;
            else
                found = Assets.Open(sources[nextSource++], path, type);
        }
    }

    /// <summary>
    /// Returns whether the sources can be asked. If the file is still being generated, they can't, see <see
    /// cref="LateAssets"/>.
    /// </summary>
    bool IsFileGenerated(bool wait)
    {
        var hasBegun = work is not null || nextSource > 0 || found is not null;
        while (!hasBegun && LateAssets.RequestIfMissing(path))
        {
            if (!wait)
                return false;
            Thread.Sleep(10);
        }
        return true;
    }

    /// <summary>
    /// Starts to ask the next sources in the background, up to the first one that only works on the main thread.
    /// </summary>
    void AskBackgroundSources()
    {
        var firstSource = nextSource;
        while (nextSource < sources.Length && sources[nextSource] is IBackgroundSource)
            nextSource++;
        var group = sources[firstSource..nextSource];
        work = Task.Run(() => Ask(group));
    }

    /// <summary>
    /// Starts to load the pictures that the asset needs. Returns whether all of them have been loaded.
    /// </summary>
    bool LoadPictures()
    {
        if (found is not LateAsset { Pictures: { } needed })
            return true;
        pictures ??= [.. needed().Select(picture => Assets.LoadAsync(picture, typeof(Texture)))];
        return pictures.TrueForAll(picture => picture.Done);
    }

    public void Finish()
    {
        Finished = true;
        var asset = getResult(found);
        foreach (var request in Requests)
            request.Finish(asset, asset is null ? $"There is no asset \"{path}\"." : "");
    }

    object? Ask(IAssetSource[] group)
    {
        foreach (var source in group)
            if (Assets.Open(source, path, type) is { } asset)
                return asset;
        return null;
    }
}
