namespace Engine;

/// <summary>
/// Background work that the game waits for, such as answers of a server or pathfinding. Tests that step the game by
/// hand wait for it between two frames, so that they need the same number of frames on a busy machine.
/// </summary>
public static class BackgroundWork
{
    /// <summary>How many tasks are running that the game waits for, and how many that the player watches.</summary>
    sealed class Counters
    {
        public int Running;
        public int VisibleRunning;
    }

    static Counters counters = new();

    public static bool IsAnyRunning => Volatile.Read(ref counters.Running) > 0;

    /// <summary>Whether there is work that the player watches, such as a download.</summary>
    public static bool IsAnyVisibleRunning => Volatile.Read(ref counters.VisibleRunning) > 0;

    public static T Add<T>(T work)
        where T : Task
    {
        var currentCounters = counters;
        Interlocked.Increment(ref currentCounters.Running);
        ContinueWith(work, _ => Interlocked.Decrement(ref currentCounters.Running));
        return work;
    }

    public static T AddVisible<T>(T work)
        where T : Task
    {
        var currentCounters = counters;
        Interlocked.Increment(ref currentCounters.VisibleRunning);
        ContinueWith(work, _ => Interlocked.Decrement(ref currentCounters.VisibleRunning));
        return work;
    }

    /// <summary>Starts a new count, because the next game must not wait for work of an earlier one.</summary>
    internal static void Reset() => counters = new();

    static void ContinueWith(Task work, Action<Task> onEnd) =>
        work.ContinueWith(
            onEnd,
            CancellationToken.None,
            TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default
        );
}
