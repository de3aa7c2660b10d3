namespace Ordovan.GameLogic.Service;

public sealed class GeneralInfoService : ShellService;
