namespace Ordovan.GameLogic.Service;

public sealed class LogTipPanelService : ShellService
{
    public void ShowPanel() { }
}
