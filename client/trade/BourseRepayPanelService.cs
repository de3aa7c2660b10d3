namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window for a fleet that can't pay for its goods. It closes when the fleet no longer waits for the payment.
/// </summary>
public sealed class BourseRepayPanelService : WindowService<BourseRepayPanel>
{
    /// <param name="Trade">The id of the fleet's trade.</param>
    public sealed record Arguments(string Trade);

    readonly TradeHouseTaskRecord trades = new();
    string tradeUid = "";

    /// <summary>
    /// The trade that the window shows. Null if its fleet no longer waits for the payment, and after a reconnect until
    /// the trade has arrived.
    /// </summary>
    TradeHouseTaskData? UnpaidTrade => trades.Data.Find(trade => trade.TaskUID == tradeUid && trade.IsUnpaid);

    protected override void OnStart(VarStore? varStore)
    {
        tradeUid = varStore?.Get<Arguments>()?.Trade ?? "";
        Keep(trades, (_, _, trade, _) => OnTradeChanged(trade));
        Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        Follow(RolePropertyManager.TRADESHIPYARDLEVELUPCAP, Refresh);
        Follow(RolePropertyManager.TRADEBOATCAP, Refresh);
    }

    protected override void OnPanel(BourseRepayPanel panel)
    {
        panel.On(BourseRepayPanel.CLICK_PAY, () =>
            Send(static (service, trade) => service.SendRepay(trade.TargetTradeID, trade.TaskUID, trade.ArmyUID))
        );
        panel.On(BourseRepayPanel.CLICK_GIVEUP, () =>
            Send(static (service, trade) => service.SendGiveupRepay(trade.TargetTradeID, trade.TaskUID, trade.ArmyUID))
        );

        void Send(Action<VivuzovedTradeDataService, TradeHouseTaskData> order)
        {
            if (UnpaidTrade is not { } trade)
                API.UIService.Close(this);
            else if (API.DataService.Running<VivuzovedTradeDataService>() is { } service)
                SingleRequest.Send(panel.Buttons, () => UnpaidTrade?.TaskUID, () => order(service, trade));
        }
    }

    protected override void OnShown(BourseRepayPanel panel) => Refresh();

    /// <summary>
    /// Updates or closes the window when its trade changes. Changes of other trades are ignored: after a reconnect the
    /// trades arrive one by one, and the window would close before its own has come.
    /// </summary>
    void OnTradeChanged(TradeHouseTaskData? trade)
    {
        if (trade?.TaskUID != tradeUid || Shown is null)
            return;
        if (UnpaidTrade is null)
            API.UIService.Close(this);
        else
            Refresh();
    }

    void Refresh()
    {
        if (UnpaidTrade is { } trade)
            Shown?.UpdateUI(trade);
    }
}
