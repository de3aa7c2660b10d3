namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until heroes help each other.</summary>
public sealed class HeroBondDataService : ShellService;
