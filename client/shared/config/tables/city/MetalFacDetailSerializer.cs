using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The smeltery by level: how much it increases the metal yield, in percent.</summary>
public sealed class MetalFacDetailSerializer : Serializer<MetalFacDetailInfo>, ITableFile
{
    public static string FileName => "MetalFacDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public MetalFacDetailInfo? GetMetalFacDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the smeltery.</summary>
[MemoryPackable]
public sealed partial class MetalFacDetailInfo
{
    public int Level { get; set; }

    /// <summary>How many percent more metal the city yields.</summary>
    public string MetalSpeedAdd { get; set; } = "";
}
