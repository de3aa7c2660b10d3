namespace Ordovan.GameLogic.UI;

/// <summary>
/// The welfare window with gifts, exchanges and offers for money: a menu at the side, and the selected page.
/// </summary>
[Layout("WelfarePanel")]
public sealed class WelfarePanel : IPanel
{
    /// <summary>The pages of the window.</summary>
    public enum SubPanel
    {
        None = -1,

        /// <summary>The bonus for the first purchase.</summary>
        FirstCharge = 0,

        /// <summary>The growth packs, which open as the player's heroes gain levels.</summary>
        GrouthReward = 1,

        /// <summary>The growth fund, which pays out as the player gains levels.</summary>
        GrouthFoundation = 2,

        /// <summary>The savings plans, which pay out day by day.</summary>
        Invest = 3,

        /// <summary>The hero tasks, which are rewarded with hero packs.</summary>
        HeroWelfare = 4,

        /// <summary>The packs that can be bought again each week.</summary>
        WeekReward = 5,

        /// <summary>The packs that can be bought again each month.</summary>
        MonthReward = 6,

        /// <summary>The page where the player exchanges items.</summary>
        ExchangeItem = 7,

        /// <summary>The form for gift codes.</summary>
        CDKExchange = 8,

        /// <summary>The offer that immediately raises one hero to a certain level.</summary>
        FastUpgrade = 9,

        /// <summary>The offer of standing orders, which armies repeat by themselves.</summary>
        AutoAssist = 10,
    }

    /// <summary>Raised with the menu entry that the player has chosen.</summary>
    public const int ChooseWelfareSubPanelEvent = 10001;

    /// <summary>The request to collect a reward, with the reward's id.</summary>
    public const int GetReward = 10003;

    /// <summary>
    /// Raised when the player wants to buy something in the shop to get the gift for the first purchase.
    /// </summary>
    public const int FirstChargeGoTo = 10004;

    /// <summary>The request to buy a product, with the product's id.</summary>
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

    Dictionary<SubPanel, ISubUI> mSubParts = [];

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
            [SubPanel.FirstCharge] = new FirstChargeSubPanel(mFirstCharge),
            [SubPanel.GrouthReward] = new GrouthPackUI(mGrouthPack),
            [SubPanel.GrouthFoundation] = new FoundationSubPanel(mFoundation),
            [SubPanel.Invest] = new InvestSubPanel(mInvest),
            [SubPanel.HeroWelfare] = new HeroWelfare(mHeroWelfare),
            [SubPanel.WeekReward] = new WeekRewardUI(mWeekReward),
            [SubPanel.MonthReward] = new MonthRewardUI(mMonthReward),
            [SubPanel.ExchangeItem] = new ItemExchangeUI(mItemExchange),
            [SubPanel.CDKExchange] = new CDKExchange(mCDKExchange),
            [SubPanel.FastUpgrade] = new FastUpgradePanel(mFastUpgrade),
            [SubPanel.AutoAssist] = new AutoAssistPanel(mAutoAssist),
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

    public void ChooseSubPanel(SubPanel subPanel, VarStore varStore)
    {
        mRemindBtn.Owner.SetActive(subPanel is SubPanel.FirstCharge or SubPanel.GrouthFoundation or SubPanel.Invest);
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
