namespace Ordovan.GameLogic.Service;

public sealed class TaskPanelService : ShellService;
