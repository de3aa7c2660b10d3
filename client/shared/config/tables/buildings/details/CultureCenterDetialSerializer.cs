using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The theatre by level: by how many percent it shortens the recovery of defeated heroes, and how many percent of a
/// talent's price it refunds.
/// </summary>
public sealed class CultureCenterDetialSerializer : Serializer<CultureCenterDetialInfo>, ITableFile
{
    public static string FileName => "CultureCenterDetial";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public CultureCenterDetialInfo? GetCultureCenterDetialInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the theatre.</summary>
[MemoryPackable]
public sealed partial class CultureCenterDetialInfo
{
    public int Level { get; set; }

    /// <summary>By how many percent the theatre shortens the time for which defeated heroes are wounded.</summary>
    public string ArtSpeedUp { get; set; } = "";

    /// <summary>How many percent of a talent's price the player gets back.</summary>
    public string ArtCostReduce { get; set; } = "";
}
