namespace Common;

/// <summary>Daily gifts of the partner's game hall. Its day begins at midnight, eight hours before that of UTC.</summary>
public static class HallDays
{
    const long Ahead = 8 * 3600, Seconds = 86400;

    /// <param name="taken">When the last one was; 0 for never.</param>
    public static bool IsNew(long taken, long now) => Of(taken) < Of(now);

    public static long SecondsLeft(long now) => Seconds - (now + Ahead) % Seconds;

    static long Of(long moment) => (moment + Ahead) / Seconds;
}
