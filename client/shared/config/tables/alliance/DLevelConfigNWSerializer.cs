namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The levels of an alliance, with the number of buildings that each allows. They come from the same file as <see
/// cref="LevelConfigSerializer"/>, which leaves out the buildings.
/// </summary>
public sealed class DLevelConfigNWSerializer : XmlSerializer<DLvelConfigNWInfo>, ITableFile
{
    public static string FileName => GetXMLName("LevelConfig");

    Dictionary<int, DLvelConfigNWInfo>? byLevel;

    protected override DLvelConfigNWInfo Read(XMLNode row) => new(row);

    public DLvelConfigNWInfo? GetLevelConfig(int level) => mArrays.Find(ref byLevel, level, static row => row.Level);

    /// <summary>Returns the first level that allows this many buildings of a kind, or 0 if none does.</summary>
    public int GetMinAllianceLevel(int buildType, int buildCount) =>
        mArrays
            .First((buildType, buildCount), static (row, key) =>
                row.buildCount.TryGetValue(key.buildType, out var allowed) && allowed >= key.buildCount
            )
            ?.Level
        ?? 0;
}

/// <summary>A level of an alliance.</summary>
public sealed class DLvelConfigNWInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int Level { get; } = Int(row, "@Level");

    const int FirstBuilding = 101;
    const int LastBuilding = 146;

    /// <summary>How many buildings of each kind the level allows. A kind that isn't listed is not allowed.</summary>
    public Dictionary<int, int> buildCount { get; } =
        Enumerable
            .Range(FirstBuilding, LastBuilding - FirstBuilding + 1)
            .Select(kind => (Kind: kind, Count: Text(row, "@GuildBuilding_" + kind)))
            .Where(allowed => allowed.Count.Length > 0)
            .ToDictionary(allowed => allowed.Kind, allowed => Tolerant.Int(allowed.Count));

    // ---------- not in use

    /// <summary>The experience that the alliance needs to rise from the previous level to this one.</summary>
    public long Exp { get; } = Long(row, "@Exp");

    /// <summary>
    /// The offices that every alliance of this level has, as ids in the table PositionConf with commas between them.
    /// </summary>
    public string AvailablePos { get; } = Text(row, "@AvailablePos");

    /// <summary>How many offices with names of their own the alliance can create.</summary>
    public int CustomPosMax { get; } = Int(row, "@CustomPosMax");

    /// <summary>
    /// How many members an alliance of this level can have. Its rank, such as duchy, can allow additional ones.
    /// </summary>
    public int MemberNum { get; } = Int(row, "@MemberNum");

    // ---------- not in use: the table has no such columns

    public string PackId { get; } = Text(row, "@PackId");
    public int FortMaxCount { get; } = Int(row, "@FortMaxCount");
}
