namespace Ordovan.GameLogic.Service;

public sealed class TaskDataService : ShellService
{
    public TaskData? GetTaskData(int TaskID) => null;
    public TaskMainInfo? GetTaskMainInfo(int TaskID) => null;
    /// <summary>Where a plot lies in the city scene.</summary>
    public Vector3 GetInnerCityChunckPosition(int chunckid) => default;
}
