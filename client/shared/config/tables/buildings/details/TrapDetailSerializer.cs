using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The pitfalls of a main city by level: how many percent of their soldiers attackers lose before the fight.
/// </summary>
public sealed class TrapDetailSerializer : Serializer<TrapDetailInfo>, ITableFile
{
    public static string FileName => "TrapDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public TrapDetailInfo? GetTrapDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the pitfalls of a main city.</summary>
[MemoryPackable]
public sealed partial class TrapDetailInfo
{
    public int Level { get; set; }

    /// <summary>How many percent of their soldiers attackers lose before the fight.</summary>
    public string TrapDes { get; set; } = "";
}

/// <summary>
/// The pitfalls of a branch city by level: how many percent of their soldiers attackers lose before the fight.
/// </summary>
public sealed class TrapDetailSubSerializer : Serializer<TrapDetailSubInfo>, ITableFile
{
    public static string FileName => "TrapDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public TrapDetailSubInfo? GetTrapDetailSubInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the pitfalls of a branch city.</summary>
[MemoryPackable]
public sealed partial class TrapDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>How many percent of their soldiers attackers lose before the fight.</summary>
    public string TrapDes { get; set; } = "";
}
