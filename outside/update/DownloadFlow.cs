namespace Outside.Update;

/// <summary>Limits and pauses the download. Other threads can change this while it is running.</summary>
static class DownloadFlow
{
    public const int MaxPartLength = 65536;
    const int PartsASecond = 10;

    static readonly ManualResetEventSlim open = new(true);
    static volatile uint limit;

    /// <summary>Bytes a second, or 0 for no limit.</summary>
    public static uint Limit
    {
        set => limit = value;
    }

    public static void Pause() => open.Reset();

    public static void Resume() => open.Set();

    /// <summary>How much to read at once. A slow download reads small parts, so that it still moves evenly.</summary>
    public static int PartLength =>
        limit == 0 ? MaxPartLength : (int)Math.Clamp(limit / PartsASecond, 1, MaxPartLength);

    /// <summary>
    /// Waits while the download is paused, and until the last part has taken the time that the limit asks for.
    /// </summary>
    public static void Wait(int read, TimeSpan took, CancellationToken stop)
    {
        if (limit > 0 && TimeSpan.FromSeconds((double)read / limit) - took is { Ticks: > 0 } rest)
            stop.WaitHandle.WaitOne(rest);
        open.Wait(stop);
    }
}
