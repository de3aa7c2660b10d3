namespace Server;

/// <summary>
/// A limit for the number of log lines per minute, so that nobody can fill the disk with them. It can be used from any
/// thread.
/// </summary>
sealed class LineLimit(int maxPerMinute)
{
    const int MillisecondsOfMinute = 60_000;

    /// <summary>The times at which the lines of the last minute were written.</summary>
    readonly Queue<long> times = [];

    /// <summary>Returns whether another line can be logged now. If so, counts it.</summary>
    public bool TryCount()
    {
        lock (times)
        {
            while (times.TryPeek(out var oldest) && Environment.TickCount64 - oldest > MillisecondsOfMinute)
                times.Dequeue();
            if (times.Count == maxPerMinute)
                return false;
            times.Enqueue(Environment.TickCount64);
            return true;
        }
    }
}
