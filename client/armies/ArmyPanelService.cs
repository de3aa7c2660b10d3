namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until armies can be formed.</summary>
public sealed class ArmyPanelService : ShellService
{
    /// <summary>Writes the player's power anew.</summary>
    public void UpdateForce() { }
    public void RefreshForce() { }
    public void RefreshUI() { }
}
