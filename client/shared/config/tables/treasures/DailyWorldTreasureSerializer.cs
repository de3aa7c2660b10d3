using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The small treasures around each player's city. The activity window lists them.</summary>
public sealed class DailyWorldTreasureSerializer : Serializer<DailyWorldTreasureInfo>, ITableFile
{
    public static string FileName => "DailyWorldTreasure";

    public DailyWorldTreasureInfo[]? GetData() => mArrays;
}

/// <summary>A kind of small treasures around a city.</summary>
[MemoryPackable]
public sealed partial class DailyWorldTreasureInfo
{
    /// <summary>The treasure's id in the table Hero.</summary>
    public string ItemID { get; set; } = "";

    /// <summary>How many of these treasures a city has around it. If one is taken, it appears again later.</summary>
    public int Num { get; set; }
}
