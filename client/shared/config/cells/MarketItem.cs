using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The kinds of goods and prices.</summary>
public enum MarketTYPE
{
    MARKET_SOURCE = 0,
    MARKET_CAPITAL = 1,
    MARKET_HERO_CARD = 2,
    MARKET_REDIF = 3,
    MARKET_DYNAMIC_RES = 4,
    SHOP_ITEM = 5,
}

/// <summary>
/// The goods or the price of a shop offer, written as type:id:count, where the type is a <see cref="MarketTYPE"/>. The
/// properties that aren't stored are set by the shops for display.
/// </summary>
[MemoryPackable]
public sealed partial class MarketItem
{
    public int Type { get; set; }
    public string? ConfigID { get; set; }
    public int Count { get; set; }

    [MemoryPackIgnore]
    public bool IsHero { get; set; }

    [MemoryPackIgnore]
    public string? ItemName { get; set; }

    [MemoryPackIgnore]
    public string? ItemPath { get; set; }

    [MemoryPackIgnore]
    public int ItemColor { get; set; }

    [MemoryPackConstructor]
    public MarketItem() { }

    public MarketItem(string? config)
    {
        if (string.IsNullOrEmpty(config))
            return;
        var parts = config.Split(':');
        if (parts.Length == 3)
        {
            Type = Tolerant.Int(parts[0]);
            ConfigID = parts[1];
            Count = Tolerant.Int(parts[2]);
        }
        else
            Tolerant.Unreadable?.Invoke(config);
    }

    public bool IsCapital => Type == (int)MarketTYPE.MARKET_CAPITAL;

    public void ItemInfo(string Name, string Path, int color, bool isHero)
    {
        ItemName = Name;
        ItemPath = Path;
        ItemColor = color;
        IsHero = isHero;
    }
}

/// <summary>
/// An offer as the shops show it. As a record it equals its reloaded copy, so a list of offers keeps its scroll
/// position.
/// </summary>
public sealed record CShopItemInfo
{
    /// <summary>Whether the offer has been sold.</summary>
    public bool State { get; set; }

    /// <summary>The number of the offer in the server's record of the shop.</summary>
    public int Row { get; set; }

    public int ID { get; private set; }
    public int Index { get; private set; }
    public int Level { get; private set; }
    public int Weight { get; private set; }
    public MarketItem? GetRes { get; private set; }
    public MarketItem? CostRes { get; private set; }
    public int Discount { get; private set; }
    public string? PurchaseDes { get; private set; }

    public void SetData(int id, int weigth, MarketItem getres, MarketItem costRes, int discount, string des)
    {
        ID = id;
        Weight = weigth;
        GetRes = getres;
        CostRes = costRes;
        Discount = discount;
        PurchaseDes = des;
    }

    public void SetIndex(int index) => Index = index;
}
