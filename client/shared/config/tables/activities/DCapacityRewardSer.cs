namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The rewards for having a certain number of soldiers in all armies together.</summary>
public sealed partial class DCapacityRewardSer : XmlSerializer<DCapacityRewardInfo>, ITableFile
{
    public static string FileName => GetLanguageRewardType_XMLName("CapacityReward");

    protected override DCapacityRewardInfo Read(XMLNode row) => new(row);

    public DCapacityRewardInfo[]? GetCapacityRewards() => mArrays;

    public DCapacityRewardInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);
}

/// <summary>The reward for having a certain number of soldiers.</summary>
public sealed class DCapacityRewardInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The text key of the reward's title.</summary>
    public string Name { get; } = Text(row, "@Name");

    /// <summary>
    /// The number of soldiers that a player's armies must have had together at some time for the reward.
    /// </summary>
    public int Capacity { get; } = Int(row, "@Capacity");

    /// <summary>The reward for this number of soldiers, as an id in the table Reward.</summary>
    public string RewardID { get; } = Text(row, "@RewardID");

    // ---------- not in use

    /// <summary>The text key of the reward's description.</summary>
    public string Desc { get; } = Text(row, "@Desc");
}
