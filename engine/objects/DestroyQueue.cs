namespace Engine;

/// <summary>The objects that are to be destroyed at the end of a frame.</summary>
static class DestroyQueue
{
    static readonly List<(EngineObject Object, double Due)> waiting = [];

    public static void Add(EngineObject target, float delay) =>
        waiting.Add((target, delay <= 0 ? double.MinValue : Time.Game + delay));

    public static void DestroyDue()
    {
        var keptCount = 0;
        // Hooks can add objects during this loop. They are destroyed in the same frame.
        for (var i = 0; i < waiting.Count; i++)
        {
            var (target, due) = waiting[i];
            if (due > Time.Game)
                waiting[keptCount++] = waiting[i];
            else
                EngineObject.DestroyNow(target);
        }
        waiting.RemoveRange(keptCount, waiting.Count - keptCount);
    }

    public static void Clear() => waiting.Clear();
}
