/*
 * Shows one offer as a cell of a shop's list, with its goods, price, discount and whether it is
 * sold. SetData fills the widgets from the offer. Clicks on the button and on the item both raise
 * OnBuyItem with the cell's data, and the panel that listens decides what follows.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>An offer in a shop's list.</summary>
[Layout("GoodItemCell")]
public sealed class GoodItemCell : ScrollCellBase
{
    /// <summary>Raised with the offer that was clicked.</summary>
    public const int OnBuyItem = 20001;

    [Child("Cost")]
    SceneObject mCost = null!;

    [Child("Cost/CostIcon")]
    CRawImage mCostIcon = null!;

    [Child("Cost/CostNum")]
    CText mCostNum = null!;

    [Child("DisCount")]
    CText mDisCount = null!;

    [Child("BuyBtn")]
    CButton mBuyBtn = null!;

    [Child("BuyBtn/Text")]
    SceneObject mSoldText = null!;

    [Child("ItemParent")]
    SceneObject mItemParent = null!;

    [Child("Sold")]
    SceneObject mSold = null!;

    public override void Init()
    {
        base.Init();
        mBuyBtn.Clicked.Add(OnClickBuy);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // An offer needs both goods and a cost. Otherwise the widgets keep what they showed
        // before.
        if (value is not CShopItemInfo { GetRes: { } goods, CostRes: { } cost } offer)
            return;
        API.CommonUI.DynamicLoadPropItem(
            mItemParent,
            goods.ConfigID,
            OnClickBuy,
            static item => item.ShowAsGoods(),
            goods.Count
        );
        if (cost.ItemPath is { } picture)
            API.UITools.ShowPicture(mCostIcon, picture);
        mCostNum.text = Wording.FullAmount(cost.Count);
        mDisCount.text = ShopGoods.WriteDiscount(offer.Discount);
        mDisCount.Owner.SetActive(offer.Discount > 0);
        mCost.SetActive(!offer.IsSold);
        mSold.SetActive(offer.IsSold);
        mSoldText.SetActive(offer.IsSold);
        // A sold offer isn't greyed for its price. For others, owning 49 at a price of 50 greys
        // the button, and owning 50 doesn't.
        mBuyBtn.LooksDisabled = !offer.IsSold && ShopGoods.Owned(cost.ConfigID) < cost.Count;
    }

    void OnClickBuy() => Raise(OnBuyItem, m_data);
}
