using Common;

namespace Server;

// The rows of tables in content/tables/arena. The .xml files there explain the columns.

/// <summary>The grades of the arena.</summary>
[Table("arena_grade_conf")]
public sealed class ArenaGradeConf : PlainRow
{
    public int BaseScore => Int("BaseScore");
    public int DailyScore => Int("DailyScore");
    public int HeroTroops => Int("HeroTroops");
    public int PlayLevel => Int("PlayLevel");
    public string RecoverCard => this["RecoverCard"];
    public IEnumerable<(string Name, long Value)> Reward => Pairs("Reward");
    public float ScoreRatio => Float("ScoreRatio");
}

/// <summary>The arena's own opponents for each grade, so that every player finds somebody to beat.</summary>
[Table("ArenaNpc")]
public sealed class ArenaNpcConfig : PlainRow
{
    public int Grade => Int("Grade");
    public string ID => this["ID"];
    public string Name => this["Name"];
    public int Photo => Int("Photo");
    public int Score => Int("Score");
    public int Wins => Int("Wins");
}

/// <summary>The highest grade of the arena in each era.</summary>
[Table("BattleArenaStage")]
public sealed class BattleArenaStageConfig : PlainRow
{
    public int MaxRank => Int("MaxRank");
}
