namespace Ordovan.GameLogic.Service;

/// <summary>Shows the card in the argument, which isn't a hero.</summary>
public sealed class HeroCardMaterialPanelService : WindowService<HeroCardMaterialPanel>
{
    protected override HeroCardMaterialPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<HeroCardMaterialPanel>(varStore);
}
