namespace Ordovan.GameLogic.Service;

public sealed class TaskDataService : ShellService
{
    public TaskData? GetTaskData(int TaskID) => null;
}
