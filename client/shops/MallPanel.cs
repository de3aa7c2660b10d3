using Common;

namespace Ordovan.GameLogic.UI;

public sealed record MallShelf(string Name, List<MallGood> Goods);

/// <param name="Bought">How many the player has bought today.</param>
public sealed record MallGood(MallItemInfo Item, int Bought) : IRowAbout
{
    object IRowAbout.About => Item.productId;
    public string Id => Item is SpecialItemInfo special ? special.strGoods.Split(':')[0] : Item.ItemID;
    public int Amount => Item is SpecialItemInfo special ? Tolerant.Int(special.strGoods.Split(':')[^1]) : Item.Amount;
    public int Price => Item is SpecialItemInfo special ? special.iPrice : MallRules.PriceOf(Item.Price, Bought);
    public string Currency => MallRules.CurrencyOf((int)Item.CapitalType);
    public string Coin => ResourceDefine.ItemIcon + "Item_" + Currency;
    public bool IsLeft => MallRules.IsLeft(Item.LimitNum, Bought);
}

/// <summary>The general store, with a tab for each group of offers.</summary>
[Layout("MallPanel")]
public sealed class MallPanel() : FFBasePanel("MallPanel")
{
    /// <summary>Raised with the offer that the player buys.</summary>
    public const int Buy = 10001;

    [Child("Close")]
    CButton mClose = null!;

    [Child("FF/Shelves")]
    CustomToggleGroup mShelves = null!;

    [Child("FF/Goods")]
    LoopVerticalScrollRect mGoods = null!;

    [Child("FF/Note")]
    CText mNote = null!;

    [Child("ConfirmPurchasePanel")]
    SceneObject mConfirm = null!;

    ConfirmMallGood? confirm;
    List<MallShelf> shelves = [];

    public SceneObject? BuyButton => confirm?.Button;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        confirm = new(mConfirm);
        Forward(confirm, ConfirmMallGood.OnSurePurchase, Buy);
        mGoods.SetCellClass<MallGoodCell>();
        mGoods.On(MallGoodCell.OfferClicked, confirm.Open);
        mShelves.Register(_ => ShowShelf());
    }

    public void Fill(List<MallShelf> all)
    {
        shelves = all;
        for (var at = 0; at < mShelves.Transform.Count; at++)
        {
            var tab = mShelves.Transform[at].Owner;
            tab.SetActive(at < all.Count);
            if (at < all.Count)
                tab.Transform.Find("Text")!.Owner.Get<CText>()!.text = all[at].Name;
        }
        ShowShelf();
        // Compare ids and prices, because each answer of the server creates new objects for today's offers.
        confirm?.Refresh(asked =>
            all.Exists(shelf =>
                shelf.Goods.Exists(good =>
                    good.IsLeft && (good.Item.productId, good.Price) == (asked.Item.productId, asked.Price)
                )
            )
        );
    }

    void ShowShelf()
    {
        var shelf = shelves.ElementAtOrDefault(mShelves.CurentIndex) ?? shelves.FirstOrDefault();
        mGoods.SetObjectsToFill(shelf?.Goods ?? []);
        mGoods.RefillCells();
        if (shelf?.Goods is [{ Item: SpecialItemInfo today }, ..])
            Countdown.Start(mNote, today.strShelfTime, null, left =>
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
        mBuyBtn.Clicked.Add(Ask);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not MallGood good)
            return;
        API.CommonUI.DynamicLoadPropItem(mItemParent, good.Id, Ask, static item => item.ShowAsGoods(), good.Amount);
        API.UITools.SetRawImage(mCostIcon, good.Coin, callback: null, request: null, nativeSize: false);
        mCostNum.text = good.IsLeft
            ? ShopGoods.WritePrice(good.Price, ShopGoods.Owned(good.Currency))
            : API.Text.GetUIString("UIMarketPanel001");
        mCostIcon.Owner.SetActive(good.IsLeft);
        mLeft.text =
            good.Item.LimitNum > 0 && good.IsLeft
                ? API.Text.GetUIString("UI_Mall_Limit", good.Item.LimitNum - good.Bought)
                : "";
        var discount = (good.Item as SpecialItemInfo)?.Discount ?? 0;
        mDisCount.text = ShopGoods.WriteDiscount(discount);
        mDisCount.Owner.SetActive(discount > 0);
        mSold.SetActive(!good.IsLeft);
    }

    void Ask()
    {
        if (m_data is MallGood { IsLeft: true } good)
            Raise(OfferClicked, good);
    }
}

public sealed class ConfirmMallGood(SceneObject root) : ConfirmPurchase<MallGood>(root)
{
    [Child("Info/Cost/CostIcon")]
    CRawImage mCostIcon = null!;

    protected override void ShowCurrency(string picture) =>
        API.UITools.SetRawImage(mCostIcon, picture, callback: null, request: null, nativeSize: false);

    protected override Offer Read(MallGood good) =>
        new(
            good.Id,
            good.Amount,
            good.Coin,
            good.Price,
            ShopGoods.Owned(good.Currency),
            API.Text.GetUIString("UI_Mall_Sure")
        );
}
