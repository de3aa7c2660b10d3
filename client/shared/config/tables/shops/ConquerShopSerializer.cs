namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The offers of the conquest shop.</summary>
public sealed class ConquerShopSerializer : XmlSerializer<ConquerShopInfo>, IWorldFile
{
    public static string FileName => WorldIndex("ConquerShop");

    protected override ConquerShopInfo Read(XMLNode row) => new(row);

    public List<ConquerShopInfo>? GetConquerShopInfo() => mArrays == null ? null : [.. mArrays];
}

public sealed class ConquerShopInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public string RewardId { get; } = Text(row, "@RewardId");
    public int MaxCount { get; } = Int(row, "@MaxCount");
    public int CSType { get; } = Int(row, "@CSType");
    public int NeedAmount { get; } = Int(row, "@NeedAmount");
}
