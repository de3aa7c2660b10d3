namespace Common;

/// <summary>The hours in which alliances can declare war on each other, in the server's local time.</summary>
/// <param name="First">The first hour of the day.</param>
/// <param name="End">The hour from which on it is too late.</param>
public sealed record WarHours(int First, int End, IReadOnlyCollection<DayOfWeek> Days)
{
    /// <summary>The setting with the first hour and the end, such as "8,23".</summary>
    public const string HoursSetting = "DeclaWarHour";

    /// <summary>The setting with the days of the week, from 0 (Sunday).</summary>
    public const string DaysSetting = "DeclaWarWeek";

    /// <summary>
    /// The text key of the message that says when war can be declared. Values: the first hour and the end.
    /// </summary>
    public const string HoursText = "UIWar_Hours";

    /// <summary>Reads the hours from the texts of both settings.</summary>
    public static WarHours Read(string hours, string days) =>
        hours.Split(',') is [var first, var end, ..]
            ? new(
                Numbers.Read(first),
                Numbers.Read(end),
                [.. days.Split(',').Select(static day => (DayOfWeek)Numbers.Read(day))]
            )
            : new(0, 0, []);

    public bool Include(DateTime time) => time.Hour >= First && time.Hour < End && Days.Contains(time.DayOfWeek);
}
