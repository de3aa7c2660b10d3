namespace Ordovan.GameLogic.Net;

public enum TaskTypes
{
    TASK_TYPE_NONE = 0, TASK_TYPE_MAIN = 1, TASK_TYPE_BRANCH = 2, TASK_TYPE_SEVEN_LOGIN = 3, TASK_TYPE_GROW = 4, TASK_TYPE_CONQUER = 5,
    TASK_TYPE_RUINS_BATTLE = 6, TASK_TYPE_ACCESS_RESOURCE = 7, TASK_TYPE_TOTAL = 8,
    /// <summary>A task that the player has promised to do for a guest of the tavern.</summary>
    TASK_TYPE_GUEST = 9,
}

public enum TaskStatusTypes
{
    TASK_STATUS_NONE = 0, TASK_STATUS_DOING = 1, TASK_STATUS_CANSUBMIT = 2, TASK_STATUS_FAILED = 3, TASK_STATUS_REWARDED = 4, TASK_STATUS_MAX = 5,
}

/// <summary>A task of the player. The progress is stored as the server's text.</summary>
public sealed class TaskData : IRecordRow
{
    public int TaskID { get; set; }
    public TaskTypes TaskType { get; set; }
    public TaskStatusTypes TaskState { get; set; }
    public string CurrentProgress { get; set; } = "";
    public string TotalProgress { get; set; } = "";
    public long ReceiveTaskTime { get; set; }
    public bool AutoSubmit { get; set; }
    public string Source { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        TaskID = vStore.GetInt();
        TaskType = (TaskTypes)vStore.GetInt();
        TaskState = (TaskStatusTypes)vStore.GetInt();
        CurrentProgress = vStore.GetString();
        TotalProgress = vStore.GetString();
        ReceiveTaskTime = vStore.GetInt64();
        AutoSubmit = vStore.GetInt() == 1;
        Source = vStore.GetString();
    }
}

public sealed class TaskRecord() : Record<TaskData>(RecordNameDefine.RECORDNAME_TASKRECORD);
