using Common;

namespace Server;

// The rows of tables in content/tables/ruins. The .xml files there explain the columns.

[Table("EraRegion")]
public sealed class EraRegionConfig : PlainRow
{
    public string[] Region => List("Region");
}

/// <summary>The merit in the ruins that is needed per day for each reward.</summary>
[Table("ExploitRewardConfig")]
public sealed class ExploitRewardConfig : PlainRow
{
    public int ExploitValue => Int("ExploitValue");
    public int RewardID => Int("RewardID");
    public int WinScore => Int("WinScore");
}
