/*
 * Looks up rewards of the ranked challenge by progress or by a single column. GetData relies on
 * rows in rising order of ConditionNum: with 5, 10 and 20, 12 beaten armies give the row for 10.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DRankChallengeRewardSer
{
    /// <summary>Returns the last reward that has been reached.</summary>
    public DRankChallengeRewardInfo? GetData(int difficultid, int conditionNum, int rewardType) =>
        GetRewards(difficultid, rewardType).FindLast(row => row.ConditionNum <= conditionNum);

    /// <summary>
    /// Mixes numbers of armies with ranks, since it doesn't check RewardType.
    /// </summary>
    public DRankChallengeRewardInfo? GetByConditionNum(int conditionnum) =>
        mArrays.First(conditionnum, static (row, key) => row.ConditionNum == key);

    public DRankChallengeRewardInfo? GetByRewardType(int rewardtype) =>
        mArrays.First(rewardtype, static (row, key) => row.RewardType == key);

    public DRankChallengeRewardInfo? GetByRewardID(int rewardid) =>
        mArrays.First(rewardid, static (row, key) => row.RewardID == key);
}
