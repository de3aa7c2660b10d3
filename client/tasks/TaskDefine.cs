namespace Ordovan.GameLogic.Service;

/// <summary>The text keys of a task.</summary>
public static class TaskDefine
{
    public static string TaskName(int TaskID) => $"Task{TaskID}Name";

    public static string TaskDes(int TaskID) => $"Task{TaskID}Des";

    /// <summary>Returns the text key for the heading of a type of tasks.</summary>
    public static string TaskTile(TaskKind task) => ((TaskTypes)task).ToString();

    // ---------- not in use

    public static string TaskTarget(int TaskID) => $"Task{TaskID}Target";
}
