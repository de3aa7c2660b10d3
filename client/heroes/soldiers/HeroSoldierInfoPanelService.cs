namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the description of soldiers. The arguments are their level type, the hero who leads them or null,
/// and where the window was opened from.
/// </summary>
public sealed class HeroSoldierInfoPanelService : WindowService<HeroSoldierInfoPanel>
{
    public const int FromPage = 0;
    public const int FromBook = 2;
    public const int FromLearning = 5;

    protected override HeroSoldierInfoPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<HeroSoldierInfoPanel>(varStore);
}
