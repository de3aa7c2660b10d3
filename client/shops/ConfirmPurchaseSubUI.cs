namespace Ordovan.GameLogic.UI;

/// <summary>The confirmation of purchases in shops whose currency icons are sprites.</summary>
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

    protected static Offer Read(CSType currency, int price, string? item, int count) =>
        new(item, count, SpriteOf(currency), price, OwnedOf(currency), API.Text.GetUIString("CountryShopPanel013"));

    public static string SpriteOf(CSType currency) =>
        currency switch
        {
            CSType.CST_COPPRE => "UI_MainUI_yinbi",
            CSType.CST_SILVER => "UI_MainUI_zhuang",
            CSType.CST_EXPLOIT => "UI_Alliance_Icon_Shop",
            CSType.CST_ATKCITY => "UI_AllianceArtCity_Icon_Shop",
            _ => "",
        };

    public static long OwnedOf(CSType currency) =>
        currency switch
        {
            CSType.CST_COPPRE => ShopGoods.Owned("Copper"),
            CSType.CST_SILVER => ShopGoods.Owned("Silver"),
            CSType.CST_EXPLOIT => API.Role.ExploitCur,
            CSType.CST_ATKCITY => API.Role.AtkCityValue,
            _ => 0,
        };
}

/// <summary>The confirmation of purchases in the nation's shop.</summary>
public sealed class ConfirmPurchaseSubUI(SceneObject root) : ConfirmPurchaseBySprite<CountryShopItem>(root)
{
    protected override Offer Read(CountryShopItem goods) =>
        Read(goods.Currency, goods.Price, goods.ItemID, goods.ItemCount);
}
