namespace Ordovan.GameLogic.Service;

public sealed class FogWarService : ShellService;
