using System.Globalization;

namespace Common;

/// <summary>A parser for times of the day as settings write them, such as "08:30:00".</summary>
public static class DayTime
{
    /// <summary>Returns the seconds since midnight, or null if the text is no time.</summary>
    public static int? Seconds(string time) =>
        TimeOnly.TryParseExact(time, "HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out var timeOfDay)
            ? (int)timeOfDay.ToTimeSpan().TotalSeconds
            : null;
}
