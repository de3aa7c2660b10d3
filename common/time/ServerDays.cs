namespace Common;

/// <summary>The game's days, which begin at 2:20 in the server's local time.</summary>
public static class ServerDays
{
    /// <summary>The number of seconds in a day.</summary>
    public const int Seconds = 86400;

    /// <summary>The beginning of a day, in seconds after midnight.</summary>
    public const int Begins = 8400;

    /// <summary>Returns the number of the game's day at a moment.</summary>
    /// <param name="moment">Seconds since 1970, UTC.</param>
    /// <param name="zone">Seconds by which the server's local time is ahead of UTC.</param>
    public static long Of(long moment, long zone) => (moment + zone - Begins) / Seconds;

    /// <summary>Returns when a day began or will begin, in seconds since 1970.</summary>
    public static long Began(long day, long zone) => day * Seconds + Begins - zone;
}
