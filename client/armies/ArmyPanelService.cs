namespace Ordovan.GameLogic.Service;

public sealed class ArmyPanelService : ShellService
{
    /// <summary>Writes the player's power anew.</summary>
    public void UpdateForce() { }
    public void RefreshForce() { }
}
