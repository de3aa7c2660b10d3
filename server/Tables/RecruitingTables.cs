using Common;

namespace Server;

// The rows of tables in content/tables/recruiting.

/// <summary>The cost of a recruit.</summary>
[Table("CorpsCost")]
public sealed class CorpsCostConfig : PlainRow
{
    public IEnumerable<(string Name, long Value)> CostRes => Pairs("CostRes");
}

/// <summary>The training of reserves, by the kind and level of the camp.</summary>
[Table("RecruitingRedif")]
public sealed class RecruitingRedifConfig : PlainRow
{
    public int Level => Int("Level");

    /// <summary>How many reserves the camp can hold, without bonuses.</summary>
    public int MaxCount => Int("MaxCount");

    /// <summary>How many soldiers the camp trains per minute, without bonuses.</summary>
    public int RecruitPerMin => Int("RecruitPerMin");

    /// <summary>The type of building that trains these reserves.</summary>
    public int RedifType => Int("RedifType");

    /// <summary>How many soldiers the player can order at a time.</summary>
    public int TrainingNum => Int("TrainingNum");
}
