using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The offers of the market in the city.</summary>
public sealed class MarketGoodsSerializer : Serializer<MarketGoodsInfo>, ITableFile
{
    public static string FileName => "MarketGoods";

    Dictionary<int, MarketGoodsInfo>? byID;

    public MarketGoodsInfo? GetMarketGoodsInfo(int Index) => mArrays.Find(ref byID, Index, static row => row.ID);
}

[MemoryPackable]
public sealed partial class MarketGoodsInfo
{
    public int ID { get; set; }
    public int Level { get; set; }
    public int Weight { get; set; }
    public MarketItem GetRes { get; set; } = new();
    public MarketItem CostRes { get; set; } = new();
    public int Discount { get; set; }
    public string PurchaseDes { get; set; } = "";
}
