namespace Common;

/// <summary>
/// The hours in which alliances can declare war on each other, in the server's local time, and how often they can.
/// </summary>
public static class WarHours
{
    /// <summary>The setting with the hours in which wars can be declared.</summary>
    public const string HoursSetting = "DeclaWarHour";

    /// <summary>The setting with the days on which wars can be declared.</summary>
    public const string DaysSetting = "DeclaWarWeek";

    /// <summary>The largest number of wars that an alliance can declare on the same enemy in a day.</summary>
    public const int MaxWarsPerDay = 2;

    /// <summary>Returns whether alliances can declare war now.</summary>
    /// <param name="hours">The first hour and the hour from which on it is too late, such as "8,23".</param>
    /// <param name="days">Days of the week, from 0 (Sunday).</param>
    public static bool IsOpen(string hours, string days, DateTime now) =>
        hours.Split(',') is [var from, var to, ..]
        && now.Hour >= Numbers.Read(from)
        && now.Hour < Numbers.Read(to)
        && days.Split(',').Any(day => Numbers.Read(day) == (int)now.DayOfWeek);
}
