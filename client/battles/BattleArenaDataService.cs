namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until there is an arena.</summary>
public sealed class BattleArenaDataService : ShellService;
