namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>How many buildings of each group a player can own on the map.</summary>
public sealed class DPerBuildCountInfoSer : XmlSerializer<DPerBuildCountInfo>, ITableFile
{
    public static string FileName => "BuildCount";

    Dictionary<int, DPerBuildCountInfo>? byBuildingType;

    protected override DPerBuildCountInfo Read(XMLNode row) => new(row);

    public DPerBuildCountInfo? GetByBuildingType(int type) =>
        mArrays.Find(ref byBuildingType, type, static row => row.BuildingType);

    // ---------- not in use

    public DPerBuildCountInfo[]? GetAllBuildConfig() => mArrays;
}

/// <summary>How many buildings of one group a player can own on the map.</summary>
public sealed class DPerBuildCountInfo(XMLNode row) : DInfoBase
{
    /// <summary>The group, as a number of <see cref="PersonalBuildingType"/>.</summary>
    public int BuildingType { get; } = Int(row, "@BuildingType");

    /// <summary>How many buildings of this group each player can have at least.</summary>
    public int BaseCount { get; } = Int(row, "@BaseCount");

    /// <summary>After how many levels the player can have one more building; 0 if levels don't count.</summary>
    public float AdvLevel { get; } = Float(row, "@AdvLevel");

    /// <summary>
    /// After how many ranks above the second the player can have one more building; 0 if ranks don't count.
    /// </summary>
    public float AdvNobility { get; } = Float(row, "@AdvNobility");

    /// <summary>How many more buildings players can have in each type of world.</summary>
    public List<II_ItemInfo> NewWorldAddList { get; } = ParseListII<II_ItemInfo>(Text(row, "@NewWorldAdd"), ';');

    /// <summary>The text key of the explanation of the limit.</summary>
    public string CondDesc { get; } = Text(row, "@CondDesc");

    /// <summary>How many more buildings the player's world allows.</summary>
    public int NewWorldAdd => NewWorldAddList.Find(add => add.ItemName == API.Role.WorldType)?.ItemVaule ?? 0;
}
