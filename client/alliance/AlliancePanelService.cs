namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances have their window.</summary>
public sealed class AlliancePanelService : ShellService;
