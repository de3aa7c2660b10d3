namespace Ordovan.GameLogic.Service;

public sealed class CollectDataService : ShellService;
