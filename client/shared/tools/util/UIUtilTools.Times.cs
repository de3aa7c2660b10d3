namespace Ordovan.GameLogic.Tools;

// Functions that format durations and convert dates to the server's format: the number of days since 30 December 1899.
public sealed partial class UIUtilTools
{
    /// <summary>
    /// The number of days in a common year before each month. The last number is the length of the year.
    /// </summary>
    static readonly int[] MONTH_DAYS = [0, 31, 59, 90, 120, 151, 181, 212, 243, 273, 304, 334, 365];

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

    /// <summary>Converts a date and time to the server's format. Returns 0 if they don't exist.</summary>
    public double date_from_tm(uint year, uint month, uint day, uint hour, uint minute, uint second)
    {
        if (month is < 1 or > 12 || year > 9999 || day < 1 || hour > 23 || minute > 59 || second > 59)
            return 0;
        var isLeapYear = year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
        if (day > MONTH_DAYS[month] - MONTH_DAYS[month - 1] + (isLeapYear && month == 2 ? 1 : 0))
            return 0;
        const int dayOfYearZero = 693959;
        var days =
            year * 365L
            + year / 4
            - year / 100
            + year / 400
            + MONTH_DAYS[month - 1]
            + day
            - dayOfYearZero
            - (isLeapYear && month <= 2 ? 1 : 0);
        var part = (hour * 3600 + minute * 60 + second) / (double)ServerDays.Seconds;
        return days >= 0 ? days + part : days - part;
    }

    /// <summary>Returns the current date in the server's format, without the time.</summary>
    public double GetCurrentEncodeDate2() => ToServerDate(UtilTools.ServerDate(GameTime.GetServerTimestamp).Date);

    double ToServerDate(DateTime t) =>
        date_from_tm((uint)t.Year, (uint)t.Month, (uint)t.Day, (uint)t.Hour, (uint)t.Minute, (uint)t.Second);

    static (int Days, int Hours, int Minutes, int Seconds) SplitDuration(long seconds)
    {
        var s = (int)Math.Clamp(seconds, int.MinValue, int.MaxValue);
        return (s / ServerDays.Seconds, s / 3600 % 24, s / 60 % 60, s % 60);
    }
}
