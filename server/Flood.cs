namespace Server;

/// <summary>
/// A limit for log lines, which allows only a certain number of them per minute. It can be used from any thread.
/// </summary>
sealed class Flood(int most)
{
    const int Minute = 60_000;
    readonly Queue<long> passed = [];

    public bool TryCount()
    {
        lock (passed)
        {
            while (passed.TryPeek(out var first) && Environment.TickCount64 - first > Minute)
                passed.Dequeue();
            if (passed.Count == most)
                return false;
            passed.Enqueue(Environment.TickCount64);
            return true;
        }
    }
}
