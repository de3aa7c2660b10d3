namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>How many buildings of each kind a player can own on the map.</summary>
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

public sealed class DPerBuildCountInfo(XMLNode row) : DInfoBase
{
    public int BuildingType { get; } = Int(row, "@BuildingType");
    public int BaseCount { get; } = Int(row, "@BaseCount");
    public float AdvLevel { get; } = Float(row, "@AdvLevel");
    public float AdvNobility { get; } = Float(row, "@AdvNobility");
    public List<II_ItemInfo> NewWorldAddList { get; } = ParseListII<II_ItemInfo>(Text(row, "@NewWorldAdd"), ';');
    public string CondDesc { get; } = Text(row, "@CondDesc");

    /// <summary>How many more buildings the player's world allows.</summary>
    public int NewWorldAdd => NewWorldAddList.Find(add => add.ItemName == API.Role.WorldType)?.ItemVaule ?? 0;
}
