namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which players donate alliance orders, a currency that their alliance spends, for example on buildings.
/// Armies bring goods to its forts, see <see cref="AllianceTransportPanelService"/>.
/// </summary>
public sealed class AllianceDonateBoxPanelService : AllianceWindowService<AllianceDonateBoxPanel>
{
    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowOwned());

    protected override void OnPanel(AllianceDonateBoxPanel panel) =>
        panel.On<int>(AllianceDonateBoxPanel.Donate, count =>
        {
            // Alliance orders are items here, and using them donates them.
            API.DataService.Running<MaterialInfoService>()?.SendUseItem(ItemIds.AllianceOrder, count, targetID: "");
            API.UIService.Close(this);
        });
}
