namespace Ordovan.GameLogic.Service;

// Older names, and members that nothing calls yet.
public sealed partial class TaskDataService
{
    /// <summary>The tasks by type and id.</summary>
    public Dictionary<TaskTypes, Dictionary<int, TaskData>> TaskDictionary =>
        tasks
            .Data.GroupBy(static task => (TaskTypes)task.TaskType)
            .ToDictionary(
                static type => type.Key,
                static type => type.DistinctBy(static task => task.TaskID).ToDictionary(static task => task.TaskID)
            );

    void InitDictionary() => ReportRedPoints();

    public Dictionary<int, TaskData>? GetTaskData(TaskTypes task) => TaskDictionary.GetValueOrDefault(task);

    public TaskData? GetTaskData(TaskTypes task, int TaskID) => GetTaskData(task)?.GetValueOrDefault(TaskID);

    public TaskData? GetTaskData(int TaskID) => FindTask(TaskID);

    public TaskData? QueryTask(int taskId) => FindTask(taskId);

    public static TaskData? GetFakeTaskData(TaskMainInfo? info, TaskTypes task, int TaskID)
    {
        if (info is null)
            return null;
        var preview = Preview(info);
        preview.TaskID = TaskID;
        preview.TaskType = (TaskKind)task;
        return preview;
    }

    /// <summary>The daily tasks.</summary>
    public IReadOnlyList<VitalityTaskData> VitalityTaskDataList => vitality.Data;

    /// <summary>Returns the texts of a task and the place where it can be done.</summary>
    public TaskTypeBase? CreatTaskType(int criteriaType) => TaskTypeFactory.Find(criteriaType);

    /// <summary>Returns the position of a plot in the city scene.</summary>
    public Vector3 GetInnerCityChunckPosition(int chunckid) =>
        API.Serial.GetCityStyleSerializer<InnerCityChunkSerializer>()?.GetDic().GetValueOrDefault(chunckid)?.Position
        ?? default;
}
