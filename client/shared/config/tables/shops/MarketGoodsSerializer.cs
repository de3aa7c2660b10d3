using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The offers of the market in the city.</summary>
public sealed class MarketGoodsSerializer : Serializer<MarketGoodsInfo>, ITableFile
{
    public static string FileName => "MarketGoods";

    Dictionary<int, MarketGoodsInfo>? byID;

    public MarketGoodsInfo? GetMarketGoodsInfo(int Index) => mArrays.Find(ref byID, Index, static row => row.ID);
}

/// <summary>An offer of the market in the city.</summary>
[MemoryPackable]
public sealed partial class MarketGoodsInfo : IShopRow
{
    public int ID { get; set; }

    /// <summary>The market level from which the goods are offered.</summary>
    public int Level { get; set; }

    /// <summary>The weight of the goods in the random selection.</summary>
    public int Weight { get; set; }

    /// <summary>The goods on offer.</summary>
    public MarketItem GetRes { get; set; } = new();

    /// <summary>The price of the goods.</summary>
    public MarketItem CostRes { get; set; } = new();

    /// <summary>The discount in percent that the market shows. It is already part of the price.</summary>
    public int Discount { get; set; }

    /// <summary>The text key of the goods' description.</summary>
    public string PurchaseDes { get; set; } = "";
}
