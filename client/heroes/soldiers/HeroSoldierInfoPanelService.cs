namespace Ordovan.GameLogic.Service;

/// <summary>The service for the description of soldiers.</summary>
public sealed class HeroSoldierInfoPanelService : WindowService<HeroSoldierInfoPanel>
{
    /// <summary>The soldiers to describe.</summary>
    /// <param name="Soldiers">An id of the table "SoldierSubTypeLv", which stands for a kind and its level.</param>
    /// <param name="Hero">The hero who leads or could lead the soldiers, if the window is about one.</param>
    /// <param name="From">The place where the player opened the window.</param>
    public sealed record Arguments(
        int Soldiers,
        General? Hero = null,
        HeroCardPhoto.Type From = HeroCardPhoto.Type.ILLUSTRATED
    );

    /// <summary>Describes soldiers as in the card book, without a hero.</summary>
    public static void OpenFor(int soldiers) =>
        API.UIService.Open<HeroSoldierInfoPanelService>(new Arguments(soldiers));

    protected override HeroSoldierInfoPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<HeroSoldierInfoPanel>(varStore);
}
