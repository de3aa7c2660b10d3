namespace Common;

/// <summary>Durations of truces, in which a player can't be attacked, in seconds.</summary>
public static class Truces
{
    public const long Length = 8 * 3600;

    /// <summary>The shortest time from the beginning of one truce to that of the next.</summary>
    public const long Pause = ServerDays.Seconds;
}
