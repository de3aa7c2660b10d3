namespace Ordovan.GameLogic.Service;

/// <summary>The page of the welfare window that can open by itself when the player enters the game.</summary>
public static class LoginOffer
{
    /// <summary>The saved setting with the day on which the player wants no more offers.</summary>
    const string QuietDay = "RemindTime";

    const int FirstLevel = 16;
    const int LastLevel = 49;

    /// <summary>Opens an offer that the player hasn't bought, unless they want no more offers today.</summary>
    public static void Open()
    {
        var role = API.Role;
        if (
            !Helper.shopHelper.HasStore
            || role.Level is < FirstLevel or > LastLevel
            || IsQuietOn(role.RoleLoginTimeProp)
        )
            return;
        if (role.CanGetFirstGift)
            OpenPage(WelfarePage.FirstPurchase);
        else if (role.CanBuyFund)
            OpenPage(WelfarePage.GrowthFund);
        else if (role.CanBuyPlan)
            OpenPage(WelfarePage.SavingsPlans);

        static void OpenPage(WelfarePage page) =>
            API.UIService.Open<WelfarePanelService>(new WelfarePanelService.Arguments(page));
    }

    /// <summary>
    /// Whether the player doesn't want any more offers today. The day is saved instead of the time, because the
    /// preferences would round the seconds.
    /// </summary>
    public static bool QuietToday
    {
        get => IsQuietOn(GameTime.GetServerTimestamp);
        set => Prefs.Set(QuietDay, value ? DayOf(GameTime.GetServerTimestamp) : 0);
    }

    static bool IsQuietOn(long seconds) => Prefs.Get(QuietDay, 0) == DayOf(seconds);

    static int DayOf(long seconds) => (GameTime.ConvertSecsToServerDataTime(seconds) - DateTime.UnixEpoch).Days;
}
