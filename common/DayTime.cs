using System.Globalization;

namespace Common;

/// <summary>Times of the day, as settings write them: "08:30:00".</summary>
public static class DayTime
{
    /// <summary>Since midnight; null when it is no time.</summary>
    public static int? Seconds(string time) =>
        TimeOnly.TryParseExact(time, "HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out var found)
            ? (int)found.ToTimeSpan().TotalSeconds : null;
}
