namespace Ordovan.GameLogic.Service;

public sealed class MaterialInfoService : ShellService;
