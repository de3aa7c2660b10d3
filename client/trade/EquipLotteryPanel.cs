namespace Ordovan.GameLogic.UI;

/// <summary>A chest, and its content once it is open.</summary>
public sealed record EquipLotteryCellData(int srcTradeID, int slot, bool obtained, string rewardID, int rewardCount)
{
    /// <summary>Whether the chest has just been opened, so that its animation must be played.</summary>
    public bool bShowEquip { get; init; }
}

/// <summary>The chests of a returned fleet. Some are free, and a few more cost silver.</summary>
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
    /// The open chests that need no animation, either because it was played or because they were open before.
    /// </summary>
    HashSet<int>? seenSlots;

    /// <summary>The list of chests, which is disabled until the server has answered.</summary>
    public SceneObject Boxes => mScrollRect.Owner;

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
        mScrollRect.SetObjectsToFill(boxes);
        if (mScrollRect.totalCount == 0)
            mScrollRect.RefillCells();
        else
            mScrollRect.RefreshCells();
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
                    var open = task.TaskIndexList.Contains(slot);
                    return new EquipLotteryCellData(task.SrcTradeID, slot, open, item, count)
                    {
                        bShowEquip = open && seenSlots?.Contains(slot) == false,
                    };
                }),
        ];

    void ShowTip(TradeHouseTaskData task)
    {
        var freeChests = task.MaxTaskFreeCount - task.TaskUsedCount;
        if (freeChests > 0)
        {
            var tip = API.Text.GetUIString("UI_Trade22", freeChests);
            mTipTxt.text = task.MaxTaskFreeCount switch
            {
                >= 4 => API.Text.GetUIString("StaticsFontColorPurple", tip),
                3 => API.Text.GetUIString("StaticsFontColorBlue", tip),
                2 => API.Text.GetUIString("StaticsFontColorGreen", tip),
                _ => tip,
            };
        }
        else
            mTipTxt.text = API.Text.GetUIString(PriceOfNext(task) > 0 ? "UI_Trade23" : "UI_Trade24");
        mProfitTxt.text = API.Text.GetUIString("UI_Trade29", task.ActualProfit);
        mProfitTxt.Owner.SetActive(task.ActualProfit > 0);
    }

    /// <summary>
    /// Returns the price of the next chest, or 0 if it is free or if the player can't open any more.
    /// </summary>
    public static int PriceOfNext(TradeHouseTaskData task)
    {
        if (task.TaskUsedCount >= SeaTrade.Boxes)
            return 0;
        var paidChests = task.TaskUsedCount - task.MaxTaskFreeCount;
        return Tables.Get<DTradeHouseDiamondSer>()?.GetByuid(paidChests + 1)?.cost ?? 0;
    }

    void ShowPrice(TradeHouseTaskData task)
    {
        var silver = API.DataService.Running<CapitalService>()?.Silver ?? 0;
        mHasSilverTxt.text = Wording.Amount(silver);
        var cost = PriceOfNext(task);
        mCostSilver.SetActive(cost > 0);
        mCostSilverTxt.text = API.Text.GetUIString(
            silver < cost ? "StaticsFontColorRed2" : "StaticsFontColorGreen",
            cost
        );
    }
}

[Layout("EquipLotteryCell")]
public sealed class EquipLotteryCell : ScrollCellBase
{
    /// <summary>Raised with the data of the chest that the player wants to open.</summary>
    public const int ON_CLICK_ITEM = 12344;

    const string AtlasName = "TreasureBox";
    const int FirstFrame = 10001;
    const int Frames = 8;
    const int FramesPerSecond = 22;
    const int RewardFrame = 3;
    const float RewardGrowthSeconds = 0.5f;

    [Child("Box")]
    CImage mBoxImg = null!;

    [Child("Box")]
    CButton mBoxBtn = null!;

    [Child("GetEffect")]
    SceneObject mBoxEffect = null!;

    [Child("PropItem")]
    PropItemBase mItem = null!;

    CImageAnimation mBoxAni = null!;

    public override void Init()
    {
        base.Init();
        mBoxAni = mBoxImg.Owner.Get<CImageAnimation>() ?? mBoxImg.Owner.Add<CImageAnimation>();
        mBoxAni.Enabled = false;
        mBoxAni.frames =
        [
            .. Enumerable
                .Range(FirstFrame, Frames)
                .Select(static frame => AtlasManager.Instance.GetSprite(AtlasName, frame.ToString()))
                .OfType<Sprite>(),
        ];
        mBoxAni.loop = false;
        mBoxAni.framerate = FramesPerSecond;
        mBoxAni.keyEvent = true;
        mBoxAni.keyIndex = RewardFrame;
        mBoxAni.On(DispatchEventDefine.SPRITE_ANIMATION_EVENT_KEY, ShowReward);
        mBoxBtn.Clicked.Add(OnClickBox);
    }

    void OnClickBox()
    {
        if (m_data is EquipLotteryCellData { obtained: false })
            Raise(ON_CLICK_ITEM, m_data);
    }

    public override void SetData(object? value)
    {
        var isOpening =
            (m_data as EquipLotteryCellData)?.slot == (value as EquipLotteryCellData)?.slot && mBoxAni.Enabled;
        base.SetData(value);
        // Don't interrupt the animation of an opening chest.
        if (value is not EquipLotteryCellData box || isOpening)
            return;
        mBoxEffect.SetActive(false);
        mItem.Owner.SetActive(box is { obtained: true, bShowEquip: false });
        mItem.Transform.LocalScale = Vector3.One;
        if (box.rewardID.Length > 0)
        {
            mItem.Init(null);
            mItem.SetData(box.rewardID, box.rewardCount);
        }
        mBoxAni.frameIndex = box is { obtained: true, bShowEquip: false } ? Frames - 1 : 0;
        if (mBoxAni.frames.ElementAtOrDefault(mBoxAni.frameIndex) is { } frame)
            mBoxImg.OverrideSprite = frame;
        if (box.bShowEquip)
            mBoxAni.Play();
    }

    void ShowReward()
    {
        mItem.Owner.SetActive(true);
        mItem.Transform.LocalScale = default;
        TweenScale.Begin(mItem.Owner, RewardGrowthSeconds, Vector3.One);
        mBoxEffect.SetActive(true);
    }

    public override void Destroy()
    {
        mBoxAni.RemoveEventListeners();
        mItem.Destroy();
        base.Destroy();
    }
}
