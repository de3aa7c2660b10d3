namespace Server.Holdings;

/// <summary>
/// Work that is due for everybody at the same time, such as the harvest of each minute. On a full server it is spread
/// over several seconds, so that requests are still answered quickly.
/// </summary>
sealed class SpreadWork<T>
{
    const int MinPerSecond = 20;
    const int Seconds = 20;

    readonly Queue<T> waiting = [];
    int perSecond;

    public void Begin(IEnumerable<T> all)
    {
        foreach (var item in all)
            waiting.Enqueue(item);
        perSecond = Math.Max(MinPerSecond, waiting.Count / Seconds + 1);
    }

    /// <summary>Returns the items whose work is to be done in this second.</summary>
    public IEnumerable<T> Next()
    {
        for (var left = perSecond; left > 0 && waiting.TryDequeue(out var item); left--)
            yield return item;
    }
}
