using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DFormationSer"/>.</summary>
public sealed class FormationSerializer : Serializer<FormationInfo>, ITableFile
{
    public static string FileName => "Formation";

    // ---------- not in use

    Dictionary<int, FormationInfo>? byID;

    public FormationInfo? GetFormationById(int Id) => mArrays.Find(ref byID, Id, static row => row.ID);

    /// <summary>Returns the name of a position in a formation, or an empty text if there is no such position.</summary>
    public string GetFormationStationName(int Id, int Position) =>
        Position < 0
            ? ""
            : GetFormationById(Id)?.Arrays.LastOrDefault(station => station.type == Position)?.StationName ?? "";
}

[MemoryPackable]
public sealed partial class FormationInfo
{
    public int ID { get; set; }
    public int CanLevelUp { get; set; }
    public int Speed { get; set; }
    public string TextureName { get; set; } = "";
    public NodeInfo[] Arrays { get; set; } = [];

    public string Name => "FormationName" + ID;
    public string Desc => "FormationDecs" + ID;
    public string Effect => "FormationEffect" + ID;
    public string Require => "FormationRequire" + ID;
}

/// <summary>The position of one hero in a formation.</summary>
[MemoryPackable]
public sealed partial class NodeInfo
{
    public int type { get; set; }
    public string soldierType { get; set; } = "";
    public string StationName { get; set; } = "";
    public float x { get; set; }
    public float z { get; set; }
    public string width { get; set; } = "";
    public string height { get; set; } = "";
    public float DisPosX { get; set; }
    public float DisPosY { get; set; }
}
