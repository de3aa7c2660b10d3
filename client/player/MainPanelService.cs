namespace Ordovan.GameLogic.Service;

public sealed class MainPanelService : ShellService
{
    /// <summary>The phone number that the account is bound to.</summary>
    public string Mobile { get; set; } = "";
}
