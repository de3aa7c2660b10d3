using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The watchtower of a main city by level: the bonus to the walls in percent.</summary>
public sealed class TowerDetailSerializer : Serializer<TowerDetailInfo>, ITableFile
{
    public static string FileName => "TowerDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public TowerDetailInfo? GetTowerDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the watchtower of a main city.</summary>
[MemoryPackable]
public sealed partial class TowerDetailInfo
{
    public int Level { get; set; }

    /// <summary>The bonus to the strength of the city's walls, in percent.</summary>
    public string TowerDes { get; set; } = "";
}

/// <summary>The watchtower of a branch city by level: the bonus to the walls in percent.</summary>
public sealed class TowerDetailSubSerializer : Serializer<TowerDetailSubInfo>, ITableFile
{
    public static string FileName => "TowerDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public TowerDetailSubInfo? GetTowerDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the watchtower of a branch city.</summary>
[MemoryPackable]
public sealed partial class TowerDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>The bonus to the strength of the city's walls, in percent.</summary>
    public string TowerDes { get; set; } = "";
}
