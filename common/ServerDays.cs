namespace Common;

/// <summary>Days as the realm counts them: each begins 20 minutes past two.</summary>
public static class ServerDays
{
    const int Begins = 8400, Seconds = 86400;

    /// <param name="moment">In seconds since 1970, UTC.</param>
    /// <param name="zone">How far the server's clock on the wall is ahead of that.</param>
    public static long Of(long moment, long zone) => (moment + zone - Begins) / Seconds;
}
