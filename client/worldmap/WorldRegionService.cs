namespace Ordovan.GameLogic.Service;

public sealed class WorldRegionService : ShellService;
