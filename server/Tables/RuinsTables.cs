using Common;

namespace Server;

// The rows of tables in content/tables/ruins. Comments in the .xml files there explain the less obvious columns.

/// <summary>
/// The provinces in which players can fight for ruins, by era. The table EraRegion_2 has the same ones in another
/// order.
/// </summary>
[Table("EraRegion")]
public sealed class EraRegionConfig : PlainRow
{
    /// <summary>The provinces of the ruins. The newest comes first.</summary>
    public string[] Provinces => List("Region");
}

/// <summary>The rewards for the exploit that a player earns in the ruins in a day.</summary>
[Table("ExploitRewardConfig")]
public sealed class ExploitRewardConfig : PlainRow
{
    public int ExploitValue => Int("ExploitValue");
    public int RewardID => Int("RewardID");

    /// <summary>The exploit for driving another player out.</summary>
    public int WinScore => Int("WinScore");
}
