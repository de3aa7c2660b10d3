namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until players are ranked.</summary>
public sealed class RankPanelService : ShellService;
