using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The objects that appear around a player's city every day, as the events window lists them.</summary>
public sealed class DailyWorldTreasureSerializer : Serializer<DailyWorldTreasureInfo>, ITableFile
{
    public static string FileName => "DailyWorldTreasure";

    public DailyWorldTreasureInfo[]? GetData() => mArrays;
}

/// <summary>A kind of object that appears around the city every day.</summary>
[MemoryPackable]
public sealed partial class DailyWorldTreasureInfo
{
    /// <summary>The object's id in the table Hero.</summary>
    public string ItemID { get; set; } = "";

    /// <summary>How many of these objects appear per day.</summary>
    public int Num { get; set; }
}
