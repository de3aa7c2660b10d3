namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The offers of the conquerors' shop.</summary>
public sealed class ConquerShopSerializer : XmlSerializer<ConquerShopInfo>, IWorldFile
{
    public static string FileName => WorldIndex("ConquerShop");

    protected override ConquerShopInfo Read(XMLNode row) => new(row);

    public List<ConquerShopInfo>? GetConquerShopInfo() => mArrays == null ? null : [.. mArrays];
}

/// <summary>An offer of the conquerors' shop.</summary>
public sealed class ConquerShopInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The goods on offer: a row of the table Reward.</summary>
    public string RewardId { get; } = Text(row, "@RewardId");

    /// <summary>How often a player can buy the goods in total. Each day allows only one purchase of them.</summary>
    public int MaxCount { get; } = Int(row, "@MaxCount");

    /// <summary>The currency of NeedAmount, as in the enum CSType.</summary>
    public int CSType { get; } = Int(row, "@CSType");

    /// <summary>The price of the goods, in the currency of CSType.</summary>
    public int NeedAmount { get; } = Int(row, "@NeedAmount");
}
