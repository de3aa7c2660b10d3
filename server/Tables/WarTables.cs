using Common;

namespace Server;

// The rows of tables in content/tables/war. The .xml files there explain the columns.

/// <summary>The damage of a catapult to the walls of a city, by the catapult's level.</summary>
[Table("Catapult")]
public sealed class CatapultConfig : PlainRow
{
    public int Harm => Int("Harm");
}

/// <summary>The texts that players see while the realm waits for a new map.</summary>
[Table("WaitForCleanMap")]
public sealed class WaitForCleanMapConfig : PlainRow;

/// <summary>The stratagems of alliances at war.</summary>
[Table("WarStratagem")]
public sealed class WarStratagemConfig : PlainRow
{
    public int Hours => Int("Hours");
    public int ID => Int("ID");
    public int IsAttack => Int("IsAttack");
    public string Name => this["Name"];
    public int RandType => Int("RandType");
    public int Walls => Int("Walls");
}
