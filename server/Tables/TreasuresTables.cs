using Common;

namespace Server;

// The rows of tables in content/tables/treasures. The .xml files there explain the columns.

/// <summary>When the great treasures of a type start to appear.</summary>
[Table("BigTreasure")]
public sealed class BigTreasureConfig : PlainRow
{
    public int RefreshEra => Int("RefreshEra");
}

/// <summary>Great treasures.</summary>
[Table("BigTreasureData")]
public sealed class BigTreasureDataConfig : PlainRow
{
    /// <summary>How many players can have a share of the treasure.</summary>
    public int AwardCount => Int("AwardCount");

    /// <summary>The sort of the treasure. Each has its own limit for the shares that a player can take in a
    /// day.</summary>
    public int CDType => Int("CDType");
    public int DropID => Int("DropID");

    /// <summary>The points that the finder's alliance gets in the ranking of treasure hunters.</summary>
    public int GuildScore => Int("GuildScore");
    public int ID => Int("ID");

    /// <summary>The level of the guard.</summary>
    public int Level => Int("Level");

    /// <summary>The type in "BigTreasureType", which says how the treasure looks.</summary>
    public int TreasureType => Int("TreasureType");

    /// <summary>The points that the finder gets in the ranking of treasure hunters.</summary>
    public int UnitScore => Int("UnitScore");
}

/// <summary>The types of great treasures.</summary>
[Table("BigTreasureType")]
public sealed class BigTreasureTypeConfig : PlainRow
{
    public int Type => Int("Type");
}

/// <summary>The daily objects around a city, as listed in the events window.</summary>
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

/// <summary>Up to which value masters of a level can raise a hero's property.</summary>
[Table("PropLimitByLevel")]
public sealed class PropLimitByLevelConfig : PlainRow
{
    public int Level => Int("Level");
    public int PropLimit => Int("PropLimit");
}

/// <summary>Up to which level heroes gain experience from a treasure.</summary>
[Table("ResMaxLevel")]
public sealed class ResMaxLevelConfig : PlainRow
{
    public int MaxLevel => Int("MaxLevel");
    public int ResLevel => Int("ResLevel");
    public int ResType => Int("ResType");
}
