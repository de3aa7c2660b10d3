namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the gifts of the welfare window are kept.</summary>
public sealed class NWelfareDataService : ShellService;
