namespace Common;

/// <summary>The times of day at which markets get new goods for free, in seconds since midnight.</summary>
public static class MarketTimes
{
    /// <summary>The setting with these times, such as "28800,43200".</summary>
    public const string Setting = "MarketOpenList";

    public static List<int> Read(string setting) =>
        [.. setting.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Numbers.Read).Order()];

    /// <summary>Returns the seconds until the next new goods, or a whole day if there are none.</summary>
    /// <param name="times">The times of day in ascending order.</param>
    /// <param name="timeOfDay">Seconds since midnight in the server's time zone.</param>
    public static int SecondsToNext(IReadOnlyList<int> times, int timeOfDay) =>
        times.Count == 0 ? ServerDays.Seconds : AroundToday(times).First(time => time > timeOfDay) - timeOfDay;

    /// <summary>Returns the seconds since the last new goods.</summary>
    /// <inheritdoc cref="SecondsToNext"/>
    public static int SecondsSinceLast(IReadOnlyList<int> times, int timeOfDay) =>
        timeOfDay - AroundToday(times).Last(time => time <= timeOfDay);

    /// <summary>Returns the times of yesterday, today and tomorrow, counted from today's midnight.</summary>
    static IEnumerable<int> AroundToday(IReadOnlyList<int> times) =>
        new int[] { -1, 0, 1 }.SelectMany(day => times.Select(time => day * ServerDays.Seconds + time));
}
