namespace Ordovan.GameLogic.Service;

/// <summary>Shows a card that is no hero. Started with it.</summary>
public sealed class HeroCardMaterialPanelService : WindowService<HeroCardMaterialPanel>
{
    protected override HeroCardMaterialPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<HeroCardMaterialPanel>(varStore);
}
