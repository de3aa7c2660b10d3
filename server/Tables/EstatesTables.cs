using Common;

namespace Server;

// The rows of tables in content/tables/estates. Comments in the .xml files there explain the less obvious columns.

/// <summary>
/// How many buildings of a group a player can have, and after how many levels and ranks there is one more.
/// </summary>
[Table("BuildCount")]
public sealed class BuildCountConfig : PlainRow
{
    /// <summary>How many levels the player must gain for one more building.</summary>
    public float AdvLevel => Float("AdvLevel");

    /// <summary>How many ranks the player must gain for one more building.</summary>
    public float AdvNobility => Float("AdvNobility");

    public int BaseCount => Int("BaseCount");

    /// <summary>The types of worlds in which players can have more buildings, and how many more.</summary>
    public IEnumerable<(string Name, long Value)> NewWorldAdd => Pairs("NewWorldAdd");
}

/// <summary>Buildings on the map, most of which players build on their land.</summary>
[Table("PersonalBuild")]
public sealed class PersonalBuildConfig : PlainRow
{
    /// <summary>The levels of fields on which players can build this. Empty for all.</summary>
    public List<int> BuildGridLevel => [.. List("BuildGridLevel").Select(int.Parse)];

    /// <summary>The resource of the field that the building needs; 0 for open ground.</summary>
    public int BuildGridType => Int("BuildGridType");

    /// <summary>The group of the building. All buildings of a group share a limit.</summary>
    public string BuildingType => this["BuildingType"];

    public bool CanChangeName => Bool("CanChangeName");
    public bool CanLevelUp => Bool("CanLevelUp");

    /// <summary>Whether players can't build this.</summary>
    public bool DontShowInTheList => Bool("DontShowInTheList");

    /// <summary>The levels, beginning with the lowest.</summary>
    public IReadOnlyList<EstateLevel> Levels => field ??= [.. Inner.Select(static row => new EstateLevel(row))];

    /// <summary>How many armies can help with the work.</summary>
    public int MaxBuildArmy => Int("MaxBuildArmy");

    /// <summary>The text key of the name.</summary>
    public string Name => this["Name"];
}

/// <summary>A level of a building on the player's land, and its cost.</summary>
public sealed class EstateLevel(PlainRow row)
{
    public int Level => row.Int("Level");

    /// <summary>The effect on the owner, as an id of the table "EffectType", or 0 for none.</summary>
    public int EffectBuff => row.Int("EffectBuff");

    /// <summary>The health of the undamaged walls.</summary>
    public int MaxDur => row.Int("MaxDur");

    public int NeedCastleLevel => row.Int("NeedCastleLevel");

    /// <summary>How much the building adds to the yield of its field in an hour.</summary>
    public int ResInc => row.Int("ResInc");

    /// <summary>The drop group with the reward for conquering the building.</summary>
    public int RewardID => row.Int("RewardID");

    /// <summary>The duration of the work in seconds.</summary>
    public long UpgradeTime => row.Long("UpgradeTime");

    // The cost: resources and currencies by their numbers, and items by their ids, with the amount of each.
    public IEnumerable<(string Name, long Value)> UpgradeResourceConsume => row.Pairs("UpgradeResourceConsume");
    public IEnumerable<(string Name, long Value)> UpgradeCapitalConsume => row.Pairs("UpgradeCapitalConsume");
    public IEnumerable<(string Name, long Value)> ItemConsume => row.Pairs("ItemConsume");
}
