namespace Ordovan.GameLogic.Service;

/// <summary>
/// The boxes of a returned fleet. The fleet is unloaded and paid, then the player opens boxes. The window's argument is
/// the id of the house that made the offer.
/// </summary>
public sealed class EquipLotteryPanelService : WindowService<EquipLotteryPanel>
{
    readonly TradeHouseTaskRecord trades = new();
    int mTradeID;

    static VivuzovedTradeDataService? Service => API.DataService.Running<VivuzovedTradeDataService>();

    TradeHouseTaskData? Trade => trades.GetDataBySourceTradeUID(mTradeID);

    protected override void OnStart(VarStore? varStore)
    {
        mTradeID = varStore?.Get<int>() ?? 0;
        // These actions run in the order in which they were added. GiveupTask reads the record, so add it before Keep,
        // which adds the action that clears the record.
        AtEnd(GiveupTask);
        Keep(trades, Refresh);
        Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        Request(() => Service?.QueryTradeInfo(mTradeID));
    }

    protected override void OnPanel(EquipLotteryPanel panel)
    {
        panel.On<EquipLotteryCellData>(EquipLotteryCell.ON_CLICK_ITEM, OnObtainRewardHandler);
        panel.On(EquipLotteryPanel.CLICK_PREVIEW, OnClickPreview);
    }

    protected override void OnShown(EquipLotteryPanel panel) => Refresh();

    /// <summary>Unloads the fleet as soon as the server has sent the fleet's id.</summary>
    public void ReceiveTradeInfo(TradeInfoArrData offers)
    {
        if (offers.srcTradeID != mTradeID)
            return;
        if (Trade is not { } trade)
            API.UIService.Close(this);
        else if (offers.armyUID.Length > 0 && trade.TaskState == TradeStage.Returned)
            Service?.SendSubmitReward(trade.SrcTradeID, trade.TaskUID, offers.armyUID);
    }

    void Refresh()
    {
        if (Trade is { } trade)
            Shown?.UpdateUI(trade);
        // The trade may be over, or may not have arrived yet after a reconnect. Ask the server which.
        else if (Shown is not null)
            Service?.QueryTradeInfo(mTradeID);
    }

    /// <summary>Opens a box. If it costs silver, the player is asked first.</summary>
    void OnObtainRewardHandler(EquipLotteryCellData box)
    {
        if (Trade is not { } trade || Shown is not { } panel)
            return;
        if (trade.FreeBoxes > 0)
            OpenBox();
        else if (EquipLotteryPanel.PriceOfNext(trade) is > 0 and var price)
            SingleRequest.Ask(
                "UI_Trade_Boxes",
                API.Text.GetUIString("UI_Trade_BuyBox", price),
                () => Trade?.TaskUsedCount,
                OpenBox
            );
        else
            API.CommonUI.ShowSystemText(API.Text.GetUIString(SeaTrade.NoBoxesLeft));

        void OpenBox() =>
            SingleRequest.Send(
                panel.BoxList,
                () => Trade?.TaskUsedCount,
                () => Service?.SendObtainReward(mTradeID, trade.TaskUID, box.slot)
            );
    }

    /// <summary>Lists the possible prizes, best first.</summary>
    void OnClickPreview()
    {
        if (
            TradePlaces.Find(mTradeID) is not { } house
            || ItemContents.FindInGroup(house.DropID) is not { Count: > 0 } cards
        )
            return;
        cards.Sort(HeroManager.Instance.SortHeroColor3);
        API.UIService.Open<HeroDropCardsPanelService>(new HeroDropCardsPanelService.Arguments(Cards: cards));
    }

    /// <summary>
    /// Ends the trade if the player has opened all free boxes. Otherwise they can return to open the rest.
    /// </summary>
    void GiveupTask()
    {
        if (Trade is { } trade && trade.TaskState >= TradeStage.Sold && trade.FreeBoxes == 0)
            Service?.SendDelTask(mTradeID, trade.TaskUID);
        Service?.QueryTradeInfo(mTradeID);
    }
}
