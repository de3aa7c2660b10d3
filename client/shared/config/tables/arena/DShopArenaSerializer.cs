namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The offers of the arena shop, which players pay for with arena points.</summary>
public sealed class DShopArenaSerializer : XmlSerializer<DShopArenaInfo>, IWorldFile
{
    public static string FileName => WorldIndex("ShopArena");

    Dictionary<int, DShopArenaInfo>? byID;

    protected override DShopArenaInfo Read(XMLNode row) => new(row);

    public DShopArenaInfo? GetShopExploitInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

public sealed class DShopArenaInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int Index { get; } = Int(row, "@Index");
    public int GradeLevel { get; } = Int(row, "@GradeLevel");
    public int Weight { get; } = Int(row, "@Weight");
    public MarketItem CostRes { get; } = new(Text(row, "@CostRes"));
    public MarketItem GetRes { get; } = new(Text(row, "@GetRes"));
    public int Discount { get; } = Int(row, "@Discount");
    public string PurchaseDes { get; } = Text(row, "@PurchaseDes");

    /// <summary>Creates an offer from the binary table of the old worlds.</summary>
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
}
