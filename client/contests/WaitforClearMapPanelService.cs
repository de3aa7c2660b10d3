namespace Ordovan.GameLogic.Service;

/// <summary>
/// The screen that the player sees while the world waits for a new map. It announces what the new map offers.
/// </summary>
public sealed class WaitforClearMapPanelService : WindowService<WaitforClearMapPanel>
{
    public void FreshUI() => Shown?.FreshUI();
}
