namespace Ordovan.GameLogic.Service;

public sealed class WorldTrendDataService : ShellService;
