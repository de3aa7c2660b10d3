namespace Ordovan.GameLogic.Service;

/// <summary>The service for the description of a card that isn't a hero. The argument is the card.</summary>
public sealed class HeroCardMaterialPanelService : WindowService<HeroCardMaterialPanel>
{
    protected override HeroCardMaterialPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<HeroCardMaterialPanel>(varStore);
}
