namespace Ordovan.GameLogic.Net;

/// <summary>A task of the player. The progress is stored as the server's text.</summary>
public sealed class TaskData : IRecordRow
{
    public int TaskID { get; set; }
    public TaskKind TaskType { get; set; }
    public TaskStatusTypes TaskState { get; set; }

    /// <summary>How much of <see cref="TotalProgress"/> the player has done, as a number in text form.</summary>
    public string CurrentProgress { get; set; } = "";

    /// <summary>How much the player must do to finish the task, as a number in text form.</summary>
    public string TotalProgress { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        TaskID = vStore.GetInt();
        TaskType = (TaskKind)vStore.GetInt();
        TaskState = (TaskStatusTypes)vStore.GetInt();
        CurrentProgress = vStore.GetString();
        TotalProgress = vStore.GetString();
        ReceiveTaskTime = vStore.GetInt64();
        AutoSubmit = vStore.GetInt() == TableFlag.Yes;
        Source = vStore.GetString();
    }

    // ---------- not in use

    /// <summary>The server time at which the player got the task.</summary>
    public long ReceiveTaskTime { get; set; }

    /// <summary>Whether the task is handed in automatically. Always false.</summary>
    public bool AutoSubmit { get; set; }

    /// <summary>The origin of the task. Always empty.</summary>
    public string Source { get; set; } = "";
}

/// <summary>The record of the player's tasks.</summary>
public sealed class TaskRecord() : Record<TaskData>(RecordNameDefine.RECORDNAME_TASKRECORD);
