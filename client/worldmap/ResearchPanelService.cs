namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the map can be searched for land.</summary>
public sealed class ResearchPanelService : ShellService
{
    /// <summary>Slides the choice of what to search for in.</summary>
    public void PopRightSelecSubPanel() { }
}
