namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until events for a limited time have their window.</summary>
public sealed class OperationActivityService : ShellService
{
    public void SelectIndex(int tab) { }
}
