namespace Ordovan.GameLogic.Service;

/// <summary>
/// The curtain that hides the game while the world gets a new map. It announces what the new map offers.
/// </summary>
public sealed class WaitforClearMapPanelService : WindowService<WaitforClearMapPanel>
{
    public void FreshUI() => Shown?.FreshUI();
}
