namespace Ordovan.GameLogic.Service;

/// <summary>
/// Asks before a city of the alliance is given free to its members, or kept after all. Needs which of both, the tile, the orders that it costs
/// and those that there are.
/// </summary>
public sealed class CityDeclarePanelSvr : AllianceWindowService<CityDeclarePanel>
{
    protected override RolePropertyManager.EAllianceRight? Right => RolePropertyManager.EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP;

    protected override void OnStart(VarStore? varStore)
    {
        About(varStore?.GetInt(1) ?? 0, varStore?.GetInt(2) ?? 0);
        FollowOrders(orders => Shown?.ShowOrders(orders));
    }

    protected override void OnPanel(CityDeclarePanel panel) => panel.On(CityDeclarePanel.Agreed, about =>
    {
        Helper.Net.Send(about.GetInt(0) == (int)CityDeclareEnum.OK ? MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE
            : MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL,
            about.GetInt(1), about.GetInt(2));
        API.UIService.Close(this);
    });
}

public enum CityDeclareEnum { Cancel = -1, Unable = 0, OK = 1 }

/// <summary>
/// Asks before a catapult throws at a city. Needs the tile, the orders that there are, the seconds until it is loaded, what it breaks, and its
/// level.
/// </summary>
public sealed class ThrowToneTipsPanelSvr : AllianceWindowService<ThrowToneTipsPanel>
{
    protected override RolePropertyManager.EAllianceRight? Right => RolePropertyManager.EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    protected override void OnStart(VarStore? varStore)
    {
        About(varStore?.GetInt(0) ?? 0, varStore?.GetInt(1) ?? 0);
        FollowOrders(orders => Shown?.ShowOrders(orders));
    }

    protected override void OnPanel(ThrowToneTipsPanel panel) => panel.On(ThrowToneTipsPanel.Agreed, place =>
    {
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT, place.GetInt(0), place.GetInt(1));
        API.UIService.Close(this);
    });
}
