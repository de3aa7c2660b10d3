namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the map can be searched for land.</summary>
public sealed class ResearchDataSvr : ShellService;
