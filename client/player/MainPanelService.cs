namespace Ordovan.GameLogic.Service;

public sealed class MainPanelService : ShellService
{
    /// <summary>The phone number that the account is bound to.</summary>
    public string Mobile { get; set; } = "";

    public void UpdateDiscordFaceBookBtn() { }
    public void UpdateArmyDeviation() { }
    /// <summary>The button that leads to another main city.</summary>
    public void ShowChangeCity(bool show) { }
}
