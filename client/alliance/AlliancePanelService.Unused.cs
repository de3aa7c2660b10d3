namespace Ordovan.GameLogic.Service;

// Members that nothing calls.
public sealed partial class AlliancePanelService
{
    public void OnQueryAllianceInfo() => AllianceService.AskForOverview();

    /// <summary>Asks the server for all offices and who holds them.</summary>
    public void OnQueryAlliancePosition() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_INFO);
}
