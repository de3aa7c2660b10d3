namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for a fleet that can't pay for its goods. It closes when the fleet no longer waits for the payment.
/// </summary>
public sealed class BourseRepayPanelService : WindowService<BourseRepayPanel>
{
    /// <summary>The ID of the trade house where the fleet is.</summary>
    public sealed record Arguments(int House);

    readonly TradeHouseTaskRecord tasks = new();
    int mTradeID;

    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    TradeHouseTaskData? UnpaidTask =>
        tasks.Data.Find(task => task.TargetTradeID == mTradeID && task.TaskState == TradeStage.LacksCopper);

    protected override void OnStart(VarStore? varStore)
    {
        mTradeID = varStore?.Get<Arguments>()?.House ?? 0;
        Keep(tasks, (_, _, task, _) => OnTaskChanged(task));
        Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        Follow(RolePropertyManager.TRADESHIPYARDLEVELUPCAP, Refresh);
        Follow(RolePropertyManager.TRADEBOATCAP, Refresh);
    }

    protected override void OnPanel(BourseRepayPanel panel)
    {
        panel.On(BourseRepayPanel.CLICK_PAY, () =>
            Send(static (trade, task) => trade.SendRepay(task.TargetTradeID, task.TaskUID, task.ArmyUID))
        );
        panel.On(BourseRepayPanel.CLICK_GIVEUP, () =>
            Send(static (trade, task) => trade.SendGiveupRepay(task.TargetTradeID, task.TaskUID, task.ArmyUID))
        );

        void Send(Action<VivuzovedTradeDataService, TradeHouseTaskData> order)
        {
            if (UnpaidTask is not { } task)
                API.UIService.Close(this);
            else if (Trade is { } trade)
                SingleRequest.Send(panel.Buttons, () => UnpaidTask?.TaskUID, () => order(trade, task));
        }
    }

    protected override void OnShown(BourseRepayPanel panel) => Refresh();

    /// <summary>
    /// Updates or closes the window when the task of this house changes. Changes of other tasks are ignored: after a
    /// reconnect the tasks arrive one by one, and the window would close before its own has come.
    /// </summary>
    void OnTaskChanged(TradeHouseTaskData? task)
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
