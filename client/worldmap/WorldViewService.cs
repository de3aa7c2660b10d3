namespace Ordovan.GameLogic.Service;

public sealed class WorldViewService : ShellService;
