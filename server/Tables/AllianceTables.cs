using Common;

namespace Server;

// The rows of tables in content/tables/alliance. The .xml files there explain the columns.

/// <summary>The abilities of an alliance at each level.</summary>
[Table("LevelConfig")]
public sealed class LevelConfig : PlainRow
{
    public string[] AvailablePos => List("AvailablePos");
    public int CustomPosMax => Int("CustomPosMax");
    public long Exp => Long("Exp");
    public int MemberNum => Int("MemberNum");
}

/// <summary>Offices.</summary>
[Table("PositionConf")]
public sealed class PositionConf : PlainRow
{
    public int ColorLv => Int("ColorLv");
    public string Desc => this["Desc"];
}
