namespace Ordovan.GameLogic.UI;

/// <summary>A tab of the mall.</summary>
public sealed record MallTab(string Name, List<MallGood> Goods);

/// <summary>An offer of the mall as the window shows it.</summary>
/// <param name="Bought">How often the player has bought the offer today.</param>
public sealed record MallGood(MallItemInfo Offer, int Bought) : IRowAbout
{
    object IRowAbout.About => Offer.productId;

    /// <summary>The price of the next purchase. It can rise with each purchase of the day.</summary>
    public int Price => MallRules.PriceOf(Offer.Price, Bought);

    /// <summary>The id of the currency, which is copper or silver.</summary>
    public string Currency => Currencies.IdOf(Offer.CapitalType);

    public string CurrencyPicture => ResourceDefine.ItemIcon + "Item_" + Currency;

    /// <summary>Whether the player can still buy the offer today.</summary>
    public bool IsLeft => MallRules.IsLeft(Offer.LimitNum, Bought);

    /// <summary>The offer if it is only sold today, otherwise null.</summary>
    public SpecialItemInfo? Special => Offer as SpecialItemInfo;
}

/// <summary>The window of the mall, which players know as the general store.</summary>
[Layout("MallPanel")]
public sealed class MallPanel : FFBasePanel
{
    /// <summary>Raised with the offer that the player buys.</summary>
    public const int Buy = 10001;

    [Child("Close")]
    CButton mClose = null!;

    [Child("FF/Tabs")]
    CustomToggleGroup mTabs = null!;

    [Child("FF/Goods")]
    LoopVerticalScrollRect mGoods = null!;

    [Child("FF/Note")]
    CText mNote = null!;

    [Child("ConfirmPurchasePanel")]
    SceneObject mConfirm = null!;

    ConfirmMallGood? confirm;
    List<MallTab> tabs = [];

    public SceneObject? BuyButton => confirm?.Button;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        confirm = new(mConfirm);
        Forward(confirm, ConfirmMallGood.OnSurePurchase, Buy);
        mGoods.SetCellClass<MallGoodCell>();
        mGoods.On<MallGood>(MallGoodCell.OfferClicked, confirm.Show);
        mTabs.Register(_ => ShowTab());
    }

    public void Fill(List<MallTab> newTabs)
    {
        tabs = newTabs;
        for (var i = 0; i < mTabs.Transform.Count; i++)
        {
            var button = mTabs.Transform[i].Owner;
            button.SetActive(i < tabs.Count);
            if (i < tabs.Count)
                button.Transform.Find("Text")!.Owner.Get<CText>()!.text = tabs[i].Name;
        }
        ShowTab();
        confirm?.CloseUnless(IsOffered);
    }

    /// <summary>
    /// Returns whether an offer still exists at the same price. Each answer of the server creates new objects, so the
    /// ids are compared.
    /// </summary>
    bool IsOffered(MallGood offer) =>
        tabs.SelectMany(static tab => tab.Goods)
            .Any(good => good.IsLeft && good.Offer.productId == offer.Offer.productId && good.Price == offer.Price);

    void ShowTab()
    {
        var tab = tabs.ElementAtOrDefault(mTabs.CurentIndex) ?? tabs.FirstOrDefault();
        mGoods.Fill(tab?.Goods ?? []);
        if (tab?.Goods.FirstOrDefault()?.Special is { } today)
            Countdown.Start(mNote, today.EndTime, onEnd: null, left =>
                mNote.text = API.Text.GetUIString("UI_Mall_Left", Countdown.Write(left))
            );
        else
        {
            Countdown.End(mNote);
            mNote.text = API.Text.GetUIString("UI_Mall_Note");
        }
    }

    public override void OnDestroy()
    {
        Countdown.End(mNote);
        confirm?.OnDestroy();
        base.OnDestroy();
    }
}

/// <summary>An offer with its current price, and how many are left today.</summary>
[Layout("MallGoodCell")]
public sealed class MallGoodCell : ScrollCellBase
{
    /// <summary>Raised with the offer that was clicked.</summary>
    public const int OfferClicked = 20001;

    [Child("Cost/CostIcon")]
    CRawImage mCostIcon = null!;

    [Child("Cost/CostNum")]
    CText mCostNum = null!;

    [Child("BuyBtn")]
    CButton mBuyBtn = null!;

    [Child("ItemParent")]
    SceneObject mItemParent = null!;

    [Child("Left")]
    CText mLeft = null!;

    [Child("DisCount")]
    CText mDisCount = null!;

    [Child("Sold")]
    SceneObject mSold = null!;

    public override void Init()
    {
        base.Init();
        mBuyBtn.Clicked.Add(OnClick);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not MallGood good)
            return;
        API.CommonUI.DynamicLoadPropItem(
            mItemParent,
            good.Offer.ItemID,
            OnClick,
            static item => item.ShowAsGoods(),
            good.Offer.Amount
        );
        API.UITools.ShowPicture(mCostIcon, good.CurrencyPicture);
        mCostNum.text = good.IsLeft
            ? ShopGoods.WritePrice(good.Price, ShopGoods.Owned(good.Currency))
            : API.Text.GetUIString(MarketRules.Sold);
        mCostIcon.Owner.SetActive(good.IsLeft);
        mLeft.text =
            good.Offer.LimitNum > 0 && good.IsLeft
                ? API.Text.GetUIString("UI_Mall_Limit", good.Offer.LimitNum - good.Bought)
                : "";
        var discount = good.Special?.Discount ?? 0;
        mDisCount.text = ShopGoods.WriteDiscount(discount);
        mDisCount.Owner.SetActive(discount > 0);
        mSold.SetActive(!good.IsLeft);
    }

    void OnClick()
    {
        if (m_data is MallGood { IsLeft: true } good)
            Raise(OfferClicked, good);
    }
}

/// <summary>The confirmation of purchases in the mall.</summary>
public sealed class ConfirmMallGood(SceneObject root) : ConfirmPurchase<MallGood>(root)
{
    [Child("Info/Cost/CostIcon")]
    CRawImage mCostIcon = null!;

    protected override void ShowCurrency(string picture) => API.UITools.ShowPicture(mCostIcon, picture);

    protected override Offer Read(MallGood good) =>
        new(
            good.Offer.ItemID,
            good.Offer.Amount,
            good.CurrencyPicture,
            good.Price,
            ShopGoods.Owned(good.Currency),
            API.Text.GetUIString("UI_Mall_Sure")
        );
}
