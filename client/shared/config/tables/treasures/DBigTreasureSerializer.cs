namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The great treasures on the map, with their contents and how many players can take a share.</summary>
public sealed class DBigTreasureSerializer : XmlSerializer<DBigTreasureInfo>, IWorldFile
{
    public static string FileName => WorldIndex("BigTreasureData");

    Dictionary<int, DBigTreasureInfo>? byID;

    protected override DBigTreasureInfo Read(XMLNode row) => new(row);

    public DBigTreasureInfo? GetBigTreasureInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

public sealed class DBigTreasureInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int DropID { get; } = Int(row, "@DropID");
    public int AwardCount { get; } = Int(row, "@AwardCount");
    public int Level { get; } = Int(row, "@Level");
    public int TreasureType { get; } = Int(row, "@TreasureType");
    public int CDType { get; } = Int(row, "@CDType");
    public int PosType { get; } = Int(row, "@PosType");
    public int Def { get; } = Int(row, "@Def");
    public int UnitScore { get; } = Int(row, "@UnitScore");
    public int GuildScore { get; } = Int(row, "@GuildScore");

    public static string Desc(int treasureType) => "BigTreasureDesc_" + treasureType;
}
