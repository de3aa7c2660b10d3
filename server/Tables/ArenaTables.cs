using Common;

namespace Server;

// The rows of tables in content/tables/arena. Comments in the .xml files there explain the less obvious columns.

/// <summary>The rules for a grade of the arena.</summary>
[Table("arena_grade_conf")]
public sealed class ArenaGradeConf : PlainRow
{
    /// <summary>The points that players of the grade below need to rise to this grade.</summary>
    public int BaseScore => Int("BaseScore");

    /// <summary>The points that players must win in a day to stay in this grade, if they fight.</summary>
    public int DailyScore => Int("DailyScore");

    /// <summary>The soldiers that the arena lends each hero.</summary>
    public int HeroTroops => Int("HeroTroops");

    /// <summary>The level that all heroes of players have in the arena.</summary>
    public int PlayLevel => Int("PlayLevel");

    /// <summary>The soldier card that refills an army. Its price is in arena points.</summary>
    public (string Id, int Soldiers, int Price) RecoverCard
    {
        get
        {
            var parts = this["RecoverCard"].Split(':');
            return (parts[0], int.Parse(parts[1]), int.Parse(parts[2]));
        }
    }

    /// <summary>The prize for a day with at least one fight, a row of the table "Reward".</summary>
    public int DailyPrize => RewardAfter(victories: 0);

    /// <summary>
    /// Returns the reward for exactly this number of victories in a day, as a row of the table "Reward", or 0 if there
    /// is none.
    /// </summary>
    public int RewardAfter(int victories) =>
        (int)Pairs("Reward").FirstOrDefault(reward => int.Parse(reward.Name) == victories).Value;

    /// <summary>
    /// The factor that turns the attack and defence of all heroes in an army into the basic points for beating it.
    /// </summary>
    public float ScoreRatio => Float("ScoreRatio");
}

/// <summary>An opponent whom the arena itself provides, so that every player finds one.</summary>
[Table("ArenaNpc")]
public sealed class ArenaNpcConfig : PlainRow
{
    public int Grade => Int("Grade");
    public string ID => this["ID"];

    /// <summary>The text key of the name.</summary>
    public string Name => this["Name"];

    /// <summary>The portrait, a row of the table "RoleHeadInfo".</summary>
    public int Photo => Int("Photo");

    /// <summary>The points that decide the NPC's rank.</summary>
    public int Score => Int("Score");

    /// <summary>The victories that the ranking shows for yesterday, and also for the day before.</summary>
    public int Wins => Int("Wins");
}

/// <summary>The highest grade of the arena in each era.</summary>
[Table("BattleArenaStage")]
public sealed class BattleArenaStageConfig : PlainRow
{
    public int MaxRank => Int("MaxRank");
}
