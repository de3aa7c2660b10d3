using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The kinds of goods and prices.</summary>
public enum MarketTYPE
{
    /// <summary>A resource, such as wood.</summary>
    MARKET_SOURCE = 0,

    /// <summary>Money.</summary>
    MARKET_CAPITAL = 1,

    /// <summary>A hero, or an item that is shown as a card.</summary>
    MARKET_HERO_CARD = 2,

    /// <summary>Reserves: soldiers without an army.</summary>
    MARKET_REDIF = 3,

    /// <summary>Points, such as exploit.</summary>
    MARKET_DYNAMIC_RES = 4,

    /// <summary>An item.</summary>
    SHOP_ITEM = 5,
}

/// <summary>
/// The goods or the price of a shop offer, written as type:id:count, where the type is a <see cref="MarketTYPE"/>. The
/// properties that aren't stored are set by the shops for display.
/// </summary>
[MemoryPackable]
public sealed partial class MarketItem
{
    /// <summary>The kind of goods or price, as a number of MarketTYPE.</summary>
    public int Type { get; set; }

    /// <summary>The id of the goods, or of the currency of the price.</summary>
    public string? ConfigID { get; set; }
    public int Count { get; set; }

    /// <summary>The path of the picture.</summary>
    [MemoryPackIgnore]
    public string? ItemPath { get; set; }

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

    /// <summary>Sets what players see of the goods: the name, the picture and the quality.</summary>
    public void ItemInfo(string Name, string Path, int color, bool isHero)
    {
        ItemName = Name;
        ItemPath = Path;
        ItemColor = color;
        IsHero = isHero;
    }

    // ---------- not in use

    /// <summary>Whether the goods are a hero.</summary>
    [MemoryPackIgnore]
    public bool IsHero { get; set; }

    /// <summary>The quality of a hero card; 0 for other goods.</summary>
    [MemoryPackIgnore]
    public int ItemColor { get; set; }

    /// <summary>Whether the goods or price are money.</summary>
    public bool IsCapital => Type == (int)MarketTYPE.MARKET_CAPITAL;

    /// <summary>The name that players see.</summary>
    [MemoryPackIgnore]
    public string? ItemName { get; set; }
}

/// <summary>A row of a shop's table, which describes an offer.</summary>
public interface IShopRow
{
    int ID { get; }

    /// <summary>How likely the shop is to get the offer, relative to others. Offers with 0 are chosen first.</summary>
    int Weight { get; }

    /// <summary>The goods.</summary>
    MarketItem GetRes { get; }

    /// <summary>The price.</summary>
    MarketItem CostRes { get; }

    /// <summary>How many percent cheaper the offer is than usual.</summary>
    int Discount { get; }

    /// <summary>The text key for the confirmation; empty for the description of the item.</summary>
    string PurchaseDes { get; }
}

/// <summary>
/// An offer as the shops show it. As a record it equals its reloaded copy, so a list of offers keeps its scroll
/// position.
/// </summary>
public sealed record CShopItemInfo
{
    public bool IsSold { get; set; }

    /// <summary>The number of the offer in the server's record of the shop.</summary>
    public int Row { get; set; }

    public int ID { get; private set; }

    /// <summary>
    /// The offer's number in an order to the exploit shop or the arena shop, from the column Index of the shop's table.
    /// 0 in the market.
    /// </summary>
    public int Index { get; private set; }

    /// <summary>The goods.</summary>
    public MarketItem? GetRes { get; private set; }

    /// <summary>The price.</summary>
    public MarketItem? CostRes { get; private set; }

    /// <summary>How many percent cheaper the offer is than usual.</summary>
    public int Discount { get; private set; }

    /// <summary>The text key for the confirmation; empty for the description of the item.</summary>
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

    // ---------- not in use

    /// <summary>Always 0, because offers have no level.</summary>
    public int Level { get; private set; }

    public bool State
    {
        get => IsSold;
        set => IsSold = value;
    }

    /// <summary>How likely the shop is to get the offer, relative to others. Offers with 0 are chosen first.</summary>
    public int Weight { get; private set; }
}
