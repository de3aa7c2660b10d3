using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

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
