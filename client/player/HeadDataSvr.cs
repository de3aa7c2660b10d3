namespace Ordovan.GameLogic.Service;

public sealed class HeadDataSvr : ShellService;
