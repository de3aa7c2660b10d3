using static Common.GetAwardState;
using static Common.RedNoteType;
using static Ordovan.GameLogic.RedPoint.RedPointType;
using static Ordovan.GameLogic.UI.WelfarePage;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the welfare window. Pages of products that aren't sold here are hidden, except for a growth fund or a
/// savings plan that the player has already bought.
/// </summary>
public sealed partial class WelfarePanelService : WindowService<WelfarePanel>
{
    /// <summary>The page and the product with which the window opens.</summary>
    /// <param name="Page">The page to show first. Without one, the service chooses a page.</param>
    /// <param name="Product">The id of the product to show on the page, or empty.</param>
    public sealed record Arguments(WelfarePage Page = WelfarePage.None, string Product = "");

    WelfarePanelParams mWelfarePanelParams = new();
    WelfarePage chosenPage = WelfarePage.None;

    /// <summary>Whether the server has sent everything that the menu depends on.</summary>
    bool hasAllData;

    protected override void OnStart(VarStore? varStore)
    {
        var arguments = varStore?.Get<Arguments>() ?? new();
        mWelfarePanelParams = new() { mItemID = arguments.Product };
        hasAllData = false;
        chosenPage = arguments.Page;
        Receive<PayoutList>(SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_LIST, OnPayouts);
        Receive<CollectedPayout>(SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_GET, OnCollected);
        Receive(SC_LOGIN_REWARD.SC_LOGIN_PAY_REWARD_NOTIFY, static () =>
            Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_LIST)
        );
        Receive<PackOffers>(SC_LOGIN_REWARD.SC_ONE_WEEK_REWARD_LIST, list =>
        {
            mWelfarePanelParams.WeekReward = ReadPacks(list);
            ShowPage();
        });
        Receive<PackOffers>(SC_LOGIN_REWARD.SC_ONE_MONTY_REWARD_LIST, list =>
        {
            mWelfarePanelParams.MonthReward = ReadPacks(list);
            ShowPage();
        });
        // The server answers the requests in their order, and this was the last one.
        Receive<PackOffers>(SC_LOGIN_REWARD.SC_LEVELUP_REWARD_LIST, list =>
        {
            mWelfarePanelParams.GrouthReward = ReadPacks(list);
            hasAllData = true;
            ShowPage();
        });
        // Ask for the list again when a reward becomes ready or has been collected.
        foreach (
            var step in new S2C_NOTIFY_TYPE[]
            {
                S2C_NOTIFY_TYPE.NEW_NOTIFY_WELFARE_FOUNDATION,
                S2C_NOTIFY_TYPE.NEW_NOTIFY_WELFARE_INVEST,
            }
        )
            Receive(step, static () => Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_LIST));
        Listen(EventDefine.OnRedPointChange, _ => ShowMenu());
        if (API.DataService.Running<RedPointDataService>() is { } marks)
            ListenTo(marks, RedPointDataService.RedDispatcherE, _ => ShowMenu());
        Request(RequestData);
    }

    protected override void OnPanel(WelfarePanel panel)
    {
        panel.On<WelfareIndex>(WelfarePanel.ChooseWelfareSubPanelEvent, entry =>
        {
            chosenPage = entry.Page;
            ShowPage();
        });
        panel.On<int>(WelfarePanel.GetReward, static reward =>
            Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_GET, reward)
        );
        panel.On(WelfarePanel.FirstChargeGoTo, static () =>
        {
            if (Helper.shopHelper.HasStore)
                API.UIService.Open<ShopPanelService>();
        });
        panel.On<string>(WelfarePanel.Buy, static product =>
            Helper.Sdk.Gamepay.Pay(Helper.shopHelper.FindProduct(product))
        );
    }

    protected override void OnShown(WelfarePanel panel) => ShowPage();

    static void RequestData()
    {
        foreach (
            var list in new CS_LOGIN_REWARD[]
            {
                CS_LOGIN_REWARD.CS_LOGIN_PAY_REWARD_LIST,
                CS_LOGIN_REWARD.CS_ONE_WEEK_REWARD_LIST,
                CS_LOGIN_REWARD.CS_ONE_MONTY_REWARD_LIST,
                CS_LOGIN_REWARD.CS_LEVELUP_REWARD_LIST,
            }
        )
            Helper.Net.Send(list);
    }

    // ---------- the menu

    List<WelfareIndex> CreateMenu()
    {
        var state = mWelfarePanelParams;
        var menu = new List<WelfareIndex>();
        if (
            IsEnabled(SWITCH_FUNCTION.SWITCH_FUNCTION_FRISTCHARGE)
            && state.FirstChargeData.Exists(static row => row.State != ACT_AWARD_STATE_GOT)
        )
            Add("UI_Welfare_02", FirstPurchase, RNT_FIRST_PAY, RED_TYPE_WELFARE_FIRST_PAY); // "First purchase"
        if (state.GrouthReward.Exists(static pack => pack.statusOK))
            Add("UI_Welfare_GrouthPack", GrowthPacks, RNT_SUPER_WELFARE);
        if (IsEnabled(SWITCH_FUNCTION.SWITCH_FUNCTION_FOUNDATION) && (state.Foundation || IsSold(PayOffers.Fund)))
            Add("UI_Welfare_03", GrowthFund, RNT_GROWING_FUND, RED_TYPE_WELFARE_FOUNDATION); // "Growth fund"
        if (
            IsEnabled(SWITCH_FUNCTION.SWITCH_FUNCTION_INVEST)
            && (state.Invest1 || state.Invest2 || IsSold(PayOffers.SmallPlan) || IsSold(PayOffers.GreatPlan))
        )
            Add("UI_Welfare_04", SavingsPlans, RNT_INVEST_WELFARE, RED_TYPE_WELFARE_INVEST); // "Savings"
        Add("HeroWelfare001", HeroTasks, redPoint: RED_TYPE_WELFARE_ACTIVITY); // "Hero packs"
        if (state.WeekReward.Count > 0)
            Add("UI_Welfare_WeekPack", WeeklyPacks, RNT_WEEK_WELFARE);
        if (state.MonthReward.Count > 0)
            Add("UI_Welfare_MonthPack", MonthlyPacks, RNT_MONTH_WELFARE);
        Add("UI_Welfare_44", Exchange, RNT_EXCHANEG_SHOP, RED_TYPE_WELFARE_EXCHANGE); // "Exchange"
        // Hide gift codes while an app store reviews the program: the store allows no goods from elsewhere.
        if (IsEnabled(SWITCH_FUNCTION.SWITCH_FUNCTION_EXCHANGE_ITEM_CARD) && !Config.isVerifyVersion)
            Add("UI_Welfare_30", GiftCode); // "Gift code"
        if (IsSold(PayOffers.FastUpgrade))
            Add("UI_Welfare_49", FastUpgrade); // "Quick rise"
        if (IsSold(PayCards.Orders))
            Add("UI_Welfare_40", StandingOrders); // "Standing orders"
        return menu;

        void Add(
            string name,
            WelfarePage page,
            RedNoteType mark = RNT_NONE,
            RedPointType redPoint = RedPointType.NONE
        ) => menu.Add(new(name, page, mark, redPoint));

        static bool IsEnabled(SWITCH_FUNCTION page) => API.GameFunc.GetGameFuncSate(page);
        static bool IsSold(string product) =>
            Helper.shopHelper.HasStore && Helper.shopHelper.FindProduct(product) is not null;
    }

    /// <summary>
    /// Returns the page to open first, preferably one with a red point. Without a shop, it is always the page with the
    /// hero packs.
    /// </summary>
    static WelfarePage GetFirstSubPanel(List<WelfareIndex> menu)
    {
        if (!Helper.shopHelper.HasStore)
            return HeroTasks;
        if (menu.Find(static entry => entry.BeRed) is { } markedEntry)
            return markedEntry.Page;
        var first = menu[0].Page;
        return first is FirstPurchase or GrowthPacks ? first : HeroTasks;
    }

    /// <summary>
    /// Returns the entry to show. That is the first one as long as the wanted page isn't listed, which may change with
    /// the server's answers.
    /// </summary>
    WelfareIndex GetShownEntry(List<WelfareIndex> menu)
    {
        var page = chosenPage == WelfarePage.None ? GetFirstSubPanel(menu) : chosenPage;
        return menu.Find(entry => entry.Page == page) ?? menu[0];
    }

    void ShowPage()
    {
        if (Shown is not { } panel)
            return;
        var menu = CreateMenu();
        var chosen = GetShownEntry(menu);
        panel.InitMenu(menu, chosen);
        panel.ChooseSubPanel(chosen.Page, VarStores.Of(mWelfarePanelParams));
        if (!hasAllData)
            return;
        if (chosenPage == WelfarePage.None)
            chosenPage = chosen.Page;
        if (RedPointDataService.IsNew(chosen.RedNoteType))
            RedPointDataService.MarkSeen(chosen.RedNoteType);
    }

    void ShowMenu()
    {
        var menu = CreateMenu();
        Shown?.InitMenu(menu, GetShownEntry(menu));
    }

    // ---------- server messages

    void OnPayouts(PayoutList payouts)
    {
        var state = mWelfarePanelParams;
        state.FirstCharge = payouts.HasPaid;
        state.Foundation = payouts.HasFund;
        state.Invest1 = payouts.HasSmallPlan;
        state.Invest2 = payouts.HasGreatPlan;
        state.ClientInvestData68 = GetWelfareActivityByType(PayoutKind.SmallPlan);
        state.ClientInvestData168 = GetWelfareActivityByType(PayoutKind.GreatPlan);
        state.FirstChargeData = FindPayouts(payouts.FirstGift);
        state.FoundationData = FindPayouts(payouts.Fund);
        state.InvestData = FindPayouts(payouts.Plans);
        ShowPage();
    }

    void OnCollected(CollectedPayout collected)
    {
        var rows = collected.Purchase switch
        {
            PayoutKind.SmallPlan or PayoutKind.GreatPlan => mWelfarePanelParams.InvestData,
            PayoutKind.GrowthFund => mWelfarePanelParams.FoundationData,
            PayoutKind.FirstPurchase => mWelfarePanelParams.FirstChargeData,
            _ => [],
        };
        var index = rows.FindIndex(row => row.ID == collected.Payout.Id);
        if (index >= 0)
        {
            rows[index] = rows[index] with { State = collected.Payout.State };
            if (collected.Payout.IsGiven)
                API.CommonUI.ShowAwardPanel([rows[index].AwardStr]);
        }
        ShowPage();
    }

    static List<WeekMonthReward> ReadPacks(PackOffers list) =>
        [
            .. list.Packs.Select(
                static (pack, index) => new WeekMonthReward(pack.Award, pack.Product, pack.State, pack.Left, index)
            ),
        ];

    /// <summary>Returns the payouts that the client's table knows.</summary>
    static List<WelfareActivity> FindPayouts(params IEnumerable<Payout> payouts) =>
        [.. payouts.Select(GetWelfareActivity).OfType<WelfareActivity>()];

    /// <summary>Returns a payout as a row of the window, or null if the client's table doesn't know it.</summary>
    static WelfareActivity? GetWelfareActivity(Payout payout) =>
        Tables.Get<DLoginRewardSerializer>()?.GetLoginRewardByID(payout.Id) is { } row
            ? Describe(row, payout.State)
            : null;

    /// <summary>Returns all payouts of a purchase, as rows that can't be collected yet.</summary>
    static List<WelfareActivity> GetWelfareActivityByType(PayoutKind purchase) =>
        [
            .. (Tables.Get<DLoginRewardSerializer>()?.GetPayouts(purchase) ?? []).Select(static row =>
                Describe(row, ACT_AWARD_STATE_CANNOT)
            ),
        ];

    static WelfareActivity Describe(DLoginRewardInfo row, GetAwardState state) =>
        new(row.ID, (PayoutKind)Tolerant.Int(row.Type), row.Day, row.RewardID, RewardItems.Of(row.RewardID), state);
}
