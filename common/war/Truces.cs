namespace Common;

/// <summary>The times of truces that players ask for. Meanwhile, nobody can attack the city.</summary>
public static class Truces
{
    /// <summary>The text key of the message that the city can't have another truce yet.</summary>
    public const string TooSoon = "CityAvoidCoolTime";

    /// <summary>How long a truce lasts, in seconds.</summary>
    public const long Length = 8 * 3600;

    /// <summary>The shortest time between the beginnings of two truces of the same city, in seconds.</summary>
    public const long Pause = ServerDays.Seconds;
}
