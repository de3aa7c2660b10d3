namespace Ordovan.GameLogic.Service;

public sealed class OperationActivityService : ShellService
{
    public void SelectIndex(int tab) { }
}
