namespace Ordovan.GameLogic.UI;

/// <summary>Armies that march together, or watch and sweep by themselves, are for lords who know their trade.</summary>
static class GreatOrders
{
    const int Level = 20, WelfareTab = 10;

    /// <summary>Worlds in which lords rise slowly ask for less.</summary>
    static int LeastLevel => Tolerant.Int(API.Text.GetGameConfigString("MarchTogetherLevel")) is > 0 and var own ? own : Level;

    public static bool Together => API.Role.Level >= LeastLevel && API.Role.HasGuildRight(RolePropertyManager.EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD);
    public static bool Alone => API.Role.Level >= LeastLevel;

    /// <summary>To go on by itself an army needs a privilege. Whoever lacks it reads so, and where it is to be had.</summary>
    public static void GoAlone(Action march)
    {
        if (API.Role.AutoAssistEndDate > GameTime.GetServerTimestamp)
        {
            march();
            return;
        }
        API.CommonUI.ShowSystemText(API.Text.GetSysString("ui_form_auto_defend_4"));
        // Where standing orders are not sold by themselves, a pass brings them.
        if (Helper.shopHelper.GetPaymentConfigData(PayCards.Orders) is null) API.UIService.Open<ShopPanelService>();
        else API.UIService.Open<WelfarePanelService>(VarStores.Of(WelfareTab));
    }
}
