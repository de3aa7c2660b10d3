namespace Common;

/// <summary>Durations in seconds that belong to truces, during which a city can't be attacked.</summary>
public static class Truces
{
    /// <summary>How long a truce lasts, in seconds.</summary>
    public const long Length = 8 * 3600;

    /// <summary>The shortest time between the beginnings of two truces of the same city.</summary>
    public const long Pause = ServerDays.Seconds;
}
