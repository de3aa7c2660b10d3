using Common;

namespace Server;

// The rows of tables in content/tables/shops. Comments in the .xml files there explain the less obvious columns.

/// <summary>The goods of the conquerors' shop.</summary>
[Table("ConquerShop")]
public sealed class ConquerShopConfig : PlainRow
{
    public CSType CSType => (CSType)Int("CSType");
    public int ID => Int("ID");
    public int MaxCount => Int("MaxCount");
    public int NeedAmount => Int("NeedAmount");
    public int RewardId => Int("RewardId");
}

/// <summary>The daily offers of the mall, in turns.</summary>
[Table("MallSpecial")]
public sealed class MallSpecialConfig : PlainRow
{
    public int Amount => Int("Amount");

    /// <summary>How much cheaper the offer is, in percent of <see cref="Price"/>.</summary>
    public int Discount => Int("Discount");
    public string ID => this["ID"];
    public string Item => this["Item"];

    /// <summary>How often a player can buy the offer in a day.</summary>
    public int Limit => Int("Limit");
    public CapitalType Money => (CapitalType)Int("Money");

    /// <summary>The price without the discount.</summary>
    public int Price => Int("Price");

    /// <summary>
    /// The group of offers to which this one belongs. The mall sells one group each day, and after the last group the
    /// first one again.
    /// </summary>
    public int Turn => Int("Turn");
}

/// <summary>The goods that the markets of cities can offer.</summary>
[Table("MarketGoods")]
public sealed class MarketGoodsConfig : PlainRow
{
    public int Level => Int("Level");
}

/// <summary>An offer of the weekly shop, which sells for silver.</summary>
[Table("LimitShop")]
public sealed class LimitShopConfig : PlainRow
{
    /// <summary>The text key of the description.</summary>
    public string Desc => this["Desc"];

    /// <summary>The price to pay, in percent of <see cref="Price"/>.</summary>
    public int PricePercent => Int("Discount");

    public int ID => Int("ID");

    /// <summary>The goods that the buyer gets: ids of items, resources or money, with their amounts.</summary>
    public IEnumerable<(string Name, long Value)> Items => Pairs("Items");

    /// <summary>The text key of the name.</summary>
    public string Name => this["Name"];

    /// <summary>The normal price in silver, without the discount.</summary>
    public int Price => Int("Price");

    /// <summary>Whether the shop recommends the offer.</summary>
    public bool Recommend => Bool("Recommend");

    /// <summary>How often a player can buy the offer in a week.</summary>
    public int Times => Int("Times");

    /// <summary>
    /// The week in which the shop sells the offer, from 0. After the highest number in the table, the first one
    /// follows.
    /// </summary>
    public int Turn => Int("Turn");
}
