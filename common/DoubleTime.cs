namespace Common;

/// <summary>On Sundays, between two times of the day, treasures hold twice as much, and so do the first ones that a player takes on any day.</summary>
public static class DoubleTime
{
    public const string Setting = "DoubleActivityTime";
    public const int FirstOfDay = 20;

    /// <summary>Both times as they are written, such as "10:00:00"; null when there are not two.</summary>
    public static (string From, string To)? Read(string? setting) =>
        setting?.Split(';') is [var from, var to] && DayTime.Seconds(from) is not null && DayTime.Seconds(to) is not null ? (from, to) : null;

    /// <param name="now">On the players' clocks.</param>
    public static bool Runs(string? setting, DateTime now) =>
        now.DayOfWeek == DayOfWeek.Sunday && Read(setting) is var (from, to) && now.TimeOfDay.TotalSeconds > DayTime.Seconds(from)
            && now.TimeOfDay.TotalSeconds < DayTime.Seconds(to);
}
