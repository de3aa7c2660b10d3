namespace Outside.Update;

/// <summary>The speed limit and the pause of the download. Other threads can change both while it is running.</summary>
static class DownloadFlow
{
    public const int MaxPartLength = 65536;
    const int PartsASecond = 10;

    static readonly ManualResetEventSlim open = new(initialState: true);
    static volatile uint limit;

    /// <summary>The speed limit in bytes a second, or 0 for none.</summary>
    public static uint Limit
    {
        set => limit = value;
    }

    public static void Pause() => open.Reset();

    public static void Resume() => open.Set();

    /// <summary>
    /// The number of bytes to read in one call. A slow download reads small parts, so that it still moves evenly.
    /// </summary>
    public static int PartLength =>
        limit == 0 ? MaxPartLength : (int)Math.Clamp(limit / PartsASecond, 1, MaxPartLength);

    /// <summary>
    /// Waits while the download is paused, and until the last part has taken the time that the limit asks for.
    /// </summary>
    public static void Wait(int read, TimeSpan took, CancellationToken stop)
    {
        if (limit > 0 && TimeSpan.FromSeconds((double)read / limit) - took is { Ticks: > 0 } pause)
            stop.WaitHandle.WaitOne(pause);
        open.Wait(stop);
    }
}
