using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The farm of a main city by level, with its yield.</summary>
public sealed class FarmlandDetailSerializer : Serializer<FarmlanddetailInfo>, ITableFile
{
    public static string FileName => "FarmlandDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public FarmlanddetailInfo? GetFarmlanddetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the farm of a main city.</summary>
[MemoryPackable]
public sealed partial class FarmlanddetailInfo
{
    public int Level { get; set; }

    /// <summary>How much crop the building yields per hour.</summary>
    public string Output { get; set; } = "";
}

/// <summary>The farm of a branch city by level, with its yield.</summary>
public sealed class FarmlandDetailSubSerializer : Serializer<FarmlandDetailSubInfo>, ITableFile
{
    public static string FileName => "FarmlandDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public FarmlandDetailSubInfo? GetFarmlanddetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the farm of a branch city.</summary>
[MemoryPackable]
public sealed partial class FarmlandDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>How much crop the building yields per hour.</summary>
    public string Output { get; set; } = "";
}
