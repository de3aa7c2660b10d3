namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use: the service for the test window that lists the buffs on the player and on the main city.
/// </summary>
public sealed class BuffTestPanelService : WindowService<BuffTestPanel>
{
    /// <summary>Asks again after a reconnect. The panel itself asks when it opens.</summary>
    protected override void OnStart(VarStore? varStore) => Request(() => Shown?.QueryBuffs());
}
