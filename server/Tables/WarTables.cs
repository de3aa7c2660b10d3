using Common;

namespace Server;

// The rows of tables in content/tables/war. Comments in the .xml files there explain the less obvious columns.

/// <summary>The damage of a catapult to the walls of a city, by the catapult's level.</summary>
[Table("Catapult")]
public sealed class CatapultConfig : PlainRow
{
    public int Harm => Int("Harm");
}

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

/// <summary>An effect that an alliance can start on a war fort or a beacon.</summary>
public abstract class WarEffectConfig : PlainRow
{
    /// <summary>The seconds from the start of the effect until the building can start the next one.</summary>
    public int CDTime => Int("CDTime");

    /// <summary>The price of the effect in alliance orders.</summary>
    public int Consume => Int("Consume");

    /// <summary>The text key of the message that the effect has begun.</summary>
    public string Desc => this["Desc"];
    public int EffectID => Int("EffectID");

    /// <summary>The duration of the effect in seconds.</summary>
    public long EffectTime => Long("EffectTime");

    /// <summary>The level that the building needs.</summary>
    public int LimitLevel => Int("LimitLevel");

    /// <summary>The strength of the effect in percent.</summary>
    public int Params => Int("Params");
}

/// <summary>The effects of war forts, which help the attacks of the armies that live there.</summary>
[Table("WarFortEffect")]
public sealed class WarFortEffectConfig : WarEffectConfig;

/// <summary>The effects of beacons, which help everybody in the alliance who defends the land around them.</summary>
[Table("WarWarnEffect")]
public sealed class BeaconEffectConfig : WarEffectConfig;
