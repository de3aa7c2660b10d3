namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until there are tasks.</summary>
public sealed class OtherTaskPanelService : ShellService;
