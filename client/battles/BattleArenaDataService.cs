namespace Ordovan.GameLogic.Service;

public sealed class BattleArenaDataService : ShellService;
