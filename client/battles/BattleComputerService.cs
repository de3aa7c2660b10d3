namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until battles are fought on the player's own machine.</summary>
public sealed class BattleComputerService : ShellService;
