namespace Ordovan.GameLogic.Service;

public sealed class PlayerGridInfoService : ShellService;
