namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until a place can be entered by its numbers.</summary>
public sealed class LocalPostionPanelService : ShellService;
