namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances declare wars.</summary>
public sealed class AllianceWarPanelService : ShellService;
