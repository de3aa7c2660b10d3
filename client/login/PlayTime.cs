namespace Ordovan.Core.Helpers;

/// <summary>
/// The limit on the playing time of minors, in stores that require one: a certain time each day, and none at night.
/// </summary>
public static class PlayTime
{
    const int MaxMinutesOnWeekdays = 90;
    const int MaxMinutesOnWeekends = 180;
    const int FirstHourOfNight = 23;
    const int FirstHourOfDay = 8;

    /// <summary>Sends minors back to the login if they have played long enough today, or if it is night.</summary>
    /// <param name="report">Three values of the store, separated by commas. The second is 0 for minors, the third is
    /// the number of minutes played today.</param>
    public static void Check(string report)
    {
        if (report.Split(',') is not [_, var isAdult, var minutesPlayed] || Tolerant.Int(isAdult) != 0)
            return;
        if (!MayPlay(GameTime.GetLocalDataTime, Tolerant.Int(minutesPlayed)))
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("LoginPanelErrorCode2"), // "This account cannot log in at this hour."
                MessageBoxType.OK,
                static _ => LoginSceneService.Return(),
                cancelCall: static _ => LoginSceneService.Return(),
                mustBeRead: true
            );
    }

    /// <summary>Returns whether a minor may play now.</summary>
    /// <param name="minutesPlayed">How long they have already played today.</param>
    public static bool MayPlay(DateTime now, int minutesPlayed)
    {
        var isWeekend = now.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday;
        var maxMinutes = isWeekend ? MaxMinutesOnWeekends : MaxMinutesOnWeekdays;
        return minutesPlayed <= maxMinutes && now.Hour is >= FirstHourOfDay and < FirstHourOfNight;
    }
}
