namespace Server.Holdings;

/// <summary>
/// Work that is due for everybody at the same time, such as the harvest of each minute. On a full server it is spread
/// over several seconds, so that requests are still answered quickly.
/// </summary>
sealed class SpreadWork<T>
{
    const int MinItemsPerSecond = 20;

    /// <summary>The largest number of seconds over which the work is spread.</summary>
    const int Duration = 20;

    readonly Queue<T> waiting = [];
    int itemsPerSecond;

    public void Begin(IEnumerable<T> items)
    {
        foreach (var item in items)
            waiting.Enqueue(item);
        itemsPerSecond = Math.Max(MinItemsPerSecond, waiting.Count / Duration + 1);
    }

    /// <summary>Returns the items whose work is to be done in this second.</summary>
    public IEnumerable<T> Next()
    {
        for (var i = 0; i < itemsPerSecond && waiting.TryDequeue(out var item); i++)
            yield return item;
    }
}
