namespace Server.Holdings;

/// <summary>
/// What comes up for all at once, such as the harvest of each minute: on a full server some have their turn each second, so that nobody
/// waits until all are through.
/// </summary>
sealed class InTurn<T>
{
    const int Fewest = 20, Seconds = 20;

    readonly Queue<T> waiting = [];
    int atOnce;

    public void Begin(IEnumerable<T> all)
    {
        foreach (var one in all) waiting.Enqueue(one);
        atOnce = Math.Max(Fewest, waiting.Count / Seconds + 1);
    }

    /// <summary>Those whose turn it is in this second.</summary>
    public IEnumerable<T> Next()
    {
        for (var left = atOnce; left > 0 && waiting.TryDequeue(out var one); left--) yield return one;
    }
}
