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

    /// <summary>Returns the current date and time in the server's format.</summary>
    public double GetCurrentEncodeDate1() => ToServerDate(UtilTools.ServerDate(GameTime.GetServerTimestamp));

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
