namespace Ordovan.GameLogic.Service;

/// <summary>Asks before scouts go out. They cost orders and copper, but for one that still waits for the player.</summary>
public sealed class BigTreasureSearchPanelSvr : WindowService<BigTreasureSearchPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.ShowPrice());
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowPrice());
    }

    protected override void OnPanel(BigTreasureSearchPanel panel) => panel.AddEventListener(BigTreasureSearchPanel.Search, _ =>
    {
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH);
        API.UIService.Close(this);
    });
}
