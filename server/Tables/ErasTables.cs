using Common;

namespace Server;

// The rows of tables in content/tables/eras. The .xml files there explain the columns.

/// <summary>The eras of the realm.</summary>
[Table("WorldTrend")]
public sealed class WorldTrendConfig : PlainRow
{
    public string AgeName => this["AgeName"];
    public string[] AllianceActivity => List("AllianceActivity");
    public int EraIndex => Int("EraIndex");
    public long MaxTime => Long("MaxTime");
    public int PlayerLevelLimitAdd => Int("PlayerLevelLimitAdd");
    public string Result => this["Result"];
}
