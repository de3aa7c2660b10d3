namespace Ordovan.GameLogic.Service;

public sealed class ResearchPanelService : ShellService
{
    /// <summary>Slides the choice of what to search for in.</summary>
    public void PopRightSelecSubPanel() { }
}
