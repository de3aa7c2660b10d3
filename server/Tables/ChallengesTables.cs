using Common;

namespace Server;

// The rows of tables in content/tables/challenges. Comments in the .xml files there explain the less obvious columns.

/// <summary>The challenges in the city, and from which castle level and era on they are open.</summary>
[Table("ChallengeConf")]
public sealed class ChallengeConf : PlainRow
{
    /// <summary>The text key of the message for players whose castle level is too low.</summary>
    public string CastleNotice => this["CastleNotice"];

    /// <summary>
    /// The number of tries per day. It counts only for the older formation challenge and the elite challenge.
    /// </summary>
    public int DailyCount => Int("DailyCount");

    /// <summary>The text key of the message for players who come before the era in which the challenge opens.</summary>
    public string EraNotice => this["EraNotice"];

    /// <summary>
    /// The route that the player's army takes to the challenge, as the id of a row in "InnerArmyLine".
    /// </summary>
    public int LineID => Int("LineID");

    public int OpenCastleLv => Int("OpenCastleLv");
    public int OpenEra => Int("OpenEra");
}

/// <summary>The levels of the formation challenge. Those from 50 on belong to the ranked challenge.</summary>
[Table("FormationChallengeConf")]
public sealed class FormationChallengeLevelConfig : PlainRow
{
    public int ArmyNums => Int("ArmyNums");

    /// <summary>The number of tries per day.</summary>
    public int DayNums => Int("DayNums");

    /// <summary>How many more soldiers the armies of this level have, in percent.</summary>
    public int SoldierAddPercent => Int("SoldierAddPercent");
}

/// <summary>The armies of each level, separately for the days of infantry, cavalry and archers.</summary>
[Table("FormationChallengeNew")]
public sealed class FormationChallengeCampsConfig : PlainRow
{
    /// <summary>The ids of the armies on a day of infantry, of cavalry and of archers.</summary>
    public IReadOnlyList<string[]> ArmiesByDay => [List("NpcIDA"), List("NpcIDB"), List("NpcIDC")];

    /// <summary>The terrain on which the armies fight.</summary>
    public int Terrian => Int("Terrian");
}

/// <summary>The rewards of the formation challenge, for beating all armies of a level or part of them.</summary>
[Table("FormationChallengeReward")]
public sealed class FormationChallengeRewardConfig : PlainRow
{
    /// <summary>The number of beaten armies; 0 for the reward for beating all of them.</summary>
    public int ConditionNum => Int("ConditionNum");

    public int DifficultID => Int("DifficultID");

    /// <summary>
    /// The reward. If it is for beating all armies, there are three: for a day of infantry, of cavalry and of archers.
    /// </summary>
    public string[] RewardID => List("RewardID");
}

/// <summary>The rewards of the ranked challenge, for beaten armies and for ranks at the end of the season.</summary>
[Table("RankChallengeReward")]
public sealed class RankChallengeRewardConfig : PlainRow
{
    /// <summary>
    /// The number of beaten armies, or the last rank that gets this reward. For players below rank 100 it is -10 if
    /// they have beaten at least ten armies, and 0 if they have beaten fewer.
    /// </summary>
    public int ConditionNum => Int("ConditionNum");

    /// <summary>The difficulty for which the reward is given; 0 for the rewards for ranks.</summary>
    public int DifficultID => Int("DifficultID");

    public int RewardID => Int("RewardID");

    /// <summary>Whether the reward is for ranks, not for beaten armies.</summary>
    public bool IsForRanks => Bool("RewardType");
}
