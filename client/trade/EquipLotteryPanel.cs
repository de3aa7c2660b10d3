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

    public void UpdateUI(TradeHouseTaskData task)
    {
        var boxes = GetEquipLotteryDataList(task);
        seenSlots = [.. task.TaskIndexList];
        mScrollRect.Renew(boxes);
        ShowTip(task);
        ShowPrice(task);
    }

    List<EquipLotteryCellData> GetEquipLotteryDataList(TradeHouseTaskData task) =>
        [
            .. Enumerable
                .Range(0, SeaTrade.Boxes)
                .Select(slot =>
                {
                    var (item, count) = task.ItemGroupDic.GetValueOrDefault(slot, ("", 0));
                    var isOpen = task.TaskIndexList.Contains(slot);
                    return new EquipLotteryCellData(task.SrcTradeID, slot, isOpen, item, count)
                    {
                        bShowEquip = isOpen && seenSlots?.Contains(slot) == false,
                    };
                }),
        ];

    void ShowTip(TradeHouseTaskData task)
    {
        if (task.FreeBoxes > 0)
        {
            var tip = API.Text.GetUIString("UI_Trade22", task.FreeBoxes); // "Free boxes: {0}"
            // Colour the text by the number of free boxes. A better offer has more of them, and a merchant's skill can
            // add some.
            mTipTxt.text = task.MaxTaskFreeCount switch
            {
                >= 4 => API.Text.GetUIString("StaticsFontColorPurple", tip),
                3 => API.Text.GetUIString("StaticsFontColorBlue", tip),
                2 => API.Text.GetUIString("StaticsFontColorGreen", tip),
                _ => tip,
            };
        }
        else
            // "The next box costs"
            mTipTxt.text = API.Text.GetUIString(PriceOfNext(task) > 0 ? "UI_Trade23" : SeaTrade.NoBoxesLeft);
        mProfitTxt.text = API.Text.GetUIString("UI_Trade29", task.ActualProfit); // "Gain: {0} copper"
        mProfitTxt.Owner.SetActive(task.ActualProfit > 0);
    }

    /// <summary>
    /// Returns the price of the next box, or 0 if it is free or if the player can't open any more.
    /// </summary>
    public static int PriceOfNext(TradeHouseTaskData task)
    {
        if (task.TaskUsedCount >= SeaTrade.Boxes)
            return 0;
        var box = SeaTrade.NextPaidBox(task.MaxTaskFreeCount, task.TaskUsedCount);
        return Tables.Get<DTradeHouseDiamondSer>()?.GetByuid(box)?.cost ?? 0;
    }

    void ShowPrice(TradeHouseTaskData task)
    {
        mHasSilverTxt.text = Wording.Amount(CapitalService.OwnSilver);
        var cost = PriceOfNext(task);
        mCostSilver.SetActive(cost > 0);
        mCostSilverTxt.text = API.Text.GetUIString(
            CapitalService.OwnSilver < cost ? "StaticsFontColorRed2" : "StaticsFontColorGreen",
            cost
        );
    }
}
