namespace Ordovan.GameLogic.UI;

/// <summary>The page for exchanging items. Each offer can be used a limited number of times a day.</summary>
[Layout("WelfarePanel", "ItemExchange")]
public sealed class ItemExchangeUI(SceneObject go) : ISubUI(go)
{
    readonly ExchangeRecord mExchangeRecord = new();

    [Child("Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("RewardReview")]
    SceneObject mRewardReview = null!;

    RewardReview? review;

    public override void OnStart()
    {
        base.OnStart();
        mScroll.SetCellClass<ItemExchangeScrollItem>();
        mScroll.On<ExchangeItemData>(ItemExchangeScrollItem.Review, OnReview);
        review = new(mRewardReview);
        Subscriptions.Keep(mExchangeRecord, Show);
        // Refresh the rows when the player's belongings change, because they show which offers the player can afford.
        Subscriptions.ListenToAll(
            () => mScroll.RefreshCells(),
            EventDefine.CapitalRecord_Change,
            EventDefine.MaterialInfoDataView_Change,
            EventDefine.ResourceRecord_Change
        );
        Subscriptions.Receive<CompletedExchange>(ServerMsgDefine.SERVER_CUSTOMMSG_EXCHANGE_SUCCEED, exchange =>
        {
            if (GetOffer(mExchangeRecord.GetExchangeDataByRow(exchange.Row)) is { } offer)
                API.CommonUI.ShowAwardPanel([offer.ExChangeAId]);
        });
    }

    public static ExChangeInfo? GetOffer(ExchangeItemData? row) =>
        row is null ? null : Tables.Get<ExChangeInfoSerializer>()?.GetExChangeInfo(row.ExchangeID);

    void Show() => mScroll.Renew(mExchangeRecord.Data);

    public override void Open(VarStore? store)
    {
        // The window also opens the page again to refresh it, while the player may be looking at an offer.
        if (!Active)
            review?.Close();
        base.Open(store);
        API.RedPoint.MarkSeen(RedPointType.RED_TYPE_WELFARE_EXCHANGE, API.Role.LoginDays);
        Show();
    }

    void OnReview(ExchangeItemData row)
    {
        if (GetOffer(row) is { } offer)
            review?.Open(RewardItems.Of(offer.ExChangeAId));
    }

    public override void OnDestroy()
    {
        review?.Destroy();
        base.OnDestroy();
    }
}

/// <summary>An offer to exchange items: the price, and the first item that the player gets.</summary>
[Layout("ItemExchangeScrollItem")]
public sealed class ItemExchangeScrollItem : ScrollCellBase
{
    /// <summary>Raised with the row's data when the player wants to see what the offer contains.</summary>
    public const int Review = 2007;

    [Child("ItemScroll1")]
    LoopHorizontalScrollRect mCost = null!;

    [Child("PropItem")]
    PropItemBase mItem = null!;

    [Child("name")]
    CText mName = null!;

    [Child("buyCounts")]
    CText mCounts = null!;

    [Child("BtnBuy")]
    LateButton mBuy = null!;

    public override void Init()
    {
        base.Init();
        mCost.SetCellClass<ExActivityAwardLoopScrollItem>();
        mBuy.Clicked.Add(() =>
        {
            if (m_data is not ExchangeItemData row)
                return;
            SingleRequest.Send(
                mBuy.Owner,
                () => row.CurrentTimes,
                () => Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_EXCHANGE, row.Row),
                UISoundCode.system_buy_sure
            );
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ExchangeItemData row)
            return;
        mCounts.text = API.Text.GetUIString("UI_Welfare_46", row.TimesLeft); // "{0} left"
        var offer = ItemExchangeUI.GetOffer(row);
        var cost = offer is null ? [] : RewardItems.Of(offer.NeedAwardId);
        if (cost.Count > 0)
            cost[^1].BeLast = true;
        mCost.Fill(cost);
        mBuy.Interactable = row.TimesLeft > 0;
        // LateButton ignores a click right after these values have changed, so that a double-click exchanges only once.
        mBuy.Meaning = (row.ExchangeID, row.TimesLeft);
        mBuy.LooksDisabled = cost.Exists(RewardItems.IsLacking);
        if (offer is null || RewardItems.Of(offer.ExChangeAId).FirstOrDefault() is not { } first)
            return;
        mItem.Init(() => Raise(Review, m_data));
        mItem.SetData(first);
        mName.text = mItem.ShownName;
    }

    public override void Destroy()
    {
        mCost.ClearCells(true);
        mItem.Destroy();
        base.Destroy();
    }
}

/// <summary>A part of a price, such as an item or money. It is grey if the player has too little.</summary>
[Layout("ExActivityAwardLoopScrollItem")]
public sealed class ExActivityAwardLoopScrollItem : ScrollCellBase
{
    [Child("PropItem")]
    PropItemBase mItem = null!;

    [Child("CText")]
    SceneObject mPlus = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AwardItemData part)
            return;
        mItem.Init();
        mItem.SetData(part);
        mItem.SetStatus(RewardItems.IsLacking(part));
        mPlus.SetActive(!part.BeLast);
    }

    public override void Destroy()
    {
        mItem.Destroy();
        base.Destroy();
    }
}
