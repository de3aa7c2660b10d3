namespace Ordovan.GameLogic.Service;

public sealed class RuinsBattleDataService : ShellService;
