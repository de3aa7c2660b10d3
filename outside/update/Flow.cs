namespace Outside.Update;

/// <summary>How fast the download may run, and whether it may at all. Set from other threads while it runs.</summary>
static class Flow
{
    public const int LargestPart = 65536;
    const int PartsASecond = 10;

    static readonly ManualResetEventSlim open = new(true);
    static volatile uint limit;

    /// <summary>Bytes a second; 0 is none.</summary>
    public static uint Limit { set => limit = value; }

    public static void Pause() => open.Reset();
    public static void Go() => open.Set();

    /// <summary>How much to read at once, so that a slow download still moves evenly.</summary>
    public static int Part => limit == 0 ? LargestPart : (int)Math.Clamp(limit / PartsASecond, 1, LargestPart);

    /// <summary>Waits while the download is paused, or until the part that was read has taken its time.</summary>
    public static void Wait(int read, TimeSpan took, CancellationToken stop)
    {
        if (limit > 0 && TimeSpan.FromSeconds((double)read / limit) - took is { Ticks: > 0 } rest) stop.WaitHandle.WaitOne(rest);
        open.Wait(stop);
    }
}
