namespace Ordovan.GameLogic.Service;

/// <summary>
/// The boxes of a returned fleet. The fleet is unloaded and paid, then the player opens boxes. The window's argument is
/// the id of the house that made the offer.
/// </summary>
public sealed class EquipLotteryPanelService : WindowService<EquipLotteryPanel>
{
    readonly TradeHouseTaskRecord tasks = new();
    int mTradeID;

    static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    TradeHouseTaskData? Task => tasks.GetDataBySourceTradeUID(mTradeID);

    protected override void OnStart(VarStore? varStore)
    {
        mTradeID = varStore?.Get<int>() ?? 0;
        // These actions run in the order in which they were added. GiveupTask reads the record, so add it before Keep,
        // which adds the action that clears the record.
        AtEnd(GiveupTask);
        Keep(tasks, Refresh);
        Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        Request(() => Trade?.QueryTradeInfo(mTradeID));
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
        if (Task is not { } task)
            API.UIService.Close(this);
        else if (offers.armyUID.Length > 0 && task.TaskState == TradeStage.Returned)
            Trade?.SendSubmitReward(task.SrcTradeID, task.TaskUID, offers.armyUID);
    }

    void Refresh()
    {
        if (Task is { } task)
            Shown?.UpdateUI(task);
        // The task may be over, or may not have arrived yet after a reconnect. Ask the server which.
        else if (Shown is not null)
            Trade?.QueryTradeInfo(mTradeID);
    }

    /// <summary>Opens a box. If it costs silver, the player is asked first.</summary>
    void OnObtainRewardHandler(EquipLotteryCellData box)
    {
        if (Task is not { } task || Shown is not { } panel)
            return;
        if (task.FreeBoxes > 0)
            OpenBox();
        else if (EquipLotteryPanel.PriceOfNext(task) is > 0 and var price)
            SingleRequest.Ask(API.Text.GetUIString("UI_Trade_BuyBox", price), () => Task?.TaskUsedCount, OpenBox);
        else
            API.CommonUI.ShowSystemText(API.Text.GetUIString(SeaTrade.NoBoxesLeft));

        void OpenBox() =>
            SingleRequest.Send(
                panel.BoxList,
                () => Task?.TaskUsedCount,
                () => Trade?.SendObtainReward(mTradeID, task.TaskUID, box.slot)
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
    /// Ends the task if the player has opened all free boxes. Otherwise they can return to open the rest.
    /// </summary>
    void GiveupTask()
    {
        if (Task is { } task && task.TaskState >= TradeStage.Sold && task.FreeBoxes == 0)
            Trade?.SendDelTask(mTradeID, task.TaskUID);
        Trade?.QueryTradeInfo(mTradeID);
    }
}
