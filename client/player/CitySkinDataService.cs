namespace Ordovan.GameLogic.Service;

public sealed class CitySkinDataService : ShellService;
