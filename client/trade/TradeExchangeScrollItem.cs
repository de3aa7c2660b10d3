namespace Ordovan.GameLogic.UI;

/// <summary>An exchange of items that a trade house offers.</summary>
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
            SingleRequest.Send(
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
        var costItems = RewardItems.Of(goods.NeedAwardId);
        if (costItems.Count > 0)
            costItems[^1].BeLast = true;
        mScrollRect.Fill(costItems);
        if (RewardItems.Of(goods.ExChangeAId).FirstOrDefault() is { } gain)
        {
            mPropItem.Init();
            mPropItem.SetData(gain);
            mNameTxt.text = mPropItem.ShownName;
        }
        ShowExchangCD(offer, costItems.Count > 0 && !costItems.Exists(RewardItems.IsLacking));
    }

    /// <summary>
    /// Shows how often this exchange is still possible, or a countdown if the player or the house has to wait.
    /// </summary>
    /// <param name="hasItems">Whether the player has the items that the exchange costs.</param>
    void ShowExchangCD(TradeExchangeItemData offer, bool hasItems)
    {
        var exchanged = mTradeDataSvr?.mTradeHousePlayerExchangedRecord.GetDataBySourceExchangeID(offer.ExchangeID);
        var cooldownEnd = exchanged?.NextRefreshTime ?? 0;
        Countdown.End(mBuyCountTxt);
        if (cooldownEnd > GameTime.GetServerTimestamp)
            ShowCountdown(cooldownEnd, "UIRedeployCD");
        else if (offer.RestExchangeCount < 1)
            ShowCountdown(offer.NextRefreshTime, "UI_RefreshTime");
        else
        {
            // "{0} left"
            mBuyCountTxt.text = API.Text.GetUIString("UI_Welfare_46", offer.RestExchangeCount);
            // The button stays clickable if something is missing, because the server then says what.
            mBuyBtn.Interactable = API.Role.TradeHouseRemainingExchangeCount > 0;
            mBuyBtn.LooksDisabled = !hasItems;
        }

        void ShowCountdown(long endTime, string textKey)
        {
            mBuyBtn.Interactable = false;
            Countdown.Start(
                mBuyCountTxt,
                endTime,
                () => SetData(m_data),
                remainingSeconds =>
                    mBuyCountTxt.text = API.Text.GetUIString(
                        "StaticsFontColorRed2",
                        API.Text.GetUIString(textKey, Countdown.Write(remainingSeconds))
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

/// <summary>An exchange that a trade house offers.</summary>
public sealed class TradeExchangeItemData
{
    public int TradeID { get; }

    /// <summary>The position of the exchange in the list of its house, counted from 0.</summary>
    public int Row { get; }

    /// <summary>The id of the exchange in the table of exchanges.</summary>
    public int ExchangeID { get; }

    /// <summary>How often the player can still make the exchange today.</summary>
    public int RestExchangeCount { get; }

    /// <summary>The end of the day, when the exchanges are counted anew, in seconds since 1970.</summary>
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
