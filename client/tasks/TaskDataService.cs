namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until there are tasks.</summary>
public sealed class TaskDataService : ShellService
{
    public TaskData? GetTaskData(int TaskID) => null;
    public TaskData? GetTaskData(TaskTypes task, int TaskID) => null;
    public TaskMainInfo? GetTaskMainInfo(int TaskID) => null;
    /// <summary>The affairs that the player may decide today.</summary>
    public IReadOnlyList<DailyAffairsData> DailyAffairsList => [];
    /// <summary>The two tasks that the main screen shows.</summary>
    public void GetShowTask(out TaskMainInfo? main, out TaskMainInfo? sub) => (main, sub) = (null, null);
    public TaskTypeBase? CreatTaskType(int criteriaType) => null;
    public void SubmitTask(int taskID) { }
    /// <summary>Whether the reward of a task waits.</summary>
    public bool GetRedPoint() => false;
    public bool GetSevenLoginRedPoint() => false;
    /// <summary>Where a plot lies in the city scene.</summary>
    public Vector3 GetInnerCityChunckPosition(int chunckid) => default;
}

/// <summary>What a kind of task asks for.</summary>
public abstract class TaskTypeBase
{
    /// <summary>How far the player is, in one line.</summary>
    public abstract string ResolveCriteriaSingle(TaskData taskData, TaskMainInfo mainInfo);
    /// <summary>Leads the player to where it is done.</summary>
    public abstract void LocationTask(TaskMainInfo info);
}
