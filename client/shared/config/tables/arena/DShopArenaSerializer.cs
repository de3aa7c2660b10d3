namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The offers of the arena shop, which players pay for with arena points.</summary>
public sealed class DShopArenaSerializer : XmlSerializer<DShopArenaInfo>, IWorldFile
{
    public static string FileName => WorldIndex("ShopArena");

    Dictionary<int, DShopArenaInfo>? byID;

    protected override DShopArenaInfo Read(XMLNode row) => new(row);

    /// <summary>Returns an offer of the arena shop.</summary>
    public DShopArenaInfo? GetShopExploitInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

/// <summary>An offer of the arena shop.</summary>
public sealed class DShopArenaInfo(XMLNode row) : DInfoBase, IShopRow
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The number that the client sends to buy the offer.</summary>
    public int Index { get; } = Int(row, "@Index");

    /// <summary>How likely the shop is to get the offer, relative to others. Offers with 0 are chosen first.</summary>
    public int Weight { get; } = Int(row, "@Weight");

    /// <summary>The price of the goods.</summary>
    public MarketItem CostRes { get; } = new(Text(row, "@CostRes"));

    /// <summary>The goods on offer.</summary>
    public MarketItem GetRes { get; } = new(Text(row, "@GetRes"));

    /// <summary>How many percent cheaper the offer is than the same goods in smaller amounts.</summary>
    public int Discount { get; } = Int(row, "@Discount");

    /// <summary>The text key for the confirmation. Always empty, because the table has no such column.</summary>
    public string PurchaseDes { get; } = Text(row, "@PurchaseDes");

    // ---------- not in use

    /// <summary>Creates an offer from a row of the binary table.</summary>
    public DShopArenaInfo(ShopArenaInfo launchData)
        : this(new XMLNode())
    {
        ID = launchData.ID;
        Index = launchData.Index;
        GradeLevel = launchData.GradeLevel;
        Weight = launchData.Weight;
        CostRes = launchData.CostRes;
        GetRes = launchData.GetRes;
        Discount = launchData.Discount;
        PurchaseDes = launchData.PurchaseDes;
    }

    /// <summary>The lowest arena grade at which a player's shop can have the offer.</summary>
    public int GradeLevel { get; } = Int(row, "@GradeLevel");
}
