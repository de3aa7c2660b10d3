namespace Ordovan.GameLogic.Service;

public sealed class CapitalService : ShellService;
