namespace Ordovan.GameLogic.Service;

public sealed class CityInfoService : ShellService;
