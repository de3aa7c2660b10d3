namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until the first seven days have tasks.</summary>
public sealed class SevenDayTaskPanelService : ShellService;
