using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The offers of a shop for points.</summary>
public sealed class ShopIntegralSerializer : Serializer<ShopIntegralInfo>, ITableFile
{
    public static string FileName => "ShopIntegral";

    // ---------- not in use

    Dictionary<int, ShopIntegralInfo>? byGoodsID;

    public ShopIntegralInfo? GetShopFeatsInfo(int GoodsID) =>
        mArrays.Find(ref byGoodsID, GoodsID, static row => row.GoodsID);
}

[MemoryPackable]
public sealed partial class ShopIntegralInfo
{
    public int GoodsID { get; set; }

    /// <summary>The arena grade that the player needs to buy the goods.</summary>
    public int Stage { get; set; }

    /// <summary>The weight of the goods in the random selection.</summary>
    public int Weight { get; set; }

    /// <summary>The price of the goods in arena points.</summary>
    public int Price { get; set; }
    public MarketItem Goods { get; set; } = new();

    /// <summary>Not in use: the table has no such column.</summary>
    public int Discount { get; set; }

    /// <summary>The text key of the goods' description.</summary>
    public string PurchaseDes { get; set; } = "";
}
