namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that asks the player to confirm that members of their alliance may take over one of its cities, or no
/// longer may. Its arguments are the choice, the city's tile, the price in alliance orders and the number of orders
/// that the alliance has.
/// </summary>
public sealed class CityDeclarePanelSvr : AllianceWindowService<CityDeclarePanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP;

    protected override void OnStart(VarStore? varStore)
    {
        FollowBuilding(varStore?.GetInt(1) ?? 0, varStore?.GetInt(2) ?? 0);
        FollowOrders(orders => Shown?.ShowOrders(orders));
    }

    protected override void OnPanel(CityDeclarePanel panel) => panel.On(CityDeclarePanel.Agreed, about =>
        {
            Helper.Net.Send(
                about.GetInt(0) == (int)CityDeclareEnum.OK
                    ? MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE
                    : MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL,
                about.GetInt(1),
                about.GetInt(2)
            );
            API.UIService.Close(this);
        });
}

/// <summary>
/// The window that asks the player to confirm a catapult's shot at a city. Its arguments are the city's tile, the
/// number of orders that the alliance has, the seconds until the catapult is loaded, the damage and the catapult's
/// level.
/// </summary>
public sealed class ThrowToneTipsPanelSvr : AllianceWindowService<ThrowToneTipsPanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    protected override void OnStart(VarStore? varStore)
    {
        FollowBuilding(varStore?.GetInt(0) ?? 0, varStore?.GetInt(1) ?? 0);
        FollowOrders(orders => Shown?.ShowOrders(orders));
    }

    protected override void OnPanel(ThrowToneTipsPanel panel) => panel.On(ThrowToneTipsPanel.Agreed, place =>
        {
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT, place.GetInt(0), place.GetInt(1));
            API.UIService.Close(this);
        });
}
