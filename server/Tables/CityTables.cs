using Common;

namespace Server;

// The rows of tables in content/tables/city. Comments in the .xml files there explain the less obvious columns.

/// <summary>The regions of the city.</summary>
[Table("AreaInfoRec")]
public sealed class AreaInfoRecConfig : PlainRow
{
    public int AreaID => Int("AreaID");

    /// <summary>The NPC army that guards the region.</summary>
    public int ArmyID => Int("ArmyID");

    /// <summary>Whether the region is in a branch city, not in the main city.</summary>
    public bool IsInBranch => Bool("CityType");

    /// <summary>The conditions for attacking the guards, as ids of the table "UnlockCondition".</summary>
    public string[] ConditionList => List("ConditionList");

    /// <summary>The route from the castle to the guards, a row of "InnerArmyLine".</summary>
    public int LineID => Int("LineID");

    /// <summary>Whether the player must first free the region from guards.</summary>
    public bool NeedUnlock => Bool("NeedUnlock");
}

/// <summary>The guards of the city's regions.</summary>
[Table("AreaUnlockArmy")]
public sealed class AreaUnlockArmyConfig : PlainRow
{
    public string ArmyName => this["ArmyName"];

    /// <summary>The reward for beating these guards, or 0 for none.</summary>
    public int AwardID => Int("AwardID");
}

/// <summary>A gift for each range of castle levels.</summary>
[Table("BuildLevelReward")]
public sealed class BuildLevelRewardConfig : PlainRow
{
    public BuildType BuildType => (BuildType)Int("BuildType");

    /// <summary>The drop group from which the gift is chosen at random.</summary>
    public int DropID => Int("DropID");

    public int EndLevel => Int("EndLevel");
    public int StartLevel => Int("StartLevel");
}

/// <summary>The ways to shorten building work: for silver, or with a card.</summary>
[Table("BuildSpeedUp")]
public sealed class BuildSpeedUpConfig : PlainRow
{
    /// <summary>The item id of the card, if this <see cref="NeedsCard"/>.</summary>
    public string Card => this["ConfigID"];

    /// <summary>The price in silver.</summary>
    public int Cost => Int("Cost");

    /// <summary>Whether this needs a card, not silver.</summary>
    public bool NeedsCard => Bool("Type");

    /// <summary>The seconds that the player saves.</summary>
    public int Time => Int("Time");
}

/// <summary>
/// The route of an army from the castle to a guard or challenge, with the total time in milliseconds.
/// </summary>
[Table("InnerArmyLine")]
public sealed class InnerArmyLineConfig : PlainRow
{
    public long BackTime => Long("BackTime");
    public int ForwardTime => Int("ForwardTime");
}

/// <summary>The kinds of buildings.</summary>
[Table("InnerCityBuild")]
public sealed class InnerCityBuildConfig : PlainRow
{
    /// <summary>The text key of the name.</summary>
    public string BuildName => this["BuildName"];

    /// <summary>How many buildings of this kind a city can have.</summary>
    public int MaxNum => Int("MaxNum");
}

/// <summary>The cost and requirements of each level of the buildings in the city.</summary>
[Table("InnerCityLevelup")]
public sealed class InnerCityLevelupConfig : PlainRow
{
    public BuildType BuildType => (BuildType)Int("BuildType");

    /// <summary>The cost: the numbers of resources, and the amount of each.</summary>
    public List<(int Kind, long Amount)> CostProperty => Amounts("CostProperty");

    public int Level => Int("Level");

    /// <summary>The other buildings that the city needs: their kinds, and the level of each.</summary>
    public IEnumerable<(BuildType Kind, long Level)> PreBuild =>
        Amounts("PreBuild").Select(static needed => ((BuildType)needed.Kind, needed.Amount));

    /// <summary>The duration of the work in seconds.</summary>
    public int Time => Int("Time");
}

/// <summary>The plots of the city on which buildings can stand.</summary>
[Table("InnerCityChunk")]
public sealed class InnerCityChunkConfig : PlainRow
{
    /// <summary>The region to which the plot belongs.</summary>
    public int AreaID => Int("AreaID");

    /// <summary>The kinds of buildings from which the player can choose.</summary>
    public IEnumerable<BuildType> BuildTypeList =>
        List("BuildTypeList").Select(static kind => (BuildType)int.Parse(kind));

    public int ChunkID => Int("ChunkID");

    /// <summary>Whether the plot is in a branch city, not in the main city.</summary>
    public bool IsInBranch => Bool("CityType");

    /// <summary>The building that the plot gets as soon as its region is open, or 0 for none.</summary>
    public BuildType UnlockDefault => (BuildType)Int("UnlockDefault");
}

/// <summary>The conditions for attacking the guards of a region.</summary>
[Table("UnlockCondition")]
public sealed class UnlockConditionConfig : PlainRow
{
    /// <summary>The name of a property of the player, which must be at least <see cref="Value"/>.</summary>
    public string Prop => this["Prop"];

    public int Value => Int("Value");
}

/// <summary>The levels of the city on the map, with what the next level needs.</summary>
[Table("UpgradeCity")]
public sealed class UpgradeCityConfig : PlainRow
{
    /// <summary>The duration of the upgrade in seconds.</summary>
    public int NeedTime => Int("NeedTime");

    /// <summary>The castle level that the upgrade needs.</summary>
    public int NextCastleLevel => Int("NextCastleLevel");

    /// <summary>Whether there is no higher level. Only then, the row has no text about the next one.</summary>
    public bool IsHighest => this["NextDes"] == "";

    /// <summary>The cost: the numbers of resources, and the amount of each.</summary>
    public List<(int Kind, long Amount)> ResStr => Amounts("ResStr");

    /// <summary>The bonus to the walls, in percent.</summary>
    public int Walls => Int("Walls");
}

/// <summary>The levels of a market.</summary>
[Table("TradeDetail")]
public sealed class TradeDetailConfig : PlainRow
{
    public int GroupCount => Int("GroupCount");
}

/// <summary>The levels of a city's walls.</summary>
[Table("WallDetail")]
public sealed class WallDetailConfig : PlainRow
{
    public int Durability => Int("Durability");
    public int Level => Int("Level");
}
