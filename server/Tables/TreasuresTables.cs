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
    public int CDType => Int("CDType");
    public int ID => Int("ID");
    public string TreasureType => this["TreasureType"];
}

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

[Table("DynamicResHero")]
public sealed class DynamicResHeroConfig : PlainRow
{
    public int AddValue => Int("AddValue");
    public string ResProp => this["ResProp"];
}

[Table("PropLimitByLevel")]
public sealed class PropLimitByLevelConfig : PlainRow
{
    public int Level => Int("Level");
    public int PropLimit => Int("PropLimit");
}

[Table("ResMaxLevel")]
public sealed class ResMaxLevelConfig : PlainRow
{
    public int MaxLevel => Int("MaxLevel");
    public int ResLevel => Int("ResLevel");
    public int ResType => Int("ResType");
}
