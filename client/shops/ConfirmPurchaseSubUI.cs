namespace Ordovan.GameLogic.UI;

/// <summary>What the shops of countries and conquerors are paid with.</summary>
public enum CSType { CST_NONE = -1, CST_ATKCITY = 0, CST_EXPLOIT = 1, CST_COPPRE = 2, CST_SILVER = 3, CST_MAX = 4 }

/// <summary>A good of the country shop. Its price counts copper 1, silver 2, exploits 3 and conquests 4.</summary>
public sealed class CountryShopItem
{
    public int ShopID { get; set; }
    public int PriceType { get; set; }
    public int Price { get; set; }
    public string? ItemID { get; set; }
    public int ItemCount { get; set; }
}

public sealed class ConquerShopItem
{
    public int ShopID { get; set; }
    public CSType PriceType { get; set; }
    public int Price { get; set; }
    public string? ItemID { get; set; }
    public int ItemCount { get; set; }
}

/// <summary>For shops whose currencies are sprites.</summary>
public abstract class ConfirmPurchaseBySprite<TGoods>(SceneObject root) : ConfirmPurchase<TGoods>(root) where TGoods : class
{
    [Child("Info/Cost/CostIcon")] CImage mCostIcon = null!;

    protected override void ShowCurrency(string picture)
    {
        if (picture.Length > 0) mCostIcon.ChangeSprite(picture);
    }

    protected static Offer Read(CSType currency, int price, string? item, int count)
    {
        var (sprite, owned) = currency switch
        {
            CSType.CST_COPPRE => ("UI_MainUI_yinbi", ShopGoods.Owned("Copper")),
            CSType.CST_SILVER => ("UI_MainUI_zhuang", ShopGoods.Owned("Silver")),
            CSType.CST_EXPLOIT => ("UI_Alliance_Icon_Shop", API.Role.ExploitCur),
            CSType.CST_ATKCITY => ("UI_AllianceArtCity_Icon_Shop", API.Role.AtkCityValue),
            _ => ("", 0L),
        };
        return new(item, count, sprite, price, owned, API.Text.GetUIString("CountryShopPanel013"));
    }
}

/// <summary>Nobody uses it yet.</summary>
public sealed class ConfirmPurchaseSubUI(SceneObject root) : ConfirmPurchaseBySprite<CountryShopItem>(root)
{
    protected override Offer Read(CountryShopItem goods) => Read(goods.PriceType switch
    {
        1 => CSType.CST_COPPRE,
        2 => CSType.CST_SILVER,
        3 => CSType.CST_EXPLOIT,
        4 => CSType.CST_ATKCITY,
        _ => CSType.CST_NONE,
    }, goods.Price, goods.ItemID, goods.ItemCount);
}

/// <summary>Nobody uses it yet.</summary>
public sealed class ConquerShopConfirmPurchaseSubUI(SceneObject root) : ConfirmPurchaseBySprite<ConquerShopItem>(root)
{
    protected override Offer Read(ConquerShopItem goods) => Read(goods.PriceType, goods.Price, goods.ItemID, goods.ItemCount);
}
