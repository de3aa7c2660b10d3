namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that shows the card of any hero above everything else. Only a command of the console opens it.
/// </summary>
public sealed class ShowHeroCardPanelService : WindowService<UI.ShowHeroCardPanel>
{
    /// <summary>The hero whose card is shown.</summary>
    /// <param name="HeroId">The hero's ID, or only its number.</param>
    public sealed record Arguments(string HeroId, int Level = 1);

    protected override UI.ShowHeroCardPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHighest<UI.ShowHeroCardPanel>(varStore);
}
