using Common;

namespace Server;

// The rows of tables in content/tables/recruiting. Comments in the .xml files there explain the less obvious columns.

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
    public int MaxCount => Int("MaxCount");
    public int RecruitPerMin => Int("RecruitPerMin");
    public int RedifType => Int("RedifType");
    public int TrainingNum => Int("TrainingNum");
}
