using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The mine of a main city by level, with its yield.</summary>
public sealed class MetalDetailSerializer : Serializer<MetalDetailInfo>, ITableFile
{
    public static string FileName => "MetalDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public MetalDetailInfo? GetMetalDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the mine of a main city.</summary>
[MemoryPackable]
public sealed partial class MetalDetailInfo
{
    public int Level { get; set; }

    /// <summary>How much metal the building yields per hour.</summary>
    public string Output { get; set; } = "";
}

/// <summary>The mine of a branch city by level, with its yield.</summary>
public sealed class MetalDetailSubSerializer : Serializer<MetalDetailSubInfo>, ITableFile
{
    public static string FileName => "MetalDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public MetalDetailSubInfo? GetMetalDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the mine of a branch city.</summary>
[MemoryPackable]
public sealed partial class MetalDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>How much metal the building yields per hour.</summary>
    public string Output { get; set; } = "";
}
