using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The lumber camp of a main city by level, with its yield.</summary>
public sealed class MillDetailSerializer : Serializer<MillDetailInfo>, ITableFile
{
    public static string FileName => "MillDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public MillDetailInfo? GetMillDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the lumber camp of a main city.</summary>
[MemoryPackable]
public sealed partial class MillDetailInfo
{
    public int Level { get; set; }

    /// <summary>How much wood the building yields per hour.</summary>
    public string Output { get; set; } = "";
}

/// <summary>The lumber camp of a branch city by level, with its yield.</summary>
public sealed class MillDetailSubSerializer : Serializer<MillDetailSubInfo>, ITableFile
{
    public static string FileName => "MillDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public MillDetailSubInfo? GetMillDetailSubInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the lumber camp of a branch city.</summary>
[MemoryPackable]
public sealed partial class MillDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>How much wood the building yields per hour.</summary>
    public string Output { get; set; } = "";
}
