namespace Ordovan.GameLogic.UI;

/// <summary>
/// The conditions for commands to all armies in a fort together, and for standing orders. Most of them need a certain
/// player level.
/// </summary>
static class AdvancedOrders
{
    /// <summary>
    /// Whether the player has the level from which the client offers these commands. The server accepts them at any
    /// level. Standing orders to attack or for treasures are also offered at any level.
    /// </summary>
    public static bool AreUnlocked => API.Role.Level >= API.Text.GetGameConfigInt("MarchTogetherLevel");

    /// <summary>
    /// Whether the player can give commands to all armies in a fort of their alliance together, such as to attack.
    /// </summary>
    public static bool CanSendTogether =>
        AreUnlocked && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD);

    /// <summary>
    /// Lets the player choose an army for a standing order, which needs a privilege. Players without it are told where
    /// to get it.
    /// </summary>
    public static void StartStandingOrder(Action chooseArmy)
    {
        if (API.Role.AutoAssistEndDate > GameTime.GetServerTimestamp)
        {
            chooseArmy();
            return;
        }
        API.CommonUI.ShowSystemText(API.Text.GetSysString(StandingOrderKind.NoPrivilege));
        // If the privilege isn't sold separately, open the shop, because the cards sold there include it.
        if (Helper.shopHelper.FindProduct(PayCards.Orders) is null)
            API.UIService.Open<ShopPanelService>();
        else
            API.UIService.Open<WelfarePanelService>(new WelfarePanelService.Arguments(WelfarePage.StandingOrders));
    }
}
