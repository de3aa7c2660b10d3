namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The rewards of the ranked challenge, by the number of beaten armies or by the final rank.</summary>
public sealed partial class DRankChallengeRewardSer : XmlSerializer<DRankChallengeRewardInfo>, ITableFile
{
    public static string FileName => GetXMLName("RankChallengeReward");

    /// <summary>The value of RewardType for rewards by beaten armies.</summary>
    public const int ByArmies = 0;

    /// <summary>The value of RewardType for rewards by final rank.</summary>
    const int ByRank = 1;

    /// <summary>The value of DifficultID for rewards by final rank, which are the same at each difficulty.</summary>
    public const int EachDifficulty = 0;

    protected override DRankChallengeRewardInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the first reward that the player hasn't reached yet, or null if there is none.</summary>
    public DRankChallengeRewardInfo? GetNextData(int difficultid, int conditionNum, int rewardType) =>
        GetRewards(difficultid, rewardType).Find(row => row.ConditionNum > conditionNum);

    /// <summary>
    /// Returns the reward for a rank. Players below the listed ranks get a reward for the number of armies that they
    /// have beaten.
    /// </summary>
    public DRankChallengeRewardInfo? GetRankData(int rank, int conqueArmy) =>
        GetRewards(EachDifficulty, ByRank).Find(row => ChallengeRules.IsForRank(row.ConditionNum, rank, conqueArmy));

    public List<DRankChallengeRewardInfo>? GetByDifficultID(int diff) =>
        mArrays == null ? null : mArrays.All(diff, static (row, d) => row.DifficultID == d);

    List<DRankChallengeRewardInfo> GetRewards(int difficulty, int rewardType) =>
        mArrays.All((difficulty, rewardType), static (row, key) => (row.DifficultID, row.RewardType) == key);
}

/// <summary>A reward of the ranked challenge.</summary>
public sealed class DRankChallengeRewardInfo(XMLNode row) : DInfoBase
{
    /// <summary>The difficulty level of the ranked challenge, such as 50; 0 for rewards by rank.</summary>
    public int DifficultID { get; } = Int(row, "@DifficultID");

    /// <summary>
    /// The number of beaten armies at which players get the reward, or the last rank that gets it. Below rank 100,
    /// players with at least ten victories get the reward with -10, all others that with 0.
    /// </summary>
    public int ConditionNum { get; } = Int(row, "@ConditionNum");

    /// <summary>0 for rewards by beaten armies, 1 for rewards by final rank.</summary>
    public int RewardType { get; } = Int(row, "@RewardType");

    /// <summary>The reward of the ranked challenge, as an id in the table Reward.</summary>
    public int RewardID { get; } = Int(row, "@RewardID");
}
