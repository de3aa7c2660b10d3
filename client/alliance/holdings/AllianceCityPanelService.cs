namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the alliance's holdings. Its list belongs to <see cref="AlliancePanelService"/>, which opens it.
/// </summary>
public sealed class AllianceCityPanelService : AllianceWindowService<AllianceCityPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        // A building may have been built, upgraded or pulled down.
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_FORT, static () =>
            API.UIService.Running<AlliancePanelService>()?.QueryCityInfo()
        );
        // Other members may have built something since the alliance window was opened.
        Request(static () => API.UIService.Running<AlliancePanelService>()?.QueryCityInfo());
    }

    protected override void OnPanel(AllianceCityPanel panel)
    {
        panel.On<int, int>(AllianceCityPanel.ON_CLICK_MAINPOS, static (x, y) => API.GoToTools.GoToTile(x, y));
        panel.On<int, int>(AllianceCityPanel.ON_CLICK_DELETE, static (x, y) =>
            RedeployPanelService.AskToPullDownFort(new(x, y))
        );
    }

    protected override void OnShown(AllianceCityPanel panel)
    {
        panel.Show(API.UIService.Running<AlliancePanelService>()?.CityList ?? []);
        panel.ScrollToSelected();
    }

    /// <summary>Shows the list again after it has changed.</summary>
    public void ShowCities(List<AllianceCityInfo> holdings) => Shown?.Show(holdings);
}
