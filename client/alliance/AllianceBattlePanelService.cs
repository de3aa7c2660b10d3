namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances fight each other.</summary>
public sealed class AllianceBattlePanelService : ShellService;
