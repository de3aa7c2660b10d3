namespace Ordovan.GameLogic.Service;

public sealed class ResourceInfoService : ShellService;
