using Common;

namespace Server;

// The rows of tables in content/tables/challenges. The .xml files there explain the columns.

/// <summary>The characters who lead to the challenges in the city, and from when on they do.</summary>
[Table("ChallengeConf")]
public sealed class ChallengeConf : PlainRow
{
    public string CastleNotice => this["CastleNotice"];
    public int DailyCount => Int("DailyCount");
    public string EraNotice => this["EraNotice"];
    public int LineID => Int("LineID");
    public int OpenCastleLv => Int("OpenCastleLv");
    public int OpenEra => Int("OpenEra");
}

[Table("FormationChallengeConf")]
public sealed class FormationChallengeConf : PlainRow
{
    public int ArmyNums => Int("ArmyNums");
    public int DayNums => Int("DayNums");
    public int SoldierAddPercent => Int("SoldierAddPercent");
}

/// <summary>The armies of each level, separately for the days of infantry, cavalry and archers.</summary>
[Table("FormationChallengeNew")]
public sealed class FormationChallengeNewConfig : PlainRow;

/// <summary>Rows with condition 0 are the rewards for beating all armies, by the soldiers of the day.</summary>
[Table("FormationChallengeReward")]
public sealed class FormationChallengeRewardConfig : PlainRow
{
    public int ConditionNum => Int("ConditionNum");
    public int DifficultID => Int("DifficultID");
    public string[] RewardID => List("RewardID");
}

/// <summary>Rewards by the number of beaten armies, for each castle level.</summary>
[Table("RankChallengeReward")]
public sealed class RankChallengeRewardConfig : PlainRow
{
    public int DifficultID => Int("DifficultID");
    public int RewardID => Int("RewardID");
    public int RewardType => Int("RewardType");
}
