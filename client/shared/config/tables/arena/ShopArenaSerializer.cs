using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DShopArenaSerializer"/>.</summary>
public sealed class ShopArenaSerializer : Serializer<ShopArenaInfo>, ITableFile
{
    public static string FileName => "ShopArena";

    // ---------- not in use

    Dictionary<int, ShopArenaInfo>? byID;

    public ShopArenaInfo? GetShopExploitInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

[MemoryPackable]
public sealed partial class ShopArenaInfo
{
    public int ID { get; set; }
    public int Index { get; set; }
    public int GradeLevel { get; set; }
    public int Weight { get; set; }
    public MarketItem CostRes { get; set; } = new();
    public MarketItem GetRes { get; set; } = new();
    public int Discount { get; set; }
    public string PurchaseDes { get; set; } = "";
}
