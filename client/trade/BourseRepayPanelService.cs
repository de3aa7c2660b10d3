using static Common.TaskState;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for a fleet that can't pay for its goods. Its argument is the id of the house where the fleet is. It
/// closes as soon as the fleet sails.
/// </summary>
public sealed class BourseRepayPanelService : WindowService<BourseRepayPanel>
{
    readonly TradeHouseTaskRecord tasks = new();
    int mTradeID;

    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    TradeHouseTaskData? UnpaidTask =>
        tasks.Data.Find(task => task.TargetTradeID == mTradeID && task.TaskState == TH_TASK_STATE_NO_MONEY);

    protected override void OnStart(VarStore? varStore)
    {
        mTradeID = varStore?.GetCount() > 0 ? varStore.GetInt(0) : 0;
        Keep(tasks, (_, _, task, _) => OnTask(task));
        Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        Follow(RolePropertyManager.TRADESHIPYARDLEVELUPCAP, Refresh);
    }

    protected override void OnPanel(BourseRepayPanel panel)
    {
        panel.On(BourseRepayPanel.CLICK_PAY, () =>
            Answer(static (trade, task) => trade.SendRepay(task.TargetTradeID, task.TaskUID, task.ArmyUID))
        );
        panel.On(BourseRepayPanel.CLICK_GIVEUP, () =>
            Answer(static (trade, task) => trade.SendGiveupRepay(task.TargetTradeID, task.TaskUID, task.ArmyUID))
        );

        void Answer(Action<VivuzovedTradeDataService, TradeHouseTaskData> say)
        {
            if (UnpaidTask is not { } task)
                API.UIService.Close(this);
            else if (Trade is { } trade)
                Spending.Send(panel.Buttons, () => UnpaidTask?.TaskUID, () => say(trade, task));
        }
    }

    protected override void OnShown(BourseRepayPanel panel) => Refresh();

    /// <summary>
    /// Updates or closes the window when this task changes. Other changes are ignored, because after a reconnect the
    /// tasks return one by one.
    /// </summary>
    void OnTask(TradeHouseTaskData? task)
    {
        if (task?.TargetTradeID != mTradeID || Shown is null)
            return;
        if (UnpaidTask is null)
            API.UIService.Close(this);
        else
            Refresh();
    }

    void Refresh()
    {
        if (UnpaidTask is { } task)
            Shown?.UpdateUI(task);
    }
}
