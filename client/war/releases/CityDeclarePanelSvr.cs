namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which an officer confirms the release of a member's city, or revokes it. Its argument is the <see
/// cref="ReleaseChoice"/>.
/// </summary>
public sealed class CityDeclarePanelSvr : AllianceWindowService<CityDeclarePanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<ReleaseChoice>() is { } choice)
            FollowBuilding(choice.X, choice.Y);
        FollowAllianceOrders(orders => Shown?.ShowAllianceOrders(orders));
    }

    protected override void OnPanel(CityDeclarePanel panel) =>
        panel.On<ReleaseChoice>(CityDeclarePanel.Agreed, choice =>
        {
            Helper.Net.Send(
                choice.Choice == ReleaseOption.Release
                    ? MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE
                    : MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL,
                new MapPoint { X = choice.X, Y = choice.Y }
            );
            API.UIService.Close(this);
        });
}
