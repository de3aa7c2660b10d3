namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until red points hear of new battle reports.</summary>
public sealed class RedTipperService : ShellService;
