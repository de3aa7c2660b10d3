namespace Ordovan.GameLogic.Service;

public sealed class BourseRepayPanelService : ShellService;
