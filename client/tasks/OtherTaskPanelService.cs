using static Common.GetAwardState;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the tasks that follow the first days, for growth and for conquest. It also leads to the conquerors'
/// shop.
/// </summary>
public sealed class OtherTaskPanelService : WindowService<OtherTaskPanel>
{
    /// <summary>The types of tasks in the order of their tabs.</summary>
    static readonly TaskKind[] typesByTab = [TaskKind.Growth, TaskKind.Conquest];

    static TaskDataService? Tasks => API.DataService.Running<TaskDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.OnTaskRecordChange, _ => Refresh());
        Request(Refresh);
    }

    protected override void OnPanel(OtherTaskPanel panel)
    {
        panel.On<TaskRow>(OtherTaskPanel.ONSUBMIT, static row => Tasks?.SubmitTask(row.TaskID));
        panel.On(OtherTaskPanel.ONSELECT, Refresh);
        panel.On<HeroInfo>(OtherTaskPanel.ONSHOWHERO, static card => NewHeroCardInfoPanelSvr.OpenPreview(card.ID));
    }

    void Refresh()
    {
        if (Shown is not { } panel)
            return;
        panel.FreshTaskUI([.. typesByTab.Select(ListTasks)]);
    }

    static List<TaskRow> ListTasks(TaskKind type)
    {
        var rows = new List<TaskRow>();
        if (Tasks is not { } tasks)
            return rows;
        foreach (var task in tasks.GetTasks(type))
            if (
                tasks.GetTaskMainInfo(task.TaskID) is { } info
                && TaskDataService.IsOfThisWorld(type, info)
                && TaskRow.Create(task, info) is { } row
            )
                rows.Add(row);
        // Collectable rewards come first. The others keep their order.
        return [.. rows.OrderBy(static row => row.AwardState != ACT_AWARD_STATE_CAN)];
    }
}
