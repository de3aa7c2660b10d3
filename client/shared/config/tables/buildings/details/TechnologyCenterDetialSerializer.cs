using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The academy by level: by how many percent it shortens building work, and how many percent of the cost it refunds.
/// </summary>
public sealed class TechnologyCenterDetialSerializer : Serializer<TechnologyCenterDetialInfo>, ITableFile
{
    public static string FileName => "TechnologyCenterDetial";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public TechnologyCenterDetialInfo? GetTechnologyCenterDetialInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the academy.</summary>
[MemoryPackable]
public sealed partial class TechnologyCenterDetialInfo
{
    public int Level { get; set; }

    /// <summary>
    /// By how many percent the academy shortens building work in its city. It speeds up the player's research, too.
    /// </summary>
    public string TechSpeedUp { get; set; } = "";

    /// <summary>How many percent of a building's cost the player gets back.</summary>
    public string TechCostReduce { get; set; } = "";
}
