namespace Ordovan.GameLogic.UI;

/// <summary>An exchange that a trade house offers.</summary>
public sealed class TradeExchangeItemData
{
    public int Row { get; }
    public int ExchangeID { get; }
    public int RestExchangeCount { get; }

    /// <summary>The server time at which the number of exchanges is reset.</summary>
    public long NextRefreshTime { get; }
    public int TradeID { get; }

    public TradeExchangeItemData(int tradeID, VarStore args, ref int at)
    {
        TradeID = tradeID;
        Row = args.GetInt(at);
        ExchangeID = args.GetInt(at + 1);
        RestExchangeCount = args.GetInt(at + 2);
        NextRefreshTime = args.GetInt64(at + 3);
        at += 4;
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
        var known = mScroll.totalCount == list.Count;
        mEmpty.SetActive(list.Count == 0);
        mScroll.SetObjectsToFill(list);
        if (known)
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
        InsertDialogContent(Wording.Said(API.Text.GetUIString("UI_ExchangeCountToday"), count), true);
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
    void ShowExchangCD(TradeExchangeItemData offer, bool enough)
    {
        var rest = mTradeDataSvr
            ?.mTradeHousePlayerExchangedRecord.GetDataBySourceExchangeID(offer.ExchangeID)
            ?.NextRefreshTime
            ?? 0;
        Countdown.End(mBuyCountTxt);
        if (rest > GameTime.GetServerTimestamp)
            Wait(rest, "UIRedeployCD");
        else if (offer.RestExchangeCount < 1)
            Wait(offer.NextRefreshTime, "UI_RefreshTime");
        else
        {
            mBuyCountTxt.text = API.Text.GetUIString("UI_Welfare_46", offer.RestExchangeCount);
            // The button stays clickable if something is missing, because the server then says what.
            mBuyBtn.Interactable = API.Role.TradeHouseRemainingExchangeCount > 0;
            mBuyBtn.LooksDisabled = !enough;
        }

        void Wait(long until, string key)
        {
            mBuyBtn.Interactable = false;
            Countdown.Start(
                mBuyCountTxt,
                until,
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
