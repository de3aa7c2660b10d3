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
    /// <param name="getResult">Turns what the sources found into the final result. Runs on the main thread.</param>
    public static Request Start(
        object owner,
        string path,
        Type type,
        IAssetSource[] sources,
        Func<object?, object?> getResult
    )
    {
        var load = running.Find(l => l.Owner == owner && l.Path == path && l.Type == type);
        if (load is null)
        {
            running.Add(load = new(owner, path, type, sources, getResult));
            load.Advance(wait: false, onlyBackground: true);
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
            if (running[i].Advance(wait))
                running[i].Finish();
        }
        running.RemoveAll(l => l.Finished);
    }

    public static void Reset() => running.Clear();
}
