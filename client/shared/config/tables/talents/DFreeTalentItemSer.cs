namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The talents that heroes can learn from books.</summary>
public sealed class DFreeTalentItemSer : XmlSerializer<DFreeTalentItemInfo>, ITableFile
{
    public static string FileName => "TalentBookEffect";

    Dictionary<string, DFreeTalentItemInfo>? byID;

    protected override DFreeTalentItemInfo Read(XMLNode row) => new(row);

    public DFreeTalentItemInfo? GetByID(string? id) => mArrays.Find(ref byID, id, static row => row.ID);

    public DFreeTalentItemInfo[]? GetData() => mArrays;
}

/// <summary>A talent that heroes can learn from a book.</summary>
public sealed class DFreeTalentItemInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>
    /// The soldiers that the hero must lead: -1 for any, 0 infantry, 1 cavalry, 2 archers. Higher numbers are for
    /// certain soldiers of a class.
    /// </summary>
    public List<int> SpecSoldierType { get; } = AllInts(Text(row, "@SpecSoldierType"), ',');

    /// <summary>The level that the hero needs to learn the talent.</summary>
    public int LearnLevel { get; } = Int(row, "@LearnLevel");

    /// <summary>The sort of talent. A hero can learn only one talent of each sort.</summary>
    public int TalentType { get; } = Int(row, "@TalentType");

    /// <summary>
    /// 1 if TalentEffect is a row of HeroPropPack, 2 if it is a buff. All books have 1, and the server supports no
    /// other.
    /// </summary>
    public int TalentEffectType { get; } = Int(row, "@TalentEffectType");

    /// <summary>The bonuses of the talent: a row of the table HeroPropPack, or a buff.</summary>
    public int TalentEffect { get; } = Int(row, "@TalentEffect");

    /// <summary>The first world type that has this talent.</summary>
    public int WorldType { get; } = Int(row, "@WorldType");

    /// <summary>The text key about the talent's effect.</summary>
    public string Des { get; } = Text(row, "@Des");
}
