using static Ordovan.GameLogic.UI.TaskPanel;

namespace Ordovan.GameLogic.Service;

/// <summary>The window with the player's tasks.</summary>
public sealed class TaskPanelService : WindowService<TaskPanel>
{
    static readonly TaskKind[] listedTypes = [TaskKind.Main, TaskKind.Branch, TaskKind.TradeHouse, TaskKind.Guest];

    /// <summary>
    /// The id of the task that the player has selected. With 0, the window selects a task itself, also after each
    /// reward.
    /// </summary>
    int CurrentTaskID;

    static TaskDataService? Tasks => API.DataService.Running<TaskDataService>();

    /// <summary>Reads the id of the task to show first, or 0 for any.</summary>
    protected override void OnStart(VarStore? varStore)
    {
        CurrentTaskID = varStore?.Get<int>() ?? 0;
        Listen(EventDefine.OnTaskRecordChange, _ => UpdateTaskList());
    }

    protected override void OnPanel(TaskPanel panel)
    {
        panel.On<TaskItemData>(OnClickTaskItem, task =>
        {
            if (task.IsTileItem)
                return;
            CurrentTaskID = task.TaskID;
            ReadTask(task);
        });
        panel.On<int>(FinishTask, static task => Tasks?.SubmitTask(task));
        panel.On<int>(ExChangeTask, static task => Tasks?.ExchangeTask(task));
        panel.On<int>(LocationTask, static task =>
        {
            if (
                Tasks?.GetTaskMainInfo(task) is { NeedLoc: true } info
                && TaskTypeFactory.Find(info.CriteriaType)?.GoToTask(info) == true
            )
                API.UIService.Close<TaskPanelService>();
        });
    }

    protected override void OnShown(TaskPanel panel) => UpdateTaskList();

    void UpdateTaskList()
    {
        if (Shown is not { } panel || Tasks is not { } tasks)
            return;
        var list = new List<TaskItemData>();
        foreach (var type in listedTypes)
        {
            if (tasks.GetTasks(type) is not { Count: > 0 } tasksOfType)
                continue;
            list.Add(new(0, TaskDefine.TaskTile(type), IsTileItem: true));
            list.AddRange(
                tasksOfType.Select(task => new TaskItemData(
                    task.TaskID,
                    TaskDefine.TaskName(task.TaskID),
                    IsFinish: task.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT
                )
                {
                    Subject = TaskTypeFactory.SubjectOf(tasks.GetTaskMainInfo(task.TaskID)?.CriteriaType ?? 0),
                })
            );
        }
        panel.UpdateGrid(list);
        // If the player has selected none, show finished tasks first, so that all rewards can be collected in a row.
        ReadTask(
            list.Find(task => task.TaskID != 0 && task.TaskID == CurrentTaskID)
                ?? list.Find(static task => task.IsFinish)
                ?? list.Find(static task => !task.IsTileItem)
        );
    }

    /// <summary>Shows the details of a task. Does nothing for a heading.</summary>
    void ReadTask(TaskItemData? item)
    {
        if (
            item is not { IsTileItem: false }
            || Tasks is not { } tasks
            || tasks.GetTaskMainInfo(item.TaskID) is not { } info
        )
            return;
        if (tasks.FindTask(item.TaskID) is not { } task || TaskTypeFactory.Find(info.CriteriaType) is not { } texts)
            return;
        Shown?.ShowTask(
            item,
            info,
            texts.GetDescription(task, info),
            texts.GetProgress(task, info),
            RewardItems.CellsOf(info.AwardID)
        );
    }
}
