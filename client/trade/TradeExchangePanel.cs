namespace Ordovan.GameLogic.UI;

/// <summary>An exchange that a trade house offers.</summary>
public sealed class TradeExchangeItemData
{
    public int TradeID { get; }
    public int Row { get; }
    public int ExchangeID { get; }

    /// <summary>How often the player can still make the exchange today.</summary>
    public int RestExchangeCount { get; }

    /// <summary>When the exchange becomes available again, in seconds since 1970.</summary>
    public long NextRefreshTime { get; }

    public TradeExchangeItemData(int tradeID, TradeHouseExchange exchange)
    {
        TradeID = tradeID;
        Row = exchange.Row;
        ExchangeID = exchange.Id;
        RestExchangeCount = exchange.TimesLeft;
        NextRefreshTime = exchange.ResetTime;
    }
}

/// <summary>The exchanges of a trade house. Players can make a few of them each day.</summary>
[Layout("TradeExchangePanel")]
public sealed class TradeExchangePanel : FFBasePanel, IFollowsPurse
{
    [Child("Close")]
    CButton mClose = null!;

    [Child("FF/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("FF/Empty")]
    SceneObject mEmpty = null!;

    [Child("Count/Text")]
    CText mCount = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mScroll.SetCellClass<TradeExchangeScrollItem>();
        mEmpty.SetActive(false);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        ShowCount();
    }

    public void ShowExchangeList(List<TradeExchangeItemData> list)
    {
        var wasFilled = mScroll.totalCount == list.Count;
        mEmpty.SetActive(list.Count == 0);
        mScroll.SetObjectsToFill(list);
        if (wasFilled)
            mScroll.RefreshCells();
        else
            mScroll.RefillCells();
        ShowCount();
    }

    public void Refresh()
    {
        mScroll.RefreshCells();
        ShowCount();
    }

    void ShowCount()
    {
        var left = API.Role.TradeHouseRemainingExchangeCount;
        var count = API.Text.GetUIString("UI_Trade_Of", left, API.Role.TradeHouseMaxExchangeCount);
        mCount.text = left < 1 ? API.Text.GetUIString("StaticsFontColorRed2", count) : count;
        InsertDialogContent(
            Wording.Labelled(API.Text.GetUIString("UI_ExchangeCountToday"), count),
            cleanPrevContent: true
        );
    }
}

[Layout("TradeExchangeScrollItem")]
public sealed class TradeExchangeScrollItem : ScrollCellBase
{
    [Child("ItemScroll1")]
    LoopHorizontalScrollRect mScrollRect = null!;

    [Child("PropItem")]
    PropItemBase mPropItem = null!;

    [Child("name")]
    CText mNameTxt = null!;

    [Child("buyCounts")]
    CText mBuyCountTxt = null!;

    [Child("BtnBuy")]
    CButton mBuyBtn = null!;

    static VivuzovedTradeDataService? mTradeDataSvr => API.DataService.Running<VivuzovedTradeDataService>();

    public override void Init()
    {
        base.Init();
        mScrollRect.SetCellClass<ExActivityAwardLoopScrollItem>();
        mBuyBtn.Clicked.Add(OnClickBuy);
    }

    void OnClickBuy()
    {
        if (m_data is TradeExchangeItemData offer && mTradeDataSvr is { } trade)
            Spending.Send(
                mBuyBtn.Owner,
                static () => API.Role.TradeHouseExchangeCount,
                () => trade.SendDoTradeExchange(offer.TradeID, offer.Row),
                UISoundCode.system_buy_sure
            );
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (
            value is not TradeExchangeItemData offer
            || Tables.Get<ExChangeInfoSerializer>()?.GetExChangeInfo(offer.ExchangeID) is not { } goods
        )
            return;
        var cost = ItemExchangeUI.Things(goods.NeedAwardId);
        if (cost.Count > 0)
            cost[^1].BeLast = true;
        mScrollRect.SetObjectsToFill(cost);
        mScrollRect.RefillCells();
        if (ItemExchangeUI.Things(goods.ExChangeAId).FirstOrDefault() is { } first)
        {
            mPropItem.Init(null);
            mPropItem.SetData(first);
            mNameTxt.text = mPropItem.ShownName;
        }
        ShowExchangCD(offer, cost.Count > 0 && !cost.Exists(AwardItemCellDataModel.BeNoStatics));
    }

    /// <summary>
    /// Shows how often this exchange is still possible, or a countdown if the player or the house has to wait.
    /// </summary>
    /// <param name="hasItems">Whether the player has the items that the exchange costs.</param>
    void ShowExchangCD(TradeExchangeItemData offer, bool hasItems)
    {
        var waitingTime = mTradeDataSvr?.mTradeHousePlayerExchangedRecord.GetDataBySourceExchangeID(offer.ExchangeID);
        Countdown.End(mBuyCountTxt);
        if (waitingTime?.NextRefreshTime > GameTime.GetServerTimestamp)
            ShowCountdown(waitingTime.NextRefreshTime, "UIRedeployCD");
        else if (offer.RestExchangeCount < 1)
            ShowCountdown(offer.NextRefreshTime, "UI_RefreshTime");
        else
        {
            mBuyCountTxt.text = API.Text.GetUIString("UI_Welfare_46", offer.RestExchangeCount);
            // The button stays clickable if something is missing, because the server then says what.
            mBuyBtn.Interactable = API.Role.TradeHouseRemainingExchangeCount > 0;
            mBuyBtn.LooksDisabled = !hasItems;
        }

        void ShowCountdown(long end, string key)
        {
            mBuyBtn.Interactable = false;
            Countdown.Start(
                mBuyCountTxt,
                end,
                () => SetData(m_data),
                left =>
                    mBuyCountTxt.text = API.Text.GetUIString(
                        "StaticsFontColorRed2",
                        API.Text.GetUIString(key, Countdown.Write(left))
                    )
            );
        }
    }

    public override void Destroy()
    {
        mScrollRect.ClearCells(true);
        mPropItem.Destroy();
        base.Destroy();
    }
}
