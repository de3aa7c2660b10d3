namespace Ordovan.GameLogic.Service;

/// <summary>The choice of the game server. The window closes itself and tells the choice by Choose_Server.</summary>
public sealed class ChooseServerPanelService : WindowService<ChooseServerPanel>
{
    protected override ChooseServerPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHighest<ChooseServerPanel>(varStore);
}
