/*
 * Finds a reward of the formation challenge by a single column, whatever the others hold.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DFormationChallengeRewardSer
{
    /// <summary>
    /// Compares whole ids: "12" finds a row with "11,12", but "1" doesn't.
    /// </summary>
    public DFormationChallengeRewardInfo? GetByRewardID(string rewardid) =>
        mArrays.First(rewardid, static (row, id) => row.RewardID.Contains(id));

    public DFormationChallengeRewardInfo? GetByDifficultID(int difficultid) =>
        mArrays.First(difficultid, static (row, key) => row.DifficultID == key);

    public DFormationChallengeRewardInfo? GetByConditionNum(int conditionnum) =>
        mArrays.First(conditionnum, static (row, key) => row.ConditionNum == key);
}
