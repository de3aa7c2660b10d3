namespace Ordovan.GameLogic.Tools;

// Functions that format durations, and the current date in the server's format.
public sealed partial class UIUtilTools
{
    /// <summary>Formats a duration without seconds. Less than a minute is shown as one minute.</summary>
    public string GetTimeContent2(long seconds)
    {
        var (days, hours, minutes, _) = SplitDuration(seconds);
        if (days > 0)
            return hours == 0
                ? API.Text.GetUIString("TimeType5", days)
                : API.Text.GetUIString("TimeType4", days, hours);
        if (hours > 0)
            return minutes == 0
                ? API.Text.GetUIString("TimeType8", hours, 0)
                : API.Text.GetUIString("TimeType6", hours, minutes); // "{0} h {1} min"
        var isNegative = hours < 0 || minutes < 0;
        return isNegative ? "" : API.Text.GetUIString("TimeType7", Math.Max(1, minutes)); // "{0} min"
    }

    /// <summary>Formats a duration. The seconds are left out if it is a day or longer.</summary>
    public string GetTimeContent4(long seconds)
    {
        var (days, hours, minutes, remainingSeconds) = SplitDuration(seconds);
        if (days > 0)
            return API.Text.GetUIString("TimeType9", days, hours, minutes); // "{0} d {1} h {2} min"
        if (hours > 0)
            return API.Text.GetUIString("TimeType1", hours, minutes, remainingSeconds); // "{0} h {1} min {2} s"
        return minutes > 0
            ? API.Text.GetUIString("TimeType2", minutes, remainingSeconds) // "{0} min {1} s"
            : API.Text.GetUIString("TimeType3", remainingSeconds);
    }

    /// <summary>Returns the current date in days since 30 December 1899, like the cards' end dates.</summary>
    public double GetCurrentEncodeDate2() => PayCards.DayNumberAt(GameTime.GetServerTimestamp);

    static (int Days, int Hours, int Minutes, int Seconds) SplitDuration(long seconds)
    {
        var duration = TimeSpan.FromSeconds(Math.Clamp(seconds, int.MinValue, int.MaxValue));
        return (duration.Days, duration.Hours, duration.Minutes, duration.Seconds);
    }
}
