using static Common.GetAwardState;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the tasks that follow the first days, for growth and for conquest. It also leads to the conquerors'
/// shop.
/// </summary>
public sealed class OtherTaskPanelService : WindowService<OtherTaskPanel>
{
    /// <summary>The kinds of tasks in the order of their tabs.</summary>
    static readonly TaskTypes[] kinds = [TaskTypes.TASK_TYPE_GROW, TaskTypes.TASK_TYPE_CONQUER];

    static TaskDataService? Tasks => API.DataService.Running<TaskDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.OnTaskRecordChange, _ => Refresh());
        Request(Refresh);
    }

    protected override void OnPanel(OtherTaskPanel panel)
    {
        panel.On<SenvenDayInfo>(OtherTaskPanel.ONSUBMIT, static row => Tasks?.SubmitTask(row.TaskID));
        panel.On(OtherTaskPanel.ONSELECT, Refresh);
        panel.On<HeroInfo>(OtherTaskPanel.ONSHOWHERO, static card =>
            API.UIService.Open<NewHeroCardInfoPanelSvr>(
                new NewHeroCardInfoPanelSvr.Arguments(
                    new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0),
                    HeroCardPhoto.Type.NPCCARD
                )
            )
        );
    }

    void Refresh()
    {
        if (Shown is not { } panel)
            return;
        var rows = kinds.Select(RowsOf).ToList();
        panel.FreshTaskUI(rows);
    }

    static List<SenvenDayInfo> RowsOf(TaskTypes kind)
    {
        var rows = new List<SenvenDayInfo>();
        if (Tasks is not { } tasks)
            return rows;
        foreach (var (id, task) in tasks.GetTaskData(kind) ?? [])
        {
            if (
                task.TaskState == TaskStatusTypes.TASK_STATUS_REWARDED
                || tasks.GetTaskMainInfo(id) is not { } info
                || tasks.CreatTaskType(info.CriteriaType) is not { } criteria
            )
                continue;
            if (!TaskDataService.IsOfThisWorld(kind, info))
                continue;
            rows.Add(
                new(
                    0,
                    LoginType.Task,
                    id,
                    criteria.ResolveCriteriaSingle(task, info),
                    info.AwardID,
                    task.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT
                        ? ACT_AWARD_STATE_CAN
                        : ACT_AWARD_STATE_CANNOT
                )
            );
        }
        // Collectable rewards come first. The others keep their order.
        return [.. rows.OrderBy(static row => row.AwardState != ACT_AWARD_STATE_CAN)];
    }
}
