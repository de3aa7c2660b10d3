using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

public sealed class AllianceBarracksDetialSerializer : Serializer<AllianceBarracksDetialInfo>, ITableFile
{
    public static string FileName => "AllianceBarracksDetial";

    public int Count => mArrays?.Length ?? 0;

    // ---------- not in use

    public AllianceBarracksDetialInfo? GetAllianceBarracksDetialInfo(int index) => mArrays.At(index);
}

[MemoryPackable]
public sealed partial class AllianceBarracksDetialInfo
{
    public int Level { get; set; }
    public int ReinforcementsCount { get; set; }
}
