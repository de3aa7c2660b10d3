namespace Ordovan.GameLogic.Service;

public sealed class NWelfareDataService : ShellService;
