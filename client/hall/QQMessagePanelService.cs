namespace Ordovan.GameLogic.Service;

/// <summary>Asks whether to quit, when there is nothing to suggest yet.</summary>
public sealed class QQMessagePanelService : WindowService<QQMessagePanel>
{
    protected override QQMessagePanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelExitDeepth<QQMessagePanel>(varStore);

    protected override void OnPanel(QQMessagePanel panel) => panel.On(QQMessagePanel.Leave, static () => API.Quit());
}
