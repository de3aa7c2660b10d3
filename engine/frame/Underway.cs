namespace Engine;

/// <summary>
/// Work beside the frames whose outcome the game waits for: answers of servers, ways that are looked for. Whoever steps a
/// game by hand waits for it between two frames, so that a busy machine needs no more frames than a calm one.
/// </summary>
public static class Underway
{
    static int answers, shown;

    public static bool Any => Volatile.Read(ref answers) > 0;

    /// <summary>Something takes its time while the player watches, such as a download.</summary>
    public static bool AnyShown => Volatile.Read(ref shown) > 0;

    public static T Add<T>(T work) where T : Task
    {
        Interlocked.Increment(ref answers);
        Then(work, static _ => Interlocked.Decrement(ref answers));
        return work;
    }

    public static T AddShown<T>(T work) where T : Task
    {
        Interlocked.Increment(ref shown);
        Then(work, static _ => Interlocked.Decrement(ref shown));
        return work;
    }

    static void Then(Task work, Action<Task> end) =>
        work.ContinueWith(end, CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
}
