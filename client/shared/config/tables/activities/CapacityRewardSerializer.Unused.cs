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

    /// <summary>The text key of the reward's title.</summary>
    public string Name { get; set; } = "";

    /// <summary>
    /// The number of soldiers that a player's armies must have had together at some time for the reward.
    /// </summary>
    public int Capacity { get; set; }

    /// <summary>The reward for this number of soldiers, as an id in the table Reward.</summary>
    public string RewardID { get; set; } = "";

    /// <summary>The text key of the reward's description.</summary>
    public string Desc { get; set; } = "";
}
