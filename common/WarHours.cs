using System.Globalization;

namespace Common;

/// <summary>When alliances may declare wars on each other, by the server's clock on the wall.</summary>
public static class WarHours
{
    public const string HoursSetting = "DeclaWarHour", DaysSetting = "DeclaWarWeek";

    /// <param name="hours">The first one and the one that is too late, as "8,23".</param>
    /// <param name="days">Of the week, from Sunday, which is 0.</param>
    public static bool Hold(string hours, string days, DateTime now) =>
        hours.Split(',') is [var from, var to, ..] && now.Hour >= Number(from) && now.Hour < Number(to)
            && days.Split(',').Any(day => Number(day) == (int)now.DayOfWeek);

    static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
