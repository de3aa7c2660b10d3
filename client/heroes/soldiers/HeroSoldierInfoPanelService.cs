namespace Ordovan.GameLogic.Service;

/// <summary>Tells what soldiers can do. The arguments are their level type, the hero who leads them if it is about his, and where it was asked.</summary>
public sealed class HeroSoldierInfoPanelService : WindowService<HeroSoldierInfoPanel>
{
    public const int FromPage = 0, FromBook = 2, FromLearning = 5;

    protected override HeroSoldierInfoPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<HeroSoldierInfoPanel>(varStore);
}
