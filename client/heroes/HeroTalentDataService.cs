namespace Ordovan.GameLogic.Service;

public sealed class HeroTalentDataService : ShellService;
