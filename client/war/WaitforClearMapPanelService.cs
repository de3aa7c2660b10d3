namespace Ordovan.GameLogic.Service;

/// <summary>Covers the realm while it waits for a new map, and says what comes then.</summary>
public sealed class WaitforClearMapPanelService : WindowService<WaitforClearMapPanel>
{
    public void FreshUI() => Shown?.FreshUI();
}
