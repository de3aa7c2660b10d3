using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The boxes that players open for their daily vitality points.</summary>
public sealed class VitalityRewardSerializer : Serializer<VitalityRewardInfo>, ITableFile
{
    public static string FileName => "VitalityReward";

    Dictionary<int, Dictionary<int, VitalityRewardInfo>>? dictionary;

    /// <summary>Returns the rewards of one era by index, or null.</summary>
    public Dictionary<int, VitalityRewardInfo>? GetData(int era)
    {
        dictionary ??= (mArrays ?? [])
            .GroupBy(row => row.Era)
            .ToDictionary(rowsOfEra => rowsOfEra.Key, rowsOfEra => rowsOfEra.ToArray().Index(static row => row.Index));
        return dictionary.GetValueOrDefault(era);
    }

    // ---------- not in use

    public VitalityRewardInfo[]? GetData() => mArrays;
}

/// <summary>A box that players open for their daily vitality points.</summary>
[MemoryPackable]
public sealed partial class VitalityRewardInfo
{
    public int Era { get; set; }

    /// <summary>The number of the box, from 0.</summary>
    public int Index { get; set; }

    /// <summary>The vitality points that open the box.</summary>
    public int VitalityCount { get; set; }

    /// <summary>The reward in the box: its id in the table Reward.</summary>
    public string Reward { get; set; } = "";
}
