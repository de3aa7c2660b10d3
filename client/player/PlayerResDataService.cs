namespace Ordovan.GameLogic.Service;

public sealed class PlayerResDataService : ShellService;
