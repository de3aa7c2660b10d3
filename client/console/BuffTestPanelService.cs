namespace Ordovan.GameLogic.Service;

public sealed class BuffTestPanelService : WindowService<BuffTestPanel>
{
    /// <summary>Asks again after a reconnect. The panel itself asks when it opens.</summary>
    protected override void OnStart(VarStore? varStore) => Request(() => Shown?.Ask());
}
