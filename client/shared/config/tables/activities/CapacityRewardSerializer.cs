using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DCapacityRewardSer"/>.</summary>
public sealed class CapacityRewardSerializer : Serializer<CapacityRewardInfo>, ITableFile
{
    public static string FileName => "CapacityReward";

    // ---------- not in use

    /// <summary>Appends the first row of each id to the list.</summary>
    public void GetCapacityRewards(List<CapacityRewardInfo> list) =>
        list.AddRange(mArrays.Index(static row => row.ID).Values);
}

[MemoryPackable]
public sealed partial class CapacityRewardInfo
{
    public int ID { get; set; }
    public string Name { get; set; } = "";
    public int Capacity { get; set; }
    public string RewardID { get; set; } = "";
    public string Desc { get; set; } = "";
}
