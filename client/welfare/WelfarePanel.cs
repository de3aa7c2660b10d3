namespace Ordovan.GameLogic.UI;

/// <summary>
/// The welfare window with gifts, exchanges and offers for money: a menu at the side, and the selected page.
/// </summary>
[Layout("WelfarePanel")]
public sealed partial class WelfarePanel : IPanel
{
    /// <summary>Raised with the menu entry that the player has chosen.</summary>
    public const int ChooseWelfareSubPanelEvent = 10001;

    /// <summary>Raised when the player collects a reward. Value: its id.</summary>
    public const int GetReward = 10003;

    /// <summary>
    /// Raised when the player wants to buy something in the shop to get the gift for the first purchase.
    /// </summary>
    public const int FirstChargeGoTo = 10004;

    /// <summary>Raised when the player buys a product. Value: its id.</summary>
    public const int Buy = 10006;

    [Child("btnClose")]
    CButton mCloseBtn = null!;

    [Child("Left/LeftScroll")]
    LoopVerticalScrollRect mActivityMenu = null!;

    [Child("CToggle")]
    CToggle mRemindBtn = null!;

    [Child("FirstCharge")]
    SceneObject mFirstCharge = null!;

    [Child("GrouthPack")]
    SceneObject mGrouthPack = null!;

    [Child("Foundation")]
    SceneObject mFoundation = null!;

    [Child("Invest")]
    SceneObject mInvest = null!;

    [Child("HeroWelfare")]
    SceneObject mHeroWelfare = null!;

    [Child("WeekReward")]
    SceneObject mWeekReward = null!;

    [Child("MonthReward")]
    SceneObject mMonthReward = null!;

    [Child("ItemExchange")]
    SceneObject mItemExchange = null!;

    [Child("CDKExchange")]
    SceneObject mCDKExchange = null!;

    [Child("FastUpgrade")]
    SceneObject mFastUpgrade = null!;

    [Child("AutoAssist")]
    SceneObject mAutoAssist = null!;

    Dictionary<WelfarePage, ISubUI> mSubParts = [];

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mActivityMenu.SetCellClass<ActivityMenuLoopScrollItem>();
        mActivityMenu.On<WelfareIndex>(ActivityMenuLoopScrollItem.AVTIVITYMENUCLICK, entry =>
            Raise(ChooseWelfareSubPanelEvent, entry)
        );
        mSubParts = new()
        {
            [WelfarePage.FirstPurchase] = new FirstChargeSubPanel(mFirstCharge),
            [WelfarePage.GrowthPacks] = new GrouthPackUI(mGrouthPack),
            [WelfarePage.GrowthFund] = new FoundationSubPanel(mFoundation),
            [WelfarePage.SavingsPlans] = new InvestSubPanel(mInvest),
            [WelfarePage.HeroTasks] = new HeroWelfare(mHeroWelfare),
            [WelfarePage.WeeklyPacks] = new WeekRewardUI(mWeekReward),
            [WelfarePage.MonthlyPacks] = new MonthRewardUI(mMonthReward),
            [WelfarePage.Exchange] = new ItemExchangeUI(mItemExchange),
            [WelfarePage.GiftCode] = new CDKExchange(mCDKExchange),
            [WelfarePage.FastUpgrade] = new FastUpgradePanel(mFastUpgrade),
            [WelfarePage.StandingOrders] = new AutoAssistPanel(mAutoAssist),
        };
        // Pass the requests of the pages on to the service.
        foreach (var page in mSubParts.Values)
        foreach (var action in new int[] { GetReward, FirstChargeGoTo, Buy })
            Forward(page, action);
        mRemindBtn.isOn = LoginOffer.QuietToday;
        mRemindBtn.onValueChanged.Add(static toggle => LoginOffer.QuietToday = toggle.isOn);
    }

    public void InitMenu(IReadOnlyList<WelfareIndex> menu, WelfareIndex chosen) =>
        ActivityMenuLoopScrollItem.Fill(
            mActivityMenu,
            menu.Select(entry => new MenuEntry(entry, entry.WelfareName, entry.BeRed, entry == chosen)).ToList()
        );

    public void ChooseSubPanel(WelfarePage subPanel, VarStore varStore)
    {
        mRemindBtn.Owner.SetActive(
            subPanel is WelfarePage.FirstPurchase or WelfarePage.GrowthFund or WelfarePage.SavingsPlans
        );
        foreach (var (kind, page) in mSubParts)
            if (kind == subPanel)
                page.Open(varStore);
            else if (page.Active)
                page.Close();
    }

    /// <summary>Sorts rewards so that those ready to collect come first.</summary>
    public static List<WelfareActivity> Sorted(IEnumerable<WelfareActivity> rows) =>
        [
            .. rows.OrderBy(static row => row.State == GetAwardState.ACT_AWARD_STATE_CAN ? 0 : 1)
                .ThenBy(static row => row.ID),
        ];

    public override void OnDestroy()
    {
        foreach (var page in mSubParts.Values)
            page.OnDestroy();
        base.OnDestroy();
    }
}
