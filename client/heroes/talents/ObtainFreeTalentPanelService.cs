using static Ordovan.GameLogic.Service.HeroTalentTreePanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>Tells of a talent book that the player has just got; the argument is its id.</summary>
public sealed class ObtainFreeTalentPanelService : WindowService<ObtainFreeTalentPanel>
{
    public override bool TakesTurns => true;

    protected override ObtainFreeTalentPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<ObtainFreeTalentPanel>(varStore);
}
