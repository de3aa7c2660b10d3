namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until armies carry goods between cities.</summary>
public sealed class MarchTransPortService : ShellService;
