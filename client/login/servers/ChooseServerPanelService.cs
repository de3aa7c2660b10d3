namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player choose the game server. The window closes by itself, and sends the choice as the
/// event Choose_Server.
/// </summary>
public sealed class ChooseServerPanelService : WindowService<ChooseServerPanel>
{
    protected override ChooseServerPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHighest<ChooseServerPanel>(varStore);
}
