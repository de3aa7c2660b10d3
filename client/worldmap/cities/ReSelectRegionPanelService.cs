namespace Ordovan.GameLogic.Service;

/// <summary>The service of the window that moves the player's main city to another region.</summary>
public sealed class ReSelectRegionPanelService : WindowService<ReSelectRegionPanel>
{
    protected override ReSelectRegionPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHighest<ReSelectRegionPanel>(varStore);

    protected override void OnPanel(ReSelectRegionPanel panel) =>
        panel.On<int>(ReSelectRegionPanel.OnSelectReadly, region =>
        {
            API.DataService.Running<CityConvertService>()?.MoveToOtherRegion(region);
            API.UIService.Close(this);
        });
}
