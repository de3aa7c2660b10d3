namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for a larger reward, which stays until the player closes it. Its argument is a <see
/// cref="FullRewardClass"/>.
/// </summary>
public sealed class FullRewardPanelService : WindowService<FullRewardPanel>
{
    public override bool TakesTurns => true;

    public override bool Start(VarStore? varStore)
    {
        // A single card is already shown by the window for new heroes.
        if (API.UIService.StateRunning<GetHeroCradPanelService>())
        {
            if (varStore?.GetCount() > 0 && varStore.GetObject(0) is FullRewardClass { Entries.Count: < 2 })
                return false;
            API.UIService.Close<GetHeroCradPanelService>();
        }
        return base.Start(varStore);
    }
}
