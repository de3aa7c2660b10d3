namespace Ordovan.GameLogic.Service;

/// <summary>Tells what soldiers can do. The arguments are their level type, and the hero who leads them if it is about his.</summary>
public sealed class HeroSoldierInfoPanelService : WindowService<HeroSoldierInfoPanel>
{
    protected override HeroSoldierInfoPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<HeroSoldierInfoPanel>(varStore);
}
