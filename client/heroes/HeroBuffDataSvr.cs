namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until what works on heroes is kept.</summary>
public sealed class HeroBuffDataSvr : ShellService;
