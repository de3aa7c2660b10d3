namespace Ordovan.GameLogic.UI;

/// <summary>An offer of the weekly shop, with its items and prices.</summary>
[Layout("WeeklyOfferCell")]
public class WeeklyOfferCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks "buy", with the offer's <see cref="LimitShopData"/>.</summary>
    public const int Buy = 20001;

    /// <summary>Raised when the player clicks an item, with the offer's <see cref="LimitShopData"/>.</summary>
    public const int ShowItems = 20002;

    [Child("txtTitle")]
    CText mTitle = null!;

    [Child("txtDesc")]
    CText mDesc = null!;

    [Child("Left")]
    CText mLeft = null!;

    [Child("Items")]
    LoopHorizontalScrollRect mItems = null!;

    [Child("RawCommond")]
    SceneObject mRecommend = null!;

    [Child("Prices/txtOriPrice")]
    CText mPrice = null!;

    [Child("Prices/txtNowPrice")]
    CText mNowPrice = null!;

    [Child("BtnBuy")]
    CButton mBuy = null!;

    public override void Init()
    {
        base.Init();
        mItems.SetCellClass<OfferItemCell>();
        mItems.On(OfferItemCell.ItemClicked, () => Raise(ShowItems, m_data));
        mBuy.Clicked.Add(() => Raise(Buy, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not LimitShopData offer)
            return;
        mTitle.text = API.Text.GetStringPlus(offer.Name);
        mDesc.text = API.Text.GetStringPlus(offer.ItemDesc);
        mLeft.text = API.Text.GetUIString("UI_LimitShop_Left", offer.Count);
        mRecommend.SetActive(offer.Recommend);
        mPrice.text = Wording.FullAmount(offer.Price);
        mNowPrice.text = Wording.FullAmount(offer.NowPrice);
        mBuy.Interactable = offer.Count > 0;
        mBuy.LooksDisabled = LimitShopPart.LacksSilver(offer);
        mItems.Fill(LimitShopPart.GetItems(offer));
    }

    public override void Destroy()
    {
        mItems.ClearCells(true);
        base.Destroy();
    }
}

/// <summary>An item of an offer. Clicking it lists all items of the offer.</summary>
[Layout("ActivityAwardCell")]
public sealed class OfferItemCell : ItemIconCell
{
    /// <summary>Raised when the player clicks the item.</summary>
    public const int ItemClicked = 20003;

    protected override Action Click => () => Raise(ItemClicked);
}
