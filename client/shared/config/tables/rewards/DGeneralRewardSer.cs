namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The rewards for reaching certain stages of the hero challenge.</summary>
public sealed class DGeneralRewardSer : XmlSerializer<DGeneralRewardInfo>, ITableFile
{
    public static string FileName => GetLanguageRewardType_XMLName("GeneralReward");

    protected override DGeneralRewardInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the reward for reaching exactly this stage, or null if the stage has none.</summary>
    public DGeneralRewardInfo? GetByRoundLimit(int roundlimit) =>
        mArrays.First(roundlimit, static (row, key) => row.RoundLimit == key);

    // ---------- not in use

    public DGeneralRewardInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DGeneralRewardInfo? GetByRewardID(int rewardid) =>
        mArrays.First(rewardid, static (row, key) => row.RewardID == key);
}

/// <summary>The reward for reaching a stage of the hero challenge.</summary>
public sealed class DGeneralRewardInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The reward for reaching the stage: its id in the table Reward.</summary>
    public int RewardID { get; } = Int(row, "@RewardID");

    /// <summary>The stage of the hero challenge that the player must reach.</summary>
    public int RoundLimit { get; } = Int(row, "@RoundLimit");
}
