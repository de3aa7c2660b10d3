namespace Ordovan.GameLogic.Service;

public sealed class AllianceService : ShellService
{
    /// <summary>The name of the alliance's button: it changes once the player is in one.</summary>
    public string GuildTitleName => API.Text.GetUIString("UI_Main_Func_Alliance");

    /// <summary>The colours of the alliances, by the provinces that they hold.</summary>
    public Dictionary<ushort, Color> AllianceCityColors { get; } = [];

    /// <summary>Asks for the colour that the alliance chose for its land.</summary>
    public void OnSendGetChosedClr() { }
    public void LaunchPanelService(bool bInInerCity) => API.UIService.Open<AlliancePanelService>();
}
