using Common;

namespace Server;

// The rows of tables in content/tables/contests. Comments in the .xml files there explain the less obvious columns.

/// <summary>The contests of eras and of wars.</summary>
[Table("AllianceActivityMain")]
public sealed class AllianceActivityMainConfig : PlainRow
{
    /// <summary>The ids of the prizes, from the best to the worst.</summary>
    public string[] Group => List("Group");

    public string ID => this["ID"];
}

/// <summary>The prizes of contests.</summary>
[Table("AllianceActivityTask")]
public sealed class AllianceActivityTaskConfig : PlainRow
{
    public int RewardID => Int("RewardID");

    /// <summary>What a fighter must achieve for this prize, if it is for a war.</summary>
    public WarPrize War => WarPrize.Read(this["Exploit"], this["WinScore"], this["LostScore"]);
}

/// <summary>Contests that are won by the leaders of a ranking at the end of the era.</summary>
[Table("Contest")]
public sealed class ContestConfig : PlainRow
{
    public string ID => this["ID"];

    /// <summary>For each prize, the last place in the ranking that gets it. The best prize comes first.</summary>
    public string[] Places => List("Places");

    /// <summary>The name of the ranking.</summary>
    public string Ranking => this["List"];
}

/// <summary>The texts that players see while the realm waits for a new map.</summary>
[Table("WaitForCleanMap")]
public sealed class WaitForCleanMapConfig : PlainRow;
