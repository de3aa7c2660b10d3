namespace Ordovan.GameLogic.UI;

/// <summary>
/// The conditions for commands that need a higher player level: those for all armies in a fort together, and standing
/// orders.
/// </summary>
static class AdvancedOrders
{
    /// <summary>
    /// The level from which the client shows these commands. The server doesn't check it, and the windows of treasures
    /// offer standing orders to beginners, too.
    /// </summary>
    static int RequiredLevel => API.Text.GetGameConfigInt("MarchTogetherLevel");

    /// <summary>
    /// Whether the player can give commands to all armies in a fort of their alliance together, such as to attack.
    /// </summary>
    public static bool CanSendTogether =>
        API.Role.Level >= RequiredLevel && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD);

    /// <summary>
    /// Whether the player's level is high enough for standing orders to guard and sweep places. These also need a
    /// privilege.
    /// </summary>
    public static bool CanGiveStandingOrders => API.Role.Level >= RequiredLevel;

    /// <summary>
    /// Lets the player give a standing order, which needs a privilege. Players without it are told where to get it.
    /// </summary>
    public static void StartStandingOrder(Action march)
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
