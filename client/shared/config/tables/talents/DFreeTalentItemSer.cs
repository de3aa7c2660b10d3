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

public sealed class DFreeTalentItemInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public List<int> SpecSoldierType { get; } = AllInts(Text(row, "@SpecSoldierType"), ',');
    public int LearnLevel { get; } = Int(row, "@LearnLevel");
    public int TalentType { get; } = Int(row, "@TalentType");
    public int TalentEffectType { get; } = Int(row, "@TalentEffectType");
    public int TalentEffect { get; } = Int(row, "@TalentEffect");
    public int WorldType { get; } = Int(row, "@WorldType");
    public string Des { get; } = Text(row, "@Des");
}
