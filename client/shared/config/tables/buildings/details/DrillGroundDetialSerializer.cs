using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The drill ground by level: how many more armies it allows.</summary>
public sealed class DrillGroundDetialSerializer : Serializer<DrillGroundDetialInfo>, ITableFile
{
    public static string FileName => "DrillGroundDetial";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public DrillGroundDetialInfo? GetDrillGroundDetialInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the drill ground.</summary>
[MemoryPackable]
public sealed partial class DrillGroundDetialInfo
{
    public int Level { get; set; }

    /// <summary>How many more armies the player can have.</summary>
    public int ArmyCount { get; set; }
}
