using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The sawmill by level: how much it increases the wood yield, in percent.</summary>
public sealed class WoodFacDetailSerializer : Serializer<WoodFacDetailInfo>, ITableFile
{
    public static string FileName => "WoodFacDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public WoodFacDetailInfo? GetWoodFacDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the sawmill.</summary>
[MemoryPackable]
public sealed partial class WoodFacDetailInfo
{
    public int Level { get; set; }

    /// <summary>How many percent more wood the city yields.</summary>
    public string WoodSpeedAdd { get; set; } = "";
}
