namespace Ordovan.GameLogic.Service;

public sealed class SevenDayTaskPanelService : ShellService;
