namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that asks an officer to confirm that other members may take over a member's city, or to withdraw that
/// permission. Its argument is the <see cref="ReleaseChoice"/>.
/// </summary>
public sealed class CityDeclarePanelSvr : AllianceWindowService<CityDeclarePanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<ReleaseChoice>() is { } decision)
            FollowBuilding(decision.X, decision.Y);
        FollowAllianceOrders(orders => Shown?.ShowAllianceOrders(orders));
    }

    protected override void OnPanel(CityDeclarePanel panel) =>
        panel.On<ReleaseChoice>(CityDeclarePanel.Agreed, decision =>
        {
            Helper.Net.Send(
                decision.Choice == CityDeclareEnum.OK
                    ? MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE
                    : MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL,
                new MapPoint { X = decision.X, Y = decision.Y }
            );
            API.UIService.Close(this);
        });
}
