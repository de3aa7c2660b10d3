using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DFormationSer"/>.</summary>
public sealed class FormationSerializer : Serializer<FormationInfo>, ITableFile
{
    public static string FileName => "Formation";

    Dictionary<int, FormationInfo>? byID;

    public FormationInfo? GetFormationById(int Id) => mArrays.Find(ref byID, Id, static row => row.ID);

    /// <summary>
    /// Returns the text key for the name of a position in a formation, or an empty text if there is no such position.
    /// </summary>
    public string GetFormationStationName(int Id, int Position) =>
        Position < 0
            ? ""
            : GetFormationById(Id)?.Arrays.LastOrDefault(station => station.type == Position)?.StationName ?? "";
}

[MemoryPackable]
public sealed partial class FormationInfo
{
    public int ID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int CanLevelUp { get; set; }

    /// <summary>Not in use: the speed of armies in this formation.</summary>
    public int Speed { get; set; }

    /// <summary>The name of the formation's picture.</summary>
    public string TextureName { get; set; } = "";

    /// <summary>The positions of heroes in the formation.</summary>
    public NodeInfo[] Arrays { get; set; } = [];

    /// <summary>The text key of the formation's name.</summary>
    public string Name => "FormationName" + ID;

    /// <summary>The text key of the formation's description.</summary>
    public string Desc => "FormationDecs" + ID;

    /// <summary>The text key of what the formation does in battle.</summary>
    public string Effect => "FormationEffect" + ID;

    /// <summary>The text key of who can use the formation.</summary>
    public string Require => "FormationRequire" + ID;
}

/// <summary>The position of one hero in a formation.</summary>
[MemoryPackable]
public sealed partial class NodeInfo
{
    /// <summary>The number of the position, from 0.</summary>
    public int type { get; set; }

    /// <summary>The soldiers that suit the position best: 1 infantry, 2 cavalry, 3 archers.</summary>
    public string soldierType { get; set; } = "";

    /// <summary>The text key of the position's name.</summary>
    public string StationName { get; set; } = "";

    /// <summary>Not in use: how far the position is ahead of the middle in battle.</summary>
    public float x { get; set; }

    /// <summary>Not in use: how far the position is beside the middle in battle.</summary>
    public float z { get; set; }

    /// <summary>Not in use: the width of the hero's troop.</summary>
    public string width { get; set; } = "";

    /// <summary>Not in use: the depth of the hero's troop.</summary>
    public string height { get; set; } = "";

    /// <summary>The horizontal place of the position in the picture of the formation.</summary>
    public float DisPosX { get; set; }

    /// <summary>The vertical place of the position in the picture of the formation.</summary>
    public float DisPosY { get; set; }
}
