using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The pub of a main city by level: the hours until the player can again send a free letter that invites guests from
/// the city.
/// </summary>
public sealed class TavernDetailSerializer : Serializer<TavernDetailInfo>, ITableFile
{
    public static string FileName => "TavernDetail";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public TavernDetailInfo? GetTavernDetailInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the pub of a main city.</summary>
[MemoryPackable]
public sealed partial class TavernDetailInfo
{
    public int Level { get; set; }

    /// <summary>The hours until the next free letter that invites guests from the city.</summary>
    public string WorldRecruitCD { get; set; } = "";
}

/// <summary>
/// The pub of a branch city by level: the hours until the player can again send a free letter that invites guests from
/// the region.
/// </summary>
public sealed class TavernDetailSubSerializer : Serializer<TavernDetailSubInfo>, ITableFile
{
    public static string FileName => "TavernDetailSub";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public TavernDetailSubInfo? GetTavernDetailSubInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the pub of a branch city.</summary>
[MemoryPackable]
public sealed partial class TavernDetailSubInfo
{
    public int Level { get; set; }

    /// <summary>The hours until the next free letter that invites guests from the region.</summary>
    public string RegionRecruitCD { get; set; } = "";
}
