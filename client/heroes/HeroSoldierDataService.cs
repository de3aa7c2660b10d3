namespace Ordovan.GameLogic.Service;

public sealed class HeroSoldierDataService : ShellService;
