using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The names of the regions on the map for new players, with the position that the map shows when a region is chosen.
/// </summary>
public sealed class WorldTextsBornSerializer : Serializer<WorldTextsBornInfo>, ITableFile
{
    public static string FileName => "WorldTextsBorn";

    /// <summary>The names of all regions.</summary>
    public WorldTextsBornInfo[]? Datas => mArrays;
}

/// <summary>The name of a region on the map for new players.</summary>
[MemoryPackable]
public sealed partial class WorldTextsBornInfo
{
    public int ID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int ShowType { get; set; }

    /// <summary>The x coordinate of the region's name on the map for new players.</summary>
    public int X { get; set; }

    /// <summary>The y coordinate of the region's name on the map for new players.</summary>
    public int Y { get; set; }

    /// <summary>The text key of the region's name.</summary>
    public string RegionStting { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string TextShowLayer { get; set; } = "";

    /// <summary>The rotation of the name in degrees. Always 0, because the table has no such column.</summary>
    public float Rotation { get; set; }

    /// <summary>The font size of the region's name.</summary>
    public int TextSize { get; set; }

    /// <summary>The x coordinate of the place that the map shows when the player chooses the region.</summary>
    public int LocationX { get; set; }

    /// <summary>The y coordinate of the place that the map shows when the player chooses the region.</summary>
    public int LocationY { get; set; }
}
