namespace Ordovan.Core.Helpers;

/// <summary>
/// The limit on the playing time of minors, in stores that require one: a certain time each day, and none at night.
/// </summary>
public static class PlayTime
{
    const int OnWeekdays = 90;
    const int OnFreeDays = 180;
    const int NightBegins = 23;
    const int NightEnds = 8;

    /// <summary>Sends minors back to the login if they have played long enough today, or if it is night.</summary>
    /// <param name="data">Fields separated by commas. The second is 0 for minors, the third is the number of minutes
    /// played today.</param>
    public static void Check(string data)
    {
        if (data.Split(',') is not [_, var grownUp, var played] || Tolerant.Int(grownUp) != 0)
            return;
        if (!MayPlay(GameTime.GetLocalDataTime, Tolerant.Int(played)))
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("LoginPanelErrorCode2"), // "This account cannot log in at this hour."
                MessageBoxType.OK,
                static _ => LoginSceneService.Return(),
                cancelCall: static _ => LoginSceneService.Return()
            );
    }

    public static bool MayPlay(DateTime now, int minutes)
    {
        var free = now.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday;
        return minutes <= (free ? OnFreeDays : OnWeekdays) && now.Hour is >= NightEnds and < NightBegins;
    }
}
