using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The objects that appear around a player's city every day, as the events window lists them.</summary>
public sealed class DailyWorldTreasureSerializer : Serializer<DailyWorldTreasureInfo>, ITableFile
{
    public static string FileName => "DailyWorldTreasure";

    public DailyWorldTreasureInfo[]? GetData() => mArrays;
}

[MemoryPackable]
public sealed partial class DailyWorldTreasureInfo
{
    public string ItemID { get; set; } = "";
    public int Num { get; set; }
}
