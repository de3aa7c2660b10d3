namespace Ordovan.GameLogic.Service;

public sealed class MarchTransPortService : ShellService;
