namespace Ordovan.GameLogic.UI;

/// <summary>The boxes of a returned fleet. Some are free, and a few more cost silver.</summary>
[Layout("EquipLotteryPanel")]
public sealed class EquipLotteryPanel : IPanel
{
    /// <summary>Raised when the player wants to see what can be won.</summary>
    public const int CLICK_PREVIEW = 1;

    [Child("Area/Close")]
    CButton mBtnClose = null!;

    [Child("btnTip")]
    CButton mBtnTip = null!;

    [Child("ItemScroll")]
    LoopHorizontalScrollRect mScrollRect = null!;

    [Child("Tip")]
    CText mTipTxt = null!;

    [Child("Benefit")]
    CText mProfitTxt = null!;

    [Child("Area/Silver/Text")]
    CText mHasSilverTxt = null!;

    [Child("Area/Silver/Add")]
    CButton mOnClickAdd = null!;

    [Child("CostSilver")]
    SceneObject mCostSilver = null!;

    [Child("CostSilver/Text")]
    CText mCostSilverTxt = null!;

    /// <summary>
    /// The open boxes that need no animation, either because it was played or because they were open before.
    /// </summary>
    HashSet<int>? seenSlots;

    /// <summary>The list of boxes, which is disabled until the server has answered.</summary>
    public SceneObject BoxList => mScrollRect.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnTip.Clicked.Add(() => Raise(CLICK_PREVIEW));
        mOnClickAdd.Owner.SetActive(Helper.shopHelper.HasStore);
        mOnClickAdd.Clicked.Add(static () => API.UIService.Open<ShopPanelService>());
        mScrollRect.SetCellClass<EquipLotteryCell>();
        Forward(mScrollRect, EquipLotteryCell.ON_CLICK_ITEM);
    }

    public void UpdateUI(TradeHouseTaskData trade)
    {
        var boxes = GetEquipLotteryDataList(trade);
        seenSlots = [.. trade.TaskIndexList];
        mScrollRect.Renew(boxes);
        ShowTip(trade);
        ShowPrice(trade);
    }

    List<EquipLotteryCellData> GetEquipLotteryDataList(TradeHouseTaskData trade) =>
        [
            .. Enumerable
                .Range(0, SeaTrade.Boxes)
                .Select(slot =>
                {
                    var (item, count) = trade.ItemGroupDic.GetValueOrDefault(slot, ("", 0));
                    var isOpen = trade.TaskIndexList.Contains(slot);
                    return new EquipLotteryCellData(trade.SrcTradeID, slot, isOpen, item, count)
                    {
                        bShowEquip = isOpen && seenSlots?.Contains(slot) == false,
                    };
                }),
        ];

    void ShowTip(TradeHouseTaskData trade)
    {
        if (trade.FreeBoxes > 0)
        {
            var tip = API.Text.GetUIString("UI_Trade22", trade.FreeBoxes); // "Free boxes: {0}"
            // Colour the text by the number of free boxes. A better offer has more of them, and a merchant's skill can
            // add some.
            mTipTxt.text = trade.MaxTaskFreeCount switch
            {
                >= 4 => API.Text.GetUIString("StaticsFontColorPurple", tip),
                3 => API.Text.GetUIString("StaticsFontColorBlue", tip),
                2 => API.Text.GetUIString("StaticsFontColorGreen", tip),
                _ => tip,
            };
        }
        else
            // "The next box costs"
            mTipTxt.text = API.Text.GetUIString(PriceOfNext(trade) > 0 ? "UI_Trade23" : SeaTrade.NoBoxesLeft);
        mProfitTxt.text = API.Text.GetUIString("UI_Trade29", trade.ActualProfit); // "Gain: {0} copper"
        mProfitTxt.Owner.SetActive(trade.ActualProfit > 0);
    }

    /// <summary>
    /// Returns the price of the next box, or 0 if it is free or if the player can't open any more.
    /// </summary>
    public static int PriceOfNext(TradeHouseTaskData trade)
    {
        if (trade.TaskUsedCount >= SeaTrade.Boxes)
            return 0;
        var box = SeaTrade.NextPaidBox(trade.MaxTaskFreeCount, trade.TaskUsedCount);
        return Tables.Get<DTradeHouseDiamondSer>()?.GetByuid(box)?.cost ?? 0;
    }

    void ShowPrice(TradeHouseTaskData trade)
    {
        mHasSilverTxt.text = Wording.Amount(CapitalService.OwnSilver);
        var cost = PriceOfNext(trade);
        mCostSilver.SetActive(cost > 0);
        mCostSilverTxt.text = API.Text.GetUIString(
            CapitalService.OwnSilver < cost ? "StaticsFontColorRed2" : "StaticsFontColorGreen",
            cost
        );
    }
}
