namespace Common;

/// <summary>Days as the realm counts them: each begins 20 minutes past two.</summary>
public static class ServerDays
{
    public const int Seconds = 86400;
    /// <summary>In seconds after midnight.</summary>
    public const int Begins = 8400;

    /// <param name="moment">In seconds since 1970, UTC.</param>
    /// <param name="zone">How far the server's clock on the wall is ahead of that.</param>
    public static long Of(long moment, long zone) => (moment + zone - Begins) / Seconds;

    /// <summary>When a day began, or will begin.</summary>
    public static long Began(long day, long zone) => day * Seconds + Begins - zone;
}
