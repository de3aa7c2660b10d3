namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The rewards of the formation challenge, by difficulty. A row with condition 0 is the reward for clearing the
/// challenge. In the other rows, the condition is the number of beaten armies at which players get the reward.
/// </summary>
public sealed partial class DFormationChallengeRewardSer : XmlSerializer<DFormationChallengeRewardInfo>, ITableFile
{
    public static string FileName => GetXMLName("FormationChallengeReward");

    protected override DFormationChallengeRewardInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the reward for beating all armies at this difficulty.</summary>
    public DFormationChallengeRewardInfo? GetClearanceReward(int difficult) =>
        mArrays.First(difficult, static (row, d) =>
            row.DifficultID == d && row.ConditionNum == ChallengeRules.AllArmies
        );

    /// <summary>
    /// Returns the first reward that needs at least this number of beaten armies. For higher numbers than listed, it is
    /// the last one.
    /// </summary>
    public DFormationChallengeRewardInfo? GetConqueArmyInfo(int difficult, int armyCount)
    {
        var steps = GetSteps(difficult);
        return steps.Find(step => step.ConditionNum >= armyCount) ?? steps.LastOrDefault();
    }

    /// <summary>
    /// Returns the number of the first army that players beat after the previous reward, on the way to the one that <see
    /// cref="GetConqueArmyInfo"/> returns. 0 if no reward needs that many beaten armies.
    /// </summary>
    public int GetMinConditionNum(int difficult, int armyCount)
    {
        var steps = GetSteps(difficult);
        var index = steps.FindIndex(step => step.ConditionNum >= armyCount);
        return index switch
        {
            < 0 => 0,
            0 => 1,
            _ => steps[index - 1].ConditionNum + 1,
        };
    }

    /// <summary>Returns the rewards for beating part of the armies, those for the fewest armies first.</summary>
    List<DFormationChallengeRewardInfo> GetSteps(int difficult) =>
        mArrays.All(difficult, static (row, d) => row.DifficultID == d && row.ConditionNum != ChallengeRules.AllArmies);
}

/// <summary>A reward of the formation challenge.</summary>
public sealed class DFormationChallengeRewardInfo(XMLNode row) : DInfoBase
{
    /// <summary>The difficulty level of the formation challenge.</summary>
    public int DifficultID { get; } = Int(row, "@DifficultID");

    /// <summary>
    /// The number of beaten armies at which players get the reward; 0 for the reward for beating all armies.
    /// </summary>
    public int ConditionNum { get; } = Int(row, "@ConditionNum");

    /// <summary>
    /// The rewards, as ids in the table Reward. If there are three, each is for one class of soldiers.
    /// </summary>
    public List<string> RewardID { get; } = ParseStringList(Text(row, "@RewardID"), ',');
}
