namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that asks the player to confirm a catapult's shot at a city. Its argument is the <see
/// cref="CatapultState"/>.
/// </summary>
public sealed class ThrowToneTipsPanelSvr : AllianceWindowService<ThrowToneTipsPanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<CatapultState>() is { } catapult)
            FollowBuilding(catapult.X, catapult.Y);
        FollowAllianceOrders(orders => Shown?.ShowAllianceOrders(orders));
    }

    protected override void OnPanel(ThrowToneTipsPanel panel) =>
        panel.On<CatapultState>(ThrowToneTipsPanel.Agreed, catapult =>
        {
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT, new MapPoint { X = catapult.X, Y = catapult.Y });
            API.UIService.Close(this);
        });
}
