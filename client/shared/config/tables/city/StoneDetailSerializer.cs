using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The quarry of a main city by level, with its yield.</summary>
public sealed class StoneDetailSerializer : Serializer<StoneDetailInfo>, ITableFile
{
    public static string FileName => "StoneDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public StoneDetailInfo? GetStoneDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the quarry of a main city.</summary>
[MemoryPackable]
public sealed partial class StoneDetailInfo
{
    public int Level { get; set; }

    /// <summary>How much stone the building yields per hour.</summary>
    public string Output { get; set; } = "";
}

/// <summary>The quarry of a branch city by level, with its yield.</summary>
public sealed class StoneDetailSubSerializer : Serializer<StoneDetailSubInfo>, ITableFile
{
    public static string FileName => "StoneDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public StoneDetailSubInfo? GetStoneDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the quarry of a branch city.</summary>
[MemoryPackable]
public sealed partial class StoneDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>How much stone the building yields per hour.</summary>
    public string Output { get; set; } = "";
}
