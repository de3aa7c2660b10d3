using Common;

namespace Server;

// The rows of tables in content/tables/affairs. Comments in the .xml files there explain the less obvious columns.

/// <summary>An option that the player can choose in an affair.</summary>
[Table("AffairsOption")]
public sealed class AffairsOptionConfig : PlainRow
{
    /// <summary>The ids of the options that follow this one. Without any, the affair is decided.</summary>
    public int[] Option => [.. List("Option").Select(int.Parse)];
}

/// <summary>A story in which one of the townspeople asks the player to decide something.</summary>
[Table("DailyAffairs")]
public sealed class DailyAffairsConfig : PlainRow
{
    public int ID => Int("ID");

    /// <summary>The job of the person who tells the story.</summary>
    public int NpcType => Int("NpcType");

    /// <summary>The ids of the first options, rows of the table "AffairsOption".</summary>
    public int[] Option => [.. List("Option").Select(int.Parse)];
}
