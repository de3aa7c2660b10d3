namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that asks the player to confirm a search for a great treasure, which costs alliance orders and copper.
/// </summary>
public sealed class BigTreasureSearchPanelSvr : WindowService<BigTreasureSearchPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.ShowPrice());
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowPrice());
    }

    protected override void OnPanel(BigTreasureSearchPanel panel) => panel.On(BigTreasureSearchPanel.Search, () =>
        {
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH);
            API.UIService.Close(this);
        });
}
