namespace Ordovan.GameLogic.Service;

/// <summary>
/// A button above all windows that opens and closes the log, for testing on devices without a computer at hand.
/// </summary>
public sealed class LogTipPanelService : WindowService<LogTipPanel>
{
    protected override LogTipPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHighest<LogTipPanel>(varStore);

    /// <summary>Does nothing, because the panel is already shown when the service starts.</summary>
    public void ShowPanel() { }

    protected override void OnPanel(LogTipPanel panel) => panel.On(LogTipPanel.Press, static () =>
        {
            if (API.UIService.StateRunning<LogPanelService>())
                API.UIService.Close<LogPanelService>();
            else
                API.UIService.Open<LogPanelService>();
        });
}
