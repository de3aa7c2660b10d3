namespace Ordovan.GameLogic.Service;

/// <summary>The service of the window that moves the player's main city to another region.</summary>
public sealed class ReSelectRegionPanelService : WindowService<ReSelectRegionPanel>
{
    protected override ReSelectRegionPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHighest<ReSelectRegionPanel>(varStore);

    protected override void OnPanel(ReSelectRegionPanel panel) => panel.On(ReSelectRegionPanel.OnSelectReadly, region =>
        {
            if (region.GetCount() > 0)
                API.DataService.Running<CityConvertService>()?.SelectRegion(region.GetInt(0));
            API.UIService.Close(this);
        });
}
