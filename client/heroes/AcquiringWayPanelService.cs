namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until a window tells how to get a card.</summary>
public sealed class AcquiringWayPanelService : ShellService;
