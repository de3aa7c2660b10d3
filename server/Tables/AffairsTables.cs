using Common;

namespace Server;

// The rows of tables in content/tables/affairs. The .xml files there explain the columns.

/// <summary>The player's answers.</summary>
[Table("AffairsOption")]
public sealed class AffairsOptionConfig : PlainRow
{
    public string[] Option => List("Option");
}

/// <summary>Stories that townspeople present to the player.</summary>
[Table("DailyAffairs")]
public sealed class DailyAffairsConfig : PlainRow
{
    public int ID => Int("ID");
    public int NpcType => Int("NpcType");
    public string[] Option => List("Option");
}
