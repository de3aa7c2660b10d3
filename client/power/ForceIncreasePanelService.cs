namespace Ordovan.GameLogic.Service;

/// <summary>The window that explains the player's power, and how to increase it.</summary>
public sealed class ForceIncreasePanelService : WindowService<ForceIncreasePanel>
{
    public void UpdateShow() => Shown?.UpdateShow();
}
