using Common;

namespace Server;

// The rows of tables in content/tables/war. Comments in the .xml files there explain the less obvious columns.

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

    /// <summary>Whether attackers can use the stratagem. All others are for defenders.</summary>
    public bool IsAttack => Bool("IsAttack");

    /// <summary>Whether players can't choose the stratagem, and only get it at random.</summary>
    public bool IsRandomOnly => Bool("RandType");
    public string Name => this["Name"];

    /// <summary>The damage to walls in percent of the usual damage, or 0 if it doesn't change.</summary>
    public int Walls => Int("Walls");
}
