namespace Ordovan.GameLogic.Service;

/// <summary>Gives alliance orders to the alliance, which marches and builds with them.</summary>
public sealed class AllianceDonateBoxPanelService : AllianceWindowService<AllianceDonateBoxPanel>
{
    protected override void OnStart(VarStore? varStore) => Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowOwned());

    protected override void OnPanel(AllianceDonateBoxPanel panel) => panel.On(AllianceDonateBoxPanel.Give, data =>
    {
        API.DataService.Running<MaterialInfoService>()?.SendUseItem(AllianceDonateBoxPanel.Order, data.GetInt(0), "");
        API.UIService.Close(this);
    });
}
