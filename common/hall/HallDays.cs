namespace Common;

/// <summary>
/// The days of the partner's game hall, for its daily gifts. They begin at midnight eight hours ahead of UTC.
/// </summary>
public static class HallDays
{
    const long SecondsAheadOfUtc = 8 * 3600;

    /// <summary>Returns whether a new day has begun since the player took the last daily gift.</summary>
    /// <param name="lastGift">The time of the last gift, in seconds since 1970; 0 for none.</param>
    public static bool IsNew(long lastGift, long now) => Of(lastGift) < Of(now);

    public static long SecondsLeft(long now) => ServerDays.Seconds - (now + SecondsAheadOfUtc) % ServerDays.Seconds;

    static long Of(long moment) => (moment + SecondsAheadOfUtc) / ServerDays.Seconds;
}
