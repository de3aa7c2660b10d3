namespace Ordovan.GameLogic.UI;

/// <summary>A page with packs that can be bought a few times a week or a month.</summary>
public abstract class WeekMonthRewardUIBase(SceneObject go) : ISubUI(go)
{
    [Child("Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("Empty")]
    SceneObject mEmpty = null!;

    protected abstract List<WeekMonthReward> Packs(WelfarePanelParams state);

    public override void OnStart()
    {
        base.OnStart();
        mScroll.SetCellClass<WeekMonthRewardScrollItem>();
        Forward(mScroll, WelfarePanel.Buy);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        if (store?.Get<WelfarePanelParams>() is not { } state)
            return;
        var packs = Packs(state);
        mEmpty.SetActive(packs.Count == 0);
        mScroll.Renew(packs);
    }
}

/// <summary>The page with the packs that can be bought each week.</summary>
[Layout("WelfarePanel", "WeekReward")]
public sealed class WeekRewardUI(SceneObject go) : WeekMonthRewardUIBase(go)
{
    protected override List<WeekMonthReward> Packs(WelfarePanelParams state) => state.WeekReward;
}

/// <summary>The page with the packs that can be bought each month.</summary>
[Layout("WelfarePanel", "MonthReward")]
public sealed class MonthRewardUI(SceneObject go) : WeekMonthRewardUIBase(go)
{
    protected override List<WeekMonthReward> Packs(WelfarePanelParams state) => state.MonthReward;
}

/// <summary>A pack with its contents, its price, and how many the player can still buy.</summary>
[Layout("WeekMonthRewardScrollItem")]
public sealed class WeekMonthRewardScrollItem : ScrollCellBase
{
    [Child("name")]
    CText mName = null!;

    [Child("buyCounts")]
    CText mCounts = null!;

    [Child("ItemScroll")]
    LoopHorizontalScrollRect mItems = null!;

    [Child("BtnBuy")]
    CButton mBuy = null!;

    [Child("BtnBuy/Text")]
    CText mPrice = null!;

    public override void Init()
    {
        base.Init();
        mItems.SetCellClass<ActivityAwardLoopScrollItem>();
        mBuy.Clicked.Add(() =>
        {
            if (m_data is WeekMonthReward pack)
                Raise(WelfarePanel.Buy, pack.shopItemID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not WeekMonthReward pack)
            return;
        var left = API.Text.GetUIString("UI_Welfare_BuyRestCount", pack.reNum);
        mCounts.text = pack.reNum < 1 ? API.Text.GetUIString("StaticsFontColorRed2", left) : left;
        mBuy.Interactable = pack.statusOK;
        mItems.Fill(RewardItems.Of(pack.rewardID.ToString()));
        mName.text = Helper.shopHelper.FindProduct(pack.shopItemID)?.NameNow ?? "";
        mPrice.text = GamePay.PriceOf(pack.shopItemID);
    }

    public override void Destroy()
    {
        mItems.ClearCells(true);
        base.Destroy();
    }
}
