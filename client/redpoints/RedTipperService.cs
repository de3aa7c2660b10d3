namespace Ordovan.GameLogic.Service;

public sealed class RedTipperService : ShellService;
