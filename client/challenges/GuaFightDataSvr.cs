namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until there is an idle battlefield.</summary>
public sealed class GuaFightDataSvr : ShellService;
