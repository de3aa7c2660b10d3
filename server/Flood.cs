namespace Server;

/// <summary>Of all that comes at once, only the beginning passes in each minute. From any thread.</summary>
sealed class Flood(int most)
{
    const int Minute = 60_000;
    readonly Queue<long> passed = [];

    public bool Begins()
    {
        lock (passed)
        {
            while (passed.TryPeek(out var first) && Environment.TickCount64 - first > Minute) passed.Dequeue();
            if (passed.Count == most) return false;
            passed.Enqueue(Environment.TickCount64);
            return true;
        }
    }
}
