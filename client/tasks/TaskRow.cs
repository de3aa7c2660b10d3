using static Common.GetAwardState;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// A row with a reward: a task or, in the window of the first seven days, a welcome gift without a task.
/// </summary>
public record TaskRow(int TaskID, string TaskTarget, string AwardID, GetAwardState AwardState) : IRowAbout
{
    public GetAwardState AwardState { get; set; } = AwardState;

    object IRowAbout.About => TaskID;

    /// <summary>The task, if it is still to be done and the game can show where. Otherwise null.</summary>
    public TaskMainInfo? ToDo =>
        AwardState == ACT_AWARD_STATE_CANNOT
        && API.DataService.Running<TaskDataService>()?.GetTaskMainInfo(TaskID) is { NeedLoc: true } task
            ? task
            : null;

    /// <summary>Returns the row of a task, or null if its reward has already been collected.</summary>
    public static TaskRow? Create(TaskData task, TaskMainInfo info)
    {
        if (task.TaskState == TaskStatusTypes.TASK_STATUS_REWARDED)
            return null;
        if (TaskTypeFactory.Find(info.CriteriaType) is not { } texts)
            return null;
        var isDone = task.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT;
        return new(
            task.TaskID,
            texts.GetProgress(task, info),
            info.AwardID,
            isDone ? ACT_AWARD_STATE_CAN : ACT_AWARD_STATE_CANNOT
        );
    }
}
