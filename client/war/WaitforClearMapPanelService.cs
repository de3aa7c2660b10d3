namespace Ordovan.GameLogic.Service;

/// <summary>Covers the screen while the world waits for a new map, and announces what the new map offers.</summary>
public sealed class WaitforClearMapPanelService : WindowService<WaitforClearMapPanel>
{
    public void FreshUI() => Shown?.FreshUI();
}
