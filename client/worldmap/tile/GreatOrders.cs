namespace Ordovan.GameLogic.UI;

/// <summary>
/// The conditions for commands that need a higher player level: those that send armies together, and those with which
/// an army guards or sweeps by itself.
/// </summary>
static class GreatOrders
{
    const int DefaultLevel = 20;

    /// <summary>The level that the player needs. A setting of the game can change it.</summary>
    static int RequiredLevel
    {
        get
        {
            var configured = Tolerant.Int(API.Text.GetGameConfigString("MarchTogetherLevel"));
            return configured > 0 ? configured : DefaultLevel;
        }
    }

    /// <summary>Whether the player can send the armies in a fort of their alliance together.</summary>
    public static bool CanSendTogether =>
        API.Role.Level >= RequiredLevel && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD);

    /// <summary>
    /// Whether the player's level is high enough to let armies guard and sweep places by themselves. This also needs a
    /// privilege.
    /// </summary>
    public static bool CanSendAutomatically => API.Role.Level >= RequiredLevel;

    /// <summary>
    /// Starts a march that an army repeats by itself, which needs a privilege. Players without the privilege are told
    /// where to get it.
    /// </summary>
    public static void StartAutoMarch(Action march)
    {
        if (API.Role.AutoAssistEndDate > GameTime.GetServerTimestamp)
        {
            march();
            return;
        }
        API.CommonUI.ShowSystemText(API.Text.GetSysString("ui_form_auto_defend_4")); // "Armies only march by…"
        // If the privilege isn't sold separately, open the shop, because the cards sold there include it.
        if (Helper.shopHelper.GetPaymentConfigData(PayCards.Orders) is null)
            API.UIService.Open<ShopPanelService>();
        else
            API.UIService.Open<WelfarePanelService>(
                new WelfarePanelService.Arguments(WelfarePanel.SubPanel.AutoAssist)
            );
    }
}
