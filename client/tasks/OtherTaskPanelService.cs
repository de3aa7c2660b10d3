using static Ordovan.GameLogic.Service.GetAwardState;
using static Ordovan.GameLogic.Net.TaskTypes;

namespace Ordovan.GameLogic.Service;

/// <summary>What a player works towards after his first days: how he grows, and what he conquers.</summary>
public sealed class OtherTaskPanelService : WindowService<OtherTaskPanel>
{
    static TaskDataService? Tasks => API.DataService.Running<TaskDataService>();

    protected override void OnStart(VarStore? varStore) => Listen(EventDefine.OnTaskRecordChange, _ => Refresh());

    protected override void OnPanel(OtherTaskPanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ =>
        {
            Refresh();
            panel.SelectIndex(RowsOf(TASK_TYPE_GROW).Count == 0 ? OtherTaskPanel.Conquest : OtherTaskPanel.Growth);
        });
        panel.AddEventListener(OtherTaskPanel.ONSELECT, _ => Refresh());
        panel.On<SenvenDayInfo>(OtherTaskPanel.ONSUBMIT, static row => Tasks?.SubmitTask(row.TaskID));
    }

    void Refresh()
    {
        if (Tasks is not { } tasks || Shown is not { } panel) return;
        panel.FreshTaskUI(RowsOf(panel.GetCurrentIndex() == OtherTaskPanel.Growth ? TASK_TYPE_GROW : TASK_TYPE_CONQUER));
        panel.ShowRedPoints(tasks.GetOtherTaskRedPoint(TASK_TYPE_GROW), tasks.GetOtherTaskRedPoint(TASK_TYPE_CONQUER));
    }

    /// <summary>Growth goes on from world to world; what there is to conquer belongs to one.</summary>
    static List<SenvenDayInfo> RowsOf(TaskTypes type)
    {
        var rows = new List<SenvenDayInfo>();
        if (Tasks is not { } tasks) return rows;
        foreach (var (id, task) in tasks.GetTaskData(type) ?? [])
        {
            if (task.TaskState == TaskStatusTypes.TASK_STATUS_REWARDED || tasks.GetTaskMainInfo(id) is not { } info || tasks.CreatTaskType(info.CriteriaType) is not { } kind) continue;
            if (type == TASK_TYPE_GROW ? info.WorldType > API.Role.WorldTaskIndex : info.WorldType != API.Role.WorldTaskIndex) continue;
            rows.Add(new(0, LoginType.Task, id, kind.ResolveCriteriaSingle(task, info), info.AwardID,
                task.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT ? ACT_AWARD_STATE_CAN : ACT_AWARD_STATE_CANNOT));
        }
        return rows;
    }
}
