namespace Ordovan.GameLogic.Service;

/// <summary>
/// The question whether to quit, without suggestions. It is for players who haven't entered the game yet, or who wait
/// until the world has a new map.
/// </summary>
public sealed class QQMessagePanelService : WindowService<QQMessagePanel>
{
    protected override QQMessagePanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelExitDeepth<QQMessagePanel>(varStore);

    protected override void OnPanel(QQMessagePanel panel) => panel.On(QQMessagePanel.Leave, static () => API.Quit());
}
