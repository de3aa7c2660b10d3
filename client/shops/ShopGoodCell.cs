/*
 * Draws one offer of a shop list: a subclass hands the good and its limits to Show, and a click
 * raises GETBUTTONCLICK with the cell's m_data.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>An offer with its price, and with how often it can still be bought.</summary>
public abstract class ShopGoodCell : ScrollCellBase
{
    /// <summary>Raised with the offer that was clicked.</summary>
    public const int GETBUTTONCLICK = 20001;

    [Child("txtPrice")]
    CText mPrice = null!;

    [Child("priceType")]
    CImage mPriceType = null!;

    [Child("PropItem")]
    SceneObject mPropItemGo = null!;

    [Child("btnGet")]
    CButton mGetBtn = null!;

    [Child("btnGet/ResNum")]
    CText mGetBtnText = null!;

    public override void Init()
    {
        base.Init();
        mGetBtn.Clicked.Add(GetBtnClick);
    }

    protected void Show(RewardGood good, int remainingTimes, int maxTimes, bool canBuy)
    {
        // The name stands in as the key for goods without an item id.
        API.CommonUI.DynamicLoadPropItem(
            mPropItemGo,
            string.IsNullOrEmpty(good.ItemID) ? good.ItemNameStr : good.ItemID,
            GetBtnClick,
            static item => item.ShowAsGoods(),
            good.ItemCount
        );
        mPrice.text = Wording.FullAmount(good.Price);
        if (ShopGoods.SpriteOf(good.Currency) is { Length: > 0 } sprite)
            mPriceType.ChangeSprite(sprite);
        mGetBtnText.text = $"{remainingTimes}/{maxTimes}";
        // This changes only the look, so a click still raises the event and the listener has to
        // check again. At a price of 50, owning 49 greys the button and owning 50 doesn't.
        mGetBtn.LooksDisabled = !canBuy || ShopGoods.Owned(Currencies.IdOf(good.Currency)) < good.Price;
    }

    void GetBtnClick() => Raise(GETBUTTONCLICK, m_data);
}
