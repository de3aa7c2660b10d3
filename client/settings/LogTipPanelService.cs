namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until players can read the log on their screen.</summary>
public sealed class LogTipPanelService : ShellService
{
    public void ShowPanel() { }
}
