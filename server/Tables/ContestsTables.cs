using Common;

namespace Server;

// The rows of tables in content/tables/contests. The .xml files there explain the columns.

/// <summary>Contests between alliances.</summary>
[Table("AllianceActivityMain")]
public sealed class AllianceActivityMainConfig : PlainRow
{
    public string[] Group => List("Group");
    public string ID => this["ID"];
}

/// <summary>Prizes.</summary>
[Table("AllianceActivityTask")]
public sealed class AllianceActivityTaskConfig : PlainRow
{
    public int RewardID => Int("RewardID");
}

/// <summary>The winners are the leaders of the ranking at the end of the era.</summary>
[Table("Contest")]
public sealed class ContestConfig : PlainRow
{
    public string ID => this["ID"];
    public string[] Places => List("Places");
}
