namespace Ordovan.GameLogic.Service;

public sealed class HeroEquipDataService : ShellService;
