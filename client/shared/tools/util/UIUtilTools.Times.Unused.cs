namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet.
public sealed partial class UIUtilTools
{
    /// <summary>Formats a text such as 12:30:00. Its parts are used as they are.</summary>
    public string GetTimeContent3(string? time) =>
        time?.Split(':') switch
        {
            [var m, var s] => API.Text.GetUIString("TimeType2", m, s), // "{0} min {1} s"
            [var h, var m, var s] => API.Text.GetUIString("TimeType10", h, m, s), // "{0} h {1} min {2} s"
            [var d, var h, var m, var s] => API.Text.GetUIString("TimeType0", d, h, m, s), // "{0} d {1} h {2} min…"
            _ => time ?? "",
        };

    /// <summary>Returns the current date and time in the server's format: in days since 30 December 1899.</summary>
    public double GetCurrentEncodeDate1() => UtilTools.ServerDate(GameTime.GetServerTimestamp).ToOADate();

    /// <summary>
    /// The number of days in a common year before each month. The last number is the length of the year.
    /// </summary>
    static readonly int[] MONTH_DAYS = [0, 31, 59, 90, 120, 151, 181, 212, 243, 273, 304, 334, 365];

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

    /// <summary>Formats a duration with seconds.</summary>
    public string GetTimeContent1(long seconds) =>
        SplitDuration(seconds) switch
        {
            (>= 1 and var d, var h, var m, var s) => API.Text.GetUIString("TimeType0_ResourceBlock", d, h, m, s),
            (_, >= 1 and var h, var m, var s) => API.Text.GetUIString("TimeType1_ResourceBlock", h, m, s),
            (_, 0, >= 1 and var m, var s) => API.Text.GetUIString("TimeType2_ResourceBlock", m, s),
            (_, 0, 0, var s) => API.Text.GetUIString("TimeType3_ResourceBlock", s),
            _ => "",
        };

    /// <summary>Formats a duration like a clock, with two digits each for the hours, minutes and seconds.</summary>
    public string GetTimeContent5(long seconds) =>
        SplitDuration(seconds) switch
        {
            (>= 1 and var d, var h, var m, var s) => API.Text.GetUIString(
                "TimeType0_ResourceBlock",
                d,
                TwoDigits(h),
                TwoDigits(m),
                TwoDigits(s)
            ),
            (_, >= 1 and var h, var m, var s) => API.Text.GetUIString(
                "TimeType1_ResourceBlock",
                TwoDigits(h),
                TwoDigits(m),
                TwoDigits(s)
            ),
            (_, _, var m, var s) => API.Text.GetUIString("TimeType2_ResourceBlock", TwoDigits(m), TwoDigits(s)),
        };

    static string TwoDigits(int number) => MathHelper.GetIntTime(number, "00");
}
