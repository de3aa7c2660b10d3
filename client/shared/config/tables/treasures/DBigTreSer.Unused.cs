namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Not in use: only the server reads this table. The era from which on great treasures of each type appear.
/// </summary>
public sealed class DBigTreSer : XmlSerializer<DBigTreaInfo>, IWorldFile
{
    public static string FileName => WorldIndex("BigTreasure");

    protected override DBigTreaInfo Read(XMLNode row) => new(row);

    public List<DBigTreaInfo> GetInfoByTreasureType(int type) =>
        mArrays.All(type, static (row, key) => row.TreasureType == key);
}

public sealed class DBigTreaInfo(XMLNode row) : DInfoBase
{
    /// <summary>The era from which great treasures of this type appear.</summary>
    public int RefreshEra { get; } = Int(row, "@RefreshEra");

    /// <summary>The type of great treasures, as in the table BigTreasureType.</summary>
    public int TreasureType { get; } = Int(row, "@TreasureType");

    /// <summary>Not in use: the rows have no such parts.</summary>
    public SubRewardInfo[] SubRewards { get; } = Children(row, "Item", reward => new SubRewardInfo(reward));

    public sealed class SubRewardInfo(XMLNode row) : DInfoBase
    {
        public int ID { get; } = Int(row, "@ID");
        public string Time { get; } = Text(row, "@Time");
        public int Count { get; } = Int(row, "@Count");
        public int Weight { get; } = Int(row, "@Weight");
        public List<int> TreasureIDs { get; } = AllInts(Text(row, "@TreasureIDs"), ',');
    }

    // ---------- not in use: the table has no such columns

    public int Type { get; } = Int(row, "@Type");
    public int Date { get; } = Int(row, "@Date");
    public int RegionsCount { get; } = Int(row, "@RegionsCount");
    public List<int> RegionsID { get; } = AllInts(Text(row, "@RegionsID"), ',');
    public int MaxCount { get; } = Int(row, "@MaxCount");
}
