namespace Ordovan.GameLogic.UI;

/// <summary>
/// The confirmation of purchases in the nation's shop and the conquerors' shop. Their currency icons are sprites, and
/// prices can also be in points.
/// </summary>
public abstract class ConfirmPurchaseBySprite<TGoods>(SceneObject root) : ConfirmPurchase<TGoods>(root)
    where TGoods : class
{
    [Child("Info/Cost/CostIcon")]
    CImage mCostIcon = null!;

    protected override void ShowCurrency(string picture)
    {
        if (picture.Length > 0)
            mCostIcon.ChangeSprite(picture);
    }

    /// <summary>
    /// Returns what the question shows: the item, its price, and how much of the currency the player has.
    /// </summary>
    protected static Offer Read(CSType currency, int price, string? item, int count) =>
        new(
            item,
            count,
            ShopGoods.SpriteOf(currency),
            price,
            ShopGoods.Owned(Currencies.IdOf(currency)),
            API.Text.GetUIString("CountryShopPanel013") // "Buy this?"
        );
}

/// <summary>The confirmation of purchases in the nation's shop.</summary>
public sealed class ConfirmPurchaseSubUI(SceneObject root) : ConfirmPurchaseBySprite<CountryShopItem>(root)
{
    protected override Offer Read(CountryShopItem goods) =>
        Read(goods.Currency, goods.Price, goods.ItemID, goods.ItemCount);
}
