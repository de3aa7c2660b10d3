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

    /// <summary>The prices of new offers: the first time on a day, the second time, and so on. In silver.</summary>
    List<int> FreshCost = [];

    /// <summary>The times of day at which new offers come for free, in seconds after midnight.</summary>
    List<int> FreshList = [];

    /// <summary>The state of the market when the window opens.</summary>
    /// <param name="TimesRefreshed">How often the player has bought new offers today.</param>
    /// <param name="Goods">The current offers.</param>
    public sealed record Arguments(int TimesRefreshed, List<CShopItemInfo> Goods);

    protected override SceneObject ConfirmRoot => mConfirm;

    public override void OnStart()
    {
        base.OnStart();
        mMall.Owner.SetActive(MallPanelService.IsOpen);
        mMall.Clicked.Add(static () => API.UIService.Open<MallPanelService>());
        FreshCost = API.StringHelper.SplitInt(API.Text.GetGameConfigString("FreshMarketCost"), ',');
        FreshList = MarketTimes.Read(API.Text.GetGameConfigString(MarketTimes.Setting));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        API.DataService.Running<GuideDataService>()?.Visit("Market");
        SetTime();
        if (varStore?.Get<Arguments>() is not { } offers)
            return;
        SetFreshCost(offers.TimesRefreshed);
        FreshGrid(offers.Goods);
    }

    /// <summary>Shows the price of new offers, or that the player can't buy any more today.</summary>
    /// <param name="count">How often the player has bought new offers today.</param>
    public void SetFreshCost(int count)
    {
        var canRefresh = count >= 0 && count < FreshCost.Count;
        mFresh.Owner.SetActive(canRefresh);
        mMaxCount.SetActive(!canRefresh);
        if (!canRefresh)
            return;
        var silver = API.DataService.Running<CapitalService>()?.Silver ?? 0;
        mFreshCost.text = ShopGoods.WritePrice(FreshCost[count], silver);
        mFresh.Interactable = silver >= FreshCost[count];
    }

    /// <summary>Counts down to the next free offers. When they have come, the next countdown begins.</summary>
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
    int GetLastFreshTime() => MarketTimes.SecondsToNext(FreshList, GameTime.PassedTodaySeconds);
}
