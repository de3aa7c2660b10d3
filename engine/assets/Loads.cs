using System.Diagnostics;

namespace Engine;

/// <summary>
/// The background loads. They begin immediately and complete at the start of a frame, on the main thread.
/// </summary>
static class Loads
{
    /// <summary>The time per frame for the part of loading that needs the main thread.</summary>
    const double FrameBudgetMilliseconds = 4;

    static readonly List<Load> running = [];

    /// <summary>Starts a load, or joins one that is already running for the same asset.</summary>
    /// <param name="settle">Turns what the sources found into the final result. Runs on the main thread.</param>
    public static Request Start(
        object owner,
        string path,
        Type type,
        IAssetSource[] sources,
        Func<object?, object?> settle
    )
    {
        var load = running.Find(l => l.Owner == owner && l.Path == path && l.Type == type);
        if (load is null)
        {
            running.Add(load = new(owner, path, type, sources, settle));
            load.Advance(wait: false, mainThread: false);
        }
        var request = new Request();
        load.Requests.Add(request);
        return request;
    }

    /// <summary>Completes the loads whose result is ready.</summary>
    /// <param name="wait">Whether to block until all current loads are complete, so that a test needs exactly one
    /// step.</param>
    public static void CompleteReady(bool wait)
    {
        if (running.Count == 0)
            return;
        var start = Stopwatch.GetTimestamp();
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            if (!wait && Stopwatch.GetElapsedTime(start).TotalMilliseconds > FrameBudgetMilliseconds)
                break;
            if (running[i].Advance(wait, mainThread: true))
                running[i].Finish();
        }
        running.RemoveAll(l => l.Finished);
    }

    public static void Reset() => running.Clear();
}

/// <summary>A running load of one asset. It asks the sources one after another.</summary>
sealed class Load(object owner, string path, Type type, IAssetSource[] sources, Func<object?, object?> settle)
{
    public object Owner => owner;
    public string Path => path;
    public Type Type => type;
    public List<Request> Requests { get; } = [];
    public bool Finished { get; private set; }

    int next;
    Task<object?>? work;
    object? found;
    List<Request>? pictures;

    /// <summary>
    /// Continues the load, and returns whether it can be finished. Consecutive background sources are asked in a single
    /// task.
    /// </summary>
    public bool Advance(bool wait, bool mainThread)
    {
        while (work is null && next == 0 && found is null && LateAssets.RequestIfMissing(path))
        {
            if (!wait)
                return false;
            Thread.Sleep(10);
        }
        while (true)
        {
            if (work is not null)
            {
                if (!wait && !work.IsCompleted)
                    return false;
                found = work.GetAwaiter().GetResult();
                work = null;
            }
            if (found is not null || next == sources.Length)
                return mainThread && (wait || ArePicturesLoaded());
            if (sources[next] is IBackgroundSource)
            {
                var from = next;
                while (next < sources.Length && sources[next] is IBackgroundSource)
                    next++;
                var group = sources[from..next];
                work = Task.Run(() => Ask(group));
            }
            else if (mainThread)
                found = Assets.Open(sources[next++], path, type);
            else
                return false;
        }
    }

    bool ArePicturesLoaded()
    {
        if (found is not LateAsset { Pictures: { } needed })
            return true;
        pictures ??= [.. needed().Select(picture => Assets.LoadAsync(picture, typeof(Texture)))];
        return pictures.TrueForAll(picture => picture.Done);
    }

    public void Finish()
    {
        Finished = true;
        var asset = settle(found);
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
