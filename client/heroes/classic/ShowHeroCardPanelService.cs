namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that shows the card of any hero above everything else. The arguments are the hero's ID, or only its
/// number, and the level.
/// </summary>
public sealed class ShowHeroCardPanelService : WindowService<UI.ShowHeroCardPanel>
{
    protected override UI.ShowHeroCardPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHighest<UI.ShowHeroCardPanel>(varStore);
}
