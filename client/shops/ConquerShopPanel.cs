namespace Ordovan.GameLogic.UI;

/// <summary>
/// The conquerors' shop. Each offer can be bought at most once a day and a few times in all, and the total number of
/// purchases a day is limited.
/// </summary>
[Layout("ConquerShopPanel")]
public sealed class ConquerShopPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised with the offer after the player has confirmed the purchase.</summary>
    public const int OnGetShopItemClickEvent = 10002;

    [Child("Frame/Close")]
    CButton mCloseBtn = null!;

    [Child("UI/LoopVerticalScrollRect1")]
    LoopVerticalScrollRect mLoopVerticalScrollRect1 = null!;

    [Child("UI/ArtCityVal")]
    CText mArtCityVal = null!;

    [Child("UI/LeftBuyTimesVal")]
    CText mLeftBuyTimes = null!;

    [Child("UI/ConfirmPurchasePanel")]
    SceneObject mConfirmRoot = null!;

    /// <summary>The confirmation of a purchase. It isn't a <see cref="ConfirmPurchasePanel"/>.</summary>
    ConquerShopConfirmPurchaseSubUI mConfirmPurchasePanel = null!;

    public SceneObject BuyButton => mConfirmPurchasePanel.Button;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mLoopVerticalScrollRect1.SetCellClass<ConquerShopLoopScrollItem>();
        mConfirmPurchasePanel = new(mConfirmRoot);
        Forward(mConfirmPurchasePanel, ConquerShopConfirmPurchaseSubUI.OnSurePurchase, OnGetShopItemClickEvent);
        mLoopVerticalScrollRect1.On<ConquerShopItem>(ShopGoodCell.GETBUTTONCLICK, good =>
        {
            if (good.WhyNotBuy() is { } refusal)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(refusal));
            else
                mConfirmPurchasePanel.Show(good);
        });
        OnCurAtkCityValueChange();
        TimesChange();
    }

    public override void OnDestroy()
    {
        mConfirmPurchasePanel?.OnDestroy();
        base.OnDestroy();
    }

    public void FreshShopData(List<ConquerShopItem> data)
    {
        mLoopVerticalScrollRect1.Fill(data);
        mConfirmPurchasePanel.CloseUnless(asked =>
            data.Exists(good => good.ShopID == asked.ShopID && good.WhyNotBuy() is null)
        );
    }

    /// <summary>Shows how many points for breaking walls the player has, and what they can buy with them.</summary>
    public void OnCurAtkCityValueChange()
    {
        mArtCityVal.text = Wording.FullAmount(API.Role.AtkCityValue);
        Refresh();
    }

    /// <summary>Updates the offers, because those that the player can't afford are grey.</summary>
    public void Refresh() => mLoopVerticalScrollRect1.RefreshCells();

    /// <summary>Shows how many purchases are left today.</summary>
    public void TimesChange()
    {
        mLeftBuyTimes.text = ConquerShopItem.RemainingPurchases.ToString();
        // Offers can become available again on a new day.
        Refresh();
    }
}

/// <summary>An offer of the conquerors' shop.</summary>
[Layout("ShopGoodCell")]
public sealed class ConquerShopLoopScrollItem : ShopGoodCell
{
    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is ConquerShopItem good)
            Show(good, good.MaxBuyTimes - good.BuyTimes, good.MaxBuyTimes, good.WhyNotBuy() is null);
    }
}
