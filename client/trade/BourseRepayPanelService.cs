using static Ordovan.GameLogic.Service.VivuzovedTradeDataService.TaskState;

namespace Ordovan.GameLogic.Service;

/// <summary>A fleet has arrived and lacks the copper for its goods. Opened with the house where it waits, and gone once it sails.</summary>
public sealed class BourseRepayPanelService : WindowService<BourseRepayPanel>
{
    readonly TradeHouseTaskRecord tasks = new();
    int mTradeID;

    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    TradeHouseTaskData? Waiting => tasks.Data.Find(task => task.TargetTradeID == mTradeID && task.TaskState == TH_TASK_STATE_NO_MONEY);

    protected override void OnStart(VarStore? varStore)
    {
        mTradeID = varStore?.GetCount() > 0 ? varStore.GetInt(0) : 0;
        Keep(tasks, (_, _, task, _) => OnTask(task));
        Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        Follow(RolePropertyManager.TRADESHIPYARDLEVELUPCAP, Refresh);
    }

    protected override void OnPanel(BourseRepayPanel panel)
    {
        panel.AddEventListener(BourseRepayPanel.CLICK_PAY,
            _ => Answer(static (trade, task) => trade.SendRepay(task.TargetTradeID, task.TaskUID, task.ArmyUID)));
        panel.AddEventListener(BourseRepayPanel.CLICK_GIVEUP,
            _ => Answer(static (trade, task) => trade.SendGiveupRepay(task.TargetTradeID, task.TaskUID, task.ArmyUID)));

        void Answer(Action<VivuzovedTradeDataService, TradeHouseTaskData> say)
        {
            if (Waiting is not { } task) API.UIService.Close(this);
            else if (Trade is { } trade) Spending.Send(panel.Buttons, () => Waiting?.TaskUID, () => say(trade, task));
        }
    }

    protected override void OnShown(BourseRepayPanel panel) => Refresh();

    /// <summary>No news of this one ends nothing: after a lost connection it takes a while until they are all there again.</summary>
    void OnTask(TradeHouseTaskData? task)
    {
        if (task?.TargetTradeID != mTradeID || Shown is null) return;
        if (Waiting is null) API.UIService.Close(this);
        else Refresh();
    }

    void Refresh()
    {
        if (Waiting is { } task) Shown?.UpdateUI(task);
    }
}
