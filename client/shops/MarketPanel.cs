namespace Ordovan.GameLogic.UI;

/// <summary>The offers of a city's market, and the time until the next ones.</summary>
[Layout("MarketPanel")]
public sealed class MarketPanel : GoodsPanel
{
    [Child("ConfirmPurchasePanel")]
    SceneObject mConfirm = null!;

    [Child("FF/OpenPart/MaxCount")]
    SceneObject mMaxCount = null!;

    [Child("FF/Mall")]
    CButton mMall = null!;

    /// <summary>The times of day at which new offers come for free, in seconds after midnight.</summary>
    List<int> FreshList = [];

    /// <summary>What new offers cost in silver: the first time on a day, the second time, and so on.</summary>
    List<int> FreshCost = [];

    /// <summary>The state of the market when the window opens.</summary>
    /// <param name="NewGoodsBoughtToday">How often the player has bought new offers in this city today.</param>
    /// <param name="Goods">The current offers.</param>
    public sealed record Arguments(int NewGoodsBoughtToday, List<CShopItemInfo> Goods);

    protected override SceneObject ConfirmRoot => mConfirm;

    public override void OnStart()
    {
        base.OnStart();
        mMall.Owner.SetActive(MallPanelService.IsOpen);
        mMall.Clicked.Add(static () => API.UIService.Open<MallPanelService>());
        FreshList = MarketRules.ReadTimes(API.Text.GetGameConfigString(MarketRules.TimesSetting));
        FreshCost = MarketRules.ReadPrices(API.Text.GetGameConfigString(MarketRules.PricesSetting));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        API.DataService.Running<GuideDataService>()?.Visit("Market");
        SetTime();
        if (varStore?.Get<Arguments>() is not { } offers)
            return;
        SetFreshCost(offers.NewGoodsBoughtToday);
        FreshGrid(offers.Goods);
    }

    /// <summary>Shows the price of new offers, or that the player can't buy any more today.</summary>
    /// <param name="count">How often the player has bought new offers in this city today.</param>
    public void SetFreshCost(int count)
    {
        var price = MarketRules.PriceOfNewGoods(FreshCost, count);
        mFresh.Owner.SetActive(price is not null);
        mMaxCount.SetActive(price is null);
        if (price is not { } silver)
            return;
        var ownSilver = CapitalService.OwnSilver;
        mFreshCost.text = ShopGoods.WritePrice(silver, ownSilver);
        mFresh.Interactable = ownSilver >= silver;
    }

    /// <summary>
    /// Plays the market's sound and counts down to the next free offers. When they have come, does the same for the
    /// offers after them.
    /// </summary>
    void SetTime()
    {
        API.Sound.PlayUIAudio("UI_OpenMarket");
        Countdown.Start(
            mTimer,
            GameTime.GetServerTimestamp + GetLastFreshTime(),
            SetTime,
            // "New goods in {0}"
            left => mTimer.text = API.Text.GetUIString("UIMarketPanel003", Countdown.Write(left))
        );
    }

    /// <summary>Returns the seconds until the next free offers.</summary>
    int GetLastFreshTime() => MarketRules.SecondsToNext(FreshList, GameTime.PassedTodaySeconds);
}
