using Common;

namespace Server;

// The rows of tables in content/tables/eras. Comments in the .xml files there explain the less obvious columns.

/// <summary>The eras of the realm.</summary>
[Table("WorldTrend")]
public sealed class WorldTrendConfig : PlainRow
{
    /// <summary>The text key of the name.</summary>
    public string AgeName => this["AgeName"];

    /// <summary>The ids of the contests in this era.</summary>
    public string[] AllianceActivity => List("AllianceActivity");

    public int EraIndex => Int("EraIndex");

    /// <summary>The duration of the era in seconds.</summary>
    public long MaxTime => Long("MaxTime");

    public int PlayerLevelLimitAdd => Int("PlayerLevelLimitAdd");

    /// <summary>The text key for what changes in this era.</summary>
    public string Result => this["Result"];
}
