namespace Ordovan.GameLogic.Service;

public sealed class BattleComputerService : ShellService;
