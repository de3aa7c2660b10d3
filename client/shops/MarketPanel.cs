namespace Ordovan.GameLogic.UI;

/// <summary>The offers of a city's market, and the time until the next ones.</summary>
[Layout("MarketPanel")]
public sealed class MarketPanel() : GoodsPanel("MarketPanel")
{
    [Child("ConfirmPurchasePanel")]
    SceneObject mConfirm = null!;

    [Child("FF/OpenPart/MaxCount")]
    SceneObject mMaxCount = null!;

    [Child("FF/Mall")]
    CButton mMall = null!;

    /// <summary>The price of new offers for the first time, the second time, and so on.</summary>
    List<int> FreshCost = [];

    /// <summary>The times of new free offers, in seconds after midnight.</summary>
    List<int> FreshList = [];

    protected override SceneObject ConfirmRoot => mConfirm;

    public override void OnStart()
    {
        base.OnStart();
        mMall.Owner.SetActive(MallPanelService.IsOpen);
        mMall.Clicked.Add(static () => API.UIService.Open<MallPanelService>());
        FreshCost = API.StringHelper.SplitInt(API.Text.GetGameConfigString("FreshMarketCost"), ',');
        FreshList = [.. API.StringHelper.SplitInt(API.Text.GetGameConfigString("MarketOpenList"), ',').Order()];
    }

    /// <summary>Takes how often the player has bought new offers today, and the current offers.</summary>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        API.DataService.Running<GuideDataService>()?.Visit("Market");
        SetTime();
        if (varStore is null || varStore.GetCount() < 2)
            return;
        SetFreshCost(varStore.GetInt(0));
        if (varStore.GetObject(1) is List<CShopItemInfo> goods)
            FreshGrid(goods);
    }

    public void SetFreshCost(int count)
    {
        var offered = count >= 0 && count < FreshCost.Count;
        mFresh.Owner.SetActive(offered);
        mMaxCount.SetActive(!offered);
        if (!offered)
            return;
        var silver = API.DataService.Get<CapitalService>()?.Silver ?? 0;
        mFreshCost.text = ShopGoods.WritePrice(FreshCost[count], silver);
        mFresh.Interactable = silver >= FreshCost[count];
    }

    void SetTime()
    {
        API.Sound.PlayUIAudio("UI_OpenMarket");
        Countdown.Start(
            mTimer,
            GameTime.GetServerTimestamp + GetLastFreshTime(FreshList, GameTime.PassedTodaySeconds),
            SetTime,
            left => mTimer.text = API.Text.GetUIString("UIMarketPanel003", Countdown.Write(left))
        );
    }

    /// <summary>
    /// Returns the seconds until the next free offers. After the last time of a day, the first one of the next day
    /// counts.
    /// </summary>
    public static int GetLastFreshTime(List<int> times, int now)
    {
        if (times.Count == 0)
            return ServerDays.Seconds;
        var next = times.Find(time => time > now);
        return (next > 0 ? next : times[0] + ServerDays.Seconds) - now;
    }
}
