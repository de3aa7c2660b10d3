namespace Ordovan.GameLogic.Service;

/// <summary>What the alliance holds on the map. The list belongs to the alliance's hall, from which this opens.</summary>
public sealed class AllianceCityPanelService : AllianceWindowService<AllianceCityPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        // What is built, raised or torn down while the player looks at the list.
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_FORT, static _ => API.UIService.Running<AlliancePanelService>()?.QueryCityInfo());
        // Others have built since the hall opened.
        Request(static () => API.UIService.Running<AlliancePanelService>()?.QueryCityInfo());
    }

    protected override void OnPanel(AllianceCityPanel panel)
    {
        panel.On(AllianceCityPanel.ON_CLICK_MAINPOS, static place => API.GoToTools.GoToTile(place.GetInt(0), place.GetInt(1)));
        panel.On(AllianceCityPanel.ON_CLICK_DELETE, static place =>
        {
            Helper.Net.Send(FortOrders.CS_SUB_MSG_DISTORY_FORT, place.GetInt(0), place.GetInt(1));
            // Whether it is gone the server says.
            API.UIService.Running<AlliancePanelService>()?.QueryCityInfo();
        });
    }

    /// <summary>The list has changed.</summary>
    public void ShowCities() => Shown?.ShowCities();
}
