namespace Ordovan.GameLogic.Service;

public sealed class BuffTestPanelService : WindowService<BuffTestPanel>
{
    /// <summary>The window asks when it opens; after a lost connection it asks again.</summary>
    protected override void OnStart(VarStore? varStore) => Request(() => Shown?.Ask());
}
