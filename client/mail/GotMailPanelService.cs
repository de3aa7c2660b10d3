namespace Ordovan.GameLogic.Service;

public sealed class GotMailPanelService : ShellService
{
    public void ShowGotMailPanel(int count) { }
}
