namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until armies collect, search and salvage.</summary>
public sealed class CollectDataService : ShellService;
