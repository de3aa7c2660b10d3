namespace Ordovan.GameLogic.Service;

public sealed class HeroAssistDataService : ShellService;
