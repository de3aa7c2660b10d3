namespace Common;

/// <summary>
/// The hours in which treasures hold twice as much: on Sundays between two times of the day. The first small treasures
/// of a day are doubled at any time, see <see cref="SmallTreasures.DoubledPerDay"/>.
/// </summary>
public static class DoubleTime
{
    /// <summary>
    /// The name of the game setting with the two times of the day between which treasures hold twice as much on
    /// Sundays.
    /// </summary>
    public const string Setting = "DoubleActivityTime";

    /// <summary>
    /// Returns the beginning and the end of the hours as they are written, such as "10:00:00", or null if there are not
    /// exactly two times.
    /// </summary>
    public static (string From, string To)? Read(string? setting) =>
        setting?.Split(';') is [var from, var to]
        && DayTime.Seconds(from) is not null
        && DayTime.Seconds(to) is not null
            ? (from, to)
            : null;

    /// <summary>Returns whether treasures hold twice as much at the moment.</summary>
    /// <param name="now">The date and time in the server's time zone.</param>
    public static bool IsNow(string? setting, DateTime now)
    {
        if (now.DayOfWeek != DayOfWeek.Sunday || Read(setting) is not { } hours)
            return false;
        var time = now.TimeOfDay.TotalSeconds;
        return time > DayTime.Seconds(hours.From) && time < DayTime.Seconds(hours.To);
    }
}
