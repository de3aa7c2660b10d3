namespace Engine;

/// <summary>
/// Work beside the frames whose outcome the game waits for: answers of servers, ways that are looked for. Whoever steps a
/// game by hand waits for it between two frames, so that a busy machine needs no more frames than a calm one.
/// </summary>
public static class Underway
{
    sealed class Count { public int Answers, Shown; }

    static Count count = new();

    public static bool Any => Volatile.Read(ref count.Answers) > 0;

    /// <summary>Something takes its time while the player watches, such as a download.</summary>
    public static bool AnyShown => Volatile.Read(ref count.Shown) > 0;

    public static T Add<T>(T work) where T : Task
    {
        var game = count;
        Interlocked.Increment(ref game.Answers);
        Then(work, _ => Interlocked.Decrement(ref game.Answers));
        return work;
    }

    public static T AddShown<T>(T work) where T : Task
    {
        var game = count;
        Interlocked.Increment(ref game.Shown);
        Then(work, _ => Interlocked.Decrement(ref game.Shown));
        return work;
    }

    /// <summary>The next game waits for nothing that an ended one began.</summary>
    internal static void Reset() => count = new();

    static void Then(Task work, Action<Task> end) =>
        work.ContinueWith(end, CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
}
