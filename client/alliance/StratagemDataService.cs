namespace Ordovan.GameLogic.Service;

public sealed class StratagemDataService : ShellService;
