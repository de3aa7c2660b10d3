namespace Ordovan.GameLogic.Service;

public sealed class HeroBuffDataSvr : ShellService;
