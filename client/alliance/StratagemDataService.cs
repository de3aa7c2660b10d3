namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances use stratagems.</summary>
public sealed class StratagemDataService : ShellService;
