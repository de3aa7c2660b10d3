namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the eras have their window.</summary>
public sealed class WorldTrendPanelService : ShellService;
