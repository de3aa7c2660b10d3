using Common;

namespace Server;

// The rows of tables in content/tables/treasures. Comments in the .xml files there explain the less obvious columns.

/// <summary>The era from which great treasures of each type appear.</summary>
[Table("BigTreasure")]
public sealed class BigTreasureConfig : PlainRow
{
    public int RefreshEra => Int("RefreshEra");
}

/// <summary>The great treasures, of which several players can each take a share.</summary>
[Table("BigTreasureData")]
public sealed class BigTreasureDataConfig : PlainRow
{
    /// <summary>How many players can have a share of the treasure.</summary>
    public int AwardCount => Int("AwardCount");

    /// <summary>The sort of the treasure. Each has its own limit for the shares that a player can take in a
    /// day.</summary>
    public int CDType => Int("CDType");
    public int DropID => Int("DropID");

    /// <summary>
    /// The points that the alliance of a player who takes a share gets in the ranking of treasure hunters.
    /// </summary>
    public int GuildScore => Int("GuildScore");
    public int ID => Int("ID");

    /// <summary>The level of the guard.</summary>
    public int Level => Int("Level");

    /// <summary>The type in "BigTreasureType", which says how the treasure looks.</summary>
    public int TreasureType => Int("TreasureType");

    /// <summary>The points that a player who takes a share gets in the ranking of treasure hunters.</summary>
    public int UnitScore => Int("UnitScore");
}

/// <summary>The types of great treasures.</summary>
[Table("BigTreasureType")]
public sealed class BigTreasureTypeConfig : PlainRow
{
    public int Type => Int("Type");
}

/// <summary>The small treasures around each player's city.</summary>
[Table("DailyWorldTreasure")]
public sealed class DailyWorldTreasureConfig : PlainRow
{
    public string ItemID => this["ItemID"];
    public int Num => Int("Num");
}

/// <summary>The lessons of the masters on the map.</summary>
[Table("DynamicResHero")]
public sealed class DynamicResHeroConfig : PlainRow
{
    public int AddValue => Int("AddValue");

    /// <summary>The hero's property that the lesson raises.</summary>
    public string ResProp => this["ResProp"];
}

/// <summary>The highest value to which masters of each level can raise a hero's property.</summary>
[Table("PropLimitByLevel")]
public sealed class PropLimitByLevelConfig : PlainRow
{
    public int Level => Int("Level");
    public int PropLimit => Int("PropLimit");
}

/// <summary>The level from which on heroes gain no more experience from a drill ground.</summary>
[Table("ResMaxLevel")]
public sealed class ResMaxLevelConfig : PlainRow
{
    public int MaxLevel => Int("MaxLevel");
    public int ResLevel => Int("ResLevel");
    public int ResType => Int("ResType");
}
