namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The hint that the player sees when they enter the city for the first time on a day. During the tutorial there is
/// none, because the player has enough to read.
/// </summary>
static class CityNotice
{
    /// <summary>Shows the hint of the day, unless the player has already seen it or is in the tutorial.</summary>
    public static void Show()
    {
        var today = GameTime.ConvertSecsToServerDataTime(GameTime.GetServerTimestamp).DayOfYear;
        var lastDayKey = "CityNotice_" + API.Role.UniqueId;
        if (
            Prefs.Get(lastDayKey, 0) == today
            || API.DataService.Running<GuideDataService>()?.HasGuide() != false
            || Tables.Get<EnterCityNoticeSerializer>() is not { Count: > 0 } notices
        )
            return;
        Prefs.Set(lastDayKey, today);
        API.UIService.Running<MainCityPanelService>()
            ?.ShowAdvice(API.Text.GetUIString(notices.GetShowInfo(today % notices.Count)));
    }
}
