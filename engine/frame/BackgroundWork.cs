namespace Engine;

/// <summary>
/// Background work that the game waits for, such as answers of a server or pathfinding. Tests that step the game by
/// hand wait for it between two frames, so that they need the same number of frames on a busy machine.
/// </summary>
public static class BackgroundWork
{
    sealed class Count
    {
        public int Answers;
        public int Shown;
    }

    static Count count = new();

    public static bool IsAnyRunning => Volatile.Read(ref count.Answers) > 0;

    /// <summary>Whether there is work that the player watches, such as a download.</summary>
    public static bool IsAnyVisibleRunning => Volatile.Read(ref count.Shown) > 0;

    public static T Add<T>(T work)
        where T : Task
    {
        var game = count;
        Interlocked.Increment(ref game.Answers);
        ContinueWith(work, _ => Interlocked.Decrement(ref game.Answers));
        return work;
    }

    public static T AddVisible<T>(T work)
        where T : Task
    {
        var game = count;
        Interlocked.Increment(ref game.Shown);
        ContinueWith(work, _ => Interlocked.Decrement(ref game.Shown));
        return work;
    }

    /// <summary>Starts a new count, because the next game must not wait for work of an earlier one.</summary>
    internal static void Reset() => count = new();

    static void ContinueWith(Task work, Action<Task> end) =>
        work.ContinueWith(
            end,
            CancellationToken.None,
            TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default
        );
}
