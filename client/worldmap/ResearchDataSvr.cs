namespace Ordovan.GameLogic.Service;

public sealed class ResearchDataSvr : ShellService;
