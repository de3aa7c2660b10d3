using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The names of the regions on the map for new players, with the position that the map shows when a region is chosen.
/// </summary>
public sealed class WorldTextsBornSerializer : Serializer<WorldTextsBornInfo>, ITableFile
{
    public static string FileName => "WorldTextsBorn";

    public WorldTextsBornInfo[]? Datas => mArrays;
}

[MemoryPackable]
public sealed partial class WorldTextsBornInfo
{
    public int ID { get; set; }
    public int ShowType { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public string RegionStting { get; set; } = "";
    public string TextShowLayer { get; set; } = "";
    public float Rotation { get; set; }
    public int TextSize { get; set; }
    public int LocationX { get; set; }
    public int LocationY { get; set; }
}
