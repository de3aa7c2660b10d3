/*
 * Keeps the player's tasks, with their state, progress and time of receipt, as rows decoded from a
 * VarStore.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A task of the player. The progress is stored as the server's text.</summary>
public sealed class TaskData : IRecordRow
{
    public int TaskID { get; set; }
    public TaskTypes TaskType { get; set; }
    public TaskStatusTypes TaskState { get; set; }
    /// <summary>
    /// Parse this and TotalProgress before comparing them as numbers: in ordinal text order, "10"
    /// comes before "9".
    /// </summary>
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
        // Only 1 turns this on; 0, 2 or -1 all give false.
        AutoSubmit = vStore.GetInt() == 1;
        Source = vStore.GetString();
    }
}

public sealed class TaskRecord() : Record<TaskData>(RecordNameDefine.RECORDNAME_TASKRECORD);
