namespace Ordovan.GameLogic.UI;

/// <summary>
/// The confirmation of purchases in the nation's shop and the conquerors' shop. Their currency icons are sprites, and
/// prices can also be in points.
/// </summary>
public abstract class ConfirmPurchaseBySprite<TGoods>(SceneObject root) : ConfirmPurchase<TGoods>(root)
    where TGoods : RewardGood
{
    [Child("Info/Cost/CostIcon")]
    CImage mCostIcon = null!;

    protected override void ShowCurrency(string picture)
    {
        if (picture.Length > 0)
            mCostIcon.ChangeSprite(picture);
    }

    protected override Offer Read(TGoods goods) =>
        new(
            goods.ItemID,
            goods.ItemCount,
            ShopGoods.SpriteOf(goods.Currency),
            goods.Price,
            ShopGoods.Owned(Currencies.IdOf(goods.Currency)),
            API.Text.GetUIString("CountryShopPanel013") // "Buy this?"
        );
}
