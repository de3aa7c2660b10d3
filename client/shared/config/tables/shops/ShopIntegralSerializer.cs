/*
 * Finds an offer by its GoodsID, handing Find a dictionary field by reference so that the index
 * can be kept for later lookups.
 */
using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The offers of a shop for points.</summary>
public sealed class ShopIntegralSerializer : Serializer<ShopIntegralInfo>, ITableFile
{
    public static string FileName => "ShopIntegral";

    // ---------- not in use

    Dictionary<int, ShopIntegralInfo>? byGoodsID;

    /// <summary>
    /// Only GoodsID decides the match; Stage and Price play no part, so a caller has to compare
    /// them itself.
    /// </summary>
    public ShopIntegralInfo? GetShopFeatsInfo(int GoodsID) =>
        mArrays.Find(ref byGoodsID, GoodsID, static row => row.GoodsID);
}

[MemoryPackable]
public sealed partial class ShopIntegralInfo
{
    public int GoodsID { get; set; }
    public int Stage { get; set; }
    public int Weight { get; set; }
    public int Price { get; set; }
    public MarketItem Goods { get; set; } = new();
    public int Discount { get; set; }
    public string PurchaseDes { get; set; } = "";
}
