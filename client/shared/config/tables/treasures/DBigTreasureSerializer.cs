namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The great treasures on the map, with their contents and how many players can take a share.</summary>
public sealed class DBigTreasureSerializer : XmlSerializer<DBigTreasureInfo>, IWorldFile
{
    public static string FileName => WorldIndex("BigTreasureData");

    Dictionary<int, DBigTreasureInfo>? byID;

    protected override DBigTreasureInfo Read(XMLNode row) => new(row);

    public DBigTreasureInfo? GetBigTreasureInfo(int ID) => mArrays.Find(ref byID, ID, static row => row.ID);
}

/// <summary>A great treasure.</summary>
public sealed class DBigTreasureInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The drop group with the contents of the treasure.</summary>
    public int DropID { get; } = Int(row, "@DropID");

    /// <summary>How many players can take a share of the treasure.</summary>
    public int AwardCount { get; } = Int(row, "@AwardCount");
    public int Level { get; } = Int(row, "@Level");

    /// <summary>The type of the treasure, as in the table BigTreasureType.</summary>
    public int TreasureType { get; } = Int(row, "@TreasureType");

    /// <summary>
    /// The daily limit that the treasure counts towards. For 5, players take only one such treasure a day.
    /// </summary>
    public int CDType { get; } = Int(row, "@CDType");

    /// <summary>Returns the text key of the description for this type of treasure.</summary>
    public static string Desc(int treasureType) => "BigTreasureDesc_" + treasureType;

    // ---------- not in use

    /// <summary>The points that a share of the treasure gives in the ranking of players.</summary>
    public int UnitScore { get; } = Int(row, "@UnitScore");

    /// <summary>The points that a share of the treasure gives in the ranking of alliances.</summary>
    public int GuildScore { get; } = Int(row, "@GuildScore");

    // ---------- not in use: the table has no such columns

    public int PosType { get; } = Int(row, "@PosType");
    public int Def { get; } = Int(row, "@Def");
}
