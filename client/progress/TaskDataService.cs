namespace Ordovan.GameLogic.Service;

public sealed class TaskDataService : ShellService;
