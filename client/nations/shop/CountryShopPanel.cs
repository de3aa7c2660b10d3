namespace Ordovan.GameLogic.UI;

/// <summary>The panel with the nation's offers for today, and with the offers that famous cities unlock.</summary>
[Layout("CountryShopPanel")]
public sealed class CountryShopPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised with the offer that the player buys.</summary>
    public const int OnGetShopItemClickEvent = 10002;

    /// <summary>
    /// Raised when the offers are shown and then every hour, because some offers are only for long-time members.
    /// </summary>
    public const int HourPassed = 10003;

    [Child("Frame/Close")]
    CButton mCloseBtn = null!;

    [Child("UI/JoinTimeVal")]
    CText mJoinTimeVal = null!;

    [Child("UI/CityNumVal")]
    CText mCityNumVal = null!;

    [Child("UI/CreditVal")]
    CText mCreditVal = null!;

    [Child("UI/ArtCityVal")]
    CText mArtCityVal = null!;

    [Child("UI/LeftBuyTimesVal")]
    CText mLeftBuyTimesVal = null!;

    [Child("UI/LoopVerticalScrollRect1")]
    LoopVerticalScrollRect mLoopVerticalScrollRect1 = null!;

    [Child("UI/LoopVerticalScrollRect3")]
    LoopVerticalScrollRect mLoopVerticalScrollRect3 = null!;

    [Child("UI/None")]
    SceneObject mNone = null!;

    [Child("UI/ConfirmPurchasePanel")]
    SceneObject mConfirmRoot = null!;

    /// <summary>The confirmation of a purchase. It isn't a <see cref="ConfirmPurchasePanel"/>.</summary>
    ConfirmPurchaseSubUI mConfirmPurchasePanel = null!;

    public SceneObject BuyButton => mConfirmPurchasePanel.Button;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mLoopVerticalScrollRect1.SetCellClass<CountryShopLoopScrollItem>();
        mLoopVerticalScrollRect3.SetCellClass<CountryUnlockLoopScrollItem>();
        mConfirmPurchasePanel = new(mConfirmRoot);
        Forward(mConfirmPurchasePanel, ConfirmPurchaseSubUI.OnSurePurchase, OnGetShopItemClickEvent);
        mLoopVerticalScrollRect1.On<CountryShopItem>(ShopGoodCell.GETBUTTONCLICK, good =>
        {
            if (NationShopRules.WhyNotBuy(good.UnlockStatus) is { } refusal)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(refusal, good.JoinLimit));
            else
                mConfirmPurchasePanel.Show(good);
        });
        FreshExploit(API.Role.ExploitCur);
        OnCurAtkCityValueChange();
    }

    public override void OnDestroy()
    {
        mConfirmPurchasePanel?.OnDestroy();
        base.OnDestroy();
    }

    public void InitData(CountryShopData data, List<DShopWaresUnlockInfo> unlockData)
    {
        Countdown.RunEachHour(mJoinTimeVal, data.JoinTime, () =>
        {
            var membershipSeconds = Math.Max(0, GameTime.GetServerTimestamp - data.JoinTime);
            mJoinTimeVal.text = API.Text.GetUIString(
                "CountryShopPanel015",
                membershipSeconds / ServerDays.Seconds,
                membershipSeconds % ServerDays.Seconds / TimeSpan.SecondsPerHour
            );
            Raise(HourPassed);
        });
        mCityNumVal.text = data.CityNum.ToString();
        mLoopVerticalScrollRect1.Fill(data.CountryShopItemList1);
        mLoopVerticalScrollRect3.Fill(unlockData);
        mNone.SetActive(data.CountryShopItemList1.Count == 0);
        mConfirmPurchasePanel.CloseUnless(asked =>
            data.CountryShopItemList1.Exists(good => good.ShopID == asked.ShopID && good.CanBuy)
        );
        FreshLeftBuyTimes(data.TotalBuyTimes - data.BuyTimes);
    }

    /// <summary>Updates a single offer. If the player can't buy it any more, its confirmation closes.</summary>
    public void FreshCellData(CountryShopItem mCountryShopItem, int index)
    {
        mLoopVerticalScrollRect1.FreshSingleItem(mCountryShopItem, index);
        mConfirmPurchasePanel.CloseUnless(asked => asked.ShopID != mCountryShopItem.ShopID || mCountryShopItem.CanBuy);
    }

    public void FreshLeftBuyTimes(int times)
    {
        mLeftBuyTimesVal.text = Math.Max(0, times).ToString();
        mLoopVerticalScrollRect1.RefreshCells();
    }

    public void FreshExploit(int val)
    {
        mCreditVal.text = Wording.FullAmount(val);
        Refresh();
    }

    /// <summary>Shows how many points for breaking walls the player has, and what they can buy with them.</summary>
    public void OnCurAtkCityValueChange()
    {
        mArtCityVal.text = Wording.FullAmount(API.Role.AtkCityValue);
        Refresh();
    }

    /// <summary>Updates the offers, because those that the player can't afford are grey.</summary>
    public void Refresh() => mLoopVerticalScrollRect1.RefreshCells();
}

/// <summary>An offer of the nation's shop.</summary>
[Layout("ShopGoodCell")]
public sealed class CountryShopLoopScrollItem : ShopGoodCell
{
    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is CountryShopItem good)
            Show(good, good.LeftBuyTimes, good.MaxBuyTimes, good.CanBuy);
    }
}
