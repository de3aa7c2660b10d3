using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DShopArenaSerializer"/>.</summary>
public sealed class ShopArenaSerializer : Serializer<ShopArenaInfo>, ITableFile
{
    public static string FileName => "ShopArena";

    Dictionary<int, ShopArenaInfo>? byID;

    public ShopArenaInfo? GetShopExploitInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

[MemoryPackable]
public sealed partial class ShopArenaInfo
{
    public int ID { get; set; }

    /// <summary>The number that the client sends to buy the offer.</summary>
    public int Index { get; set; }

    /// <summary>The lowest arena grade at which a player's shop can have the offer.</summary>
    public int GradeLevel { get; set; }

    /// <summary>How likely the shop is to get the offer, relative to others. Offers with 0 are chosen first.</summary>
    public int Weight { get; set; }

    /// <summary>The price of the goods.</summary>
    public MarketItem CostRes { get; set; } = new();

    /// <summary>The goods on offer.</summary>
    public MarketItem GetRes { get; set; } = new();

    /// <summary>How many percent cheaper the offer is than the same goods in smaller amounts.</summary>
    public int Discount { get; set; }

    // ---------- not in use: the table has no such columns

    public string PurchaseDes { get; set; } = "";
}
