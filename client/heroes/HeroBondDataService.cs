namespace Ordovan.GameLogic.Service;

public sealed class HeroBondDataService : ShellService;
