using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The barracks for guests by level: how many of the allied armies that guard the city get a bonus in its defence.
/// </summary>
public sealed class AllianceBarracksDetialSerializer : Serializer<AllianceBarracksDetialInfo>, ITableFile
{
    public static string FileName => "AllianceBarracksDetial";

    // ---------- not in use

    public int Count => mArrays?.Length ?? 0;

    public AllianceBarracksDetialInfo? GetAllianceBarracksDetialInfo(int index) => mArrays.At(index);
}

/// <summary>One level of the barracks for guests.</summary>
[MemoryPackable]
public sealed partial class AllianceBarracksDetialInfo
{
    public int Level { get; set; }

    /// <summary>How many allied armies get the barracks' bonus when they defend the city.</summary>
    public int ReinforcementsCount { get; set; }
}
