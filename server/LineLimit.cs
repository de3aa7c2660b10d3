namespace Server;

/// <summary>
/// A limit for the number of log lines per minute, so that nobody can fill the disk with them. It can be used from any
/// thread.
/// </summary>
sealed class LineLimit(int maxPerMinute)
{
    const int Minute = 60_000;

    /// <summary>When each line of the last minute was written.</summary>
    readonly Queue<long> times = [];

    /// <summary>Counts a line, if another one is allowed now.</summary>
    public bool TryCount()
    {
        lock (times)
        {
            while (times.TryPeek(out var oldest) && Environment.TickCount64 - oldest > Minute)
                times.Dequeue();
            if (times.Count == maxPerMinute)
                return false;
            times.Enqueue(Environment.TickCount64);
            return true;
        }
    }
}
