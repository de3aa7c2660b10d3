namespace Ordovan.GameLogic.Tools;

// Functions that format durations, and the current date in the server's format.
public sealed partial class UIUtilTools
{
    /// <summary>Formats a duration without seconds. Less than a minute is shown as one minute.</summary>
    public string GetTimeContent2(long seconds) =>
        SplitDuration(seconds) switch
        {
            (>= 1 and var d, 0, _, _) => API.Text.GetUIString("TimeType5", d),
            (>= 1 and var d, var h, _, _) => API.Text.GetUIString("TimeType4", d, h),
            (_, >= 1 and var h, 0, _) => API.Text.GetUIString("TimeType8", h, 0),
            (_, >= 1 and var h, var m, _) => API.Text.GetUIString("TimeType6", h, m), // "{0} h {1} min"
            (_, 0, >= 0 and var m, _) => API.Text.GetUIString("TimeType7", Math.Max(1, m)), // "{0} min"
            _ => "",
        };

    /// <summary>Formats a duration. The seconds are left out if it is a day or longer.</summary>
    public string GetTimeContent4(long seconds) =>
        SplitDuration(seconds) switch
        {
            (>= 1 and var d, var h, var m, _) => API.Text.GetUIString("TimeType9", d, h, m), // "{0} d {1} h {2} min"
            (_, >= 1 and var h, var m, var s) => API.Text.GetUIString("TimeType1", h, m, s), // "{0} h {1} min {2} s"
            (_, 0, >= 1 and var m, var s) => API.Text.GetUIString("TimeType2", m, s), // "{0} min {1} s"
            (_, _, _, var s) => API.Text.GetUIString("TimeType3", s),
        };

    /// <summary>Returns the current date as a number, like the end dates of the cards.</summary>
    public double GetCurrentEncodeDate2() => PayCards.DayNumberAt(GameTime.GetServerTimestamp);

    static (int Days, int Hours, int Minutes, int Seconds) SplitDuration(long seconds)
    {
        var s = (int)Math.Clamp(seconds, int.MinValue, int.MaxValue);
        return (s / ServerDays.Seconds, s / 3600 % 24, s / 60 % 60, s % 60);
    }
}
