namespace Ordovan.GameLogic.Service;

public sealed class CityPanleService : ShellService;
