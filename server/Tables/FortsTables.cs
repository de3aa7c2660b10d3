using Common;

namespace Server;

// The rows of tables in content/tables/forts. Comments in the .xml files there explain the less obvious columns.

/// <summary>The buildings of alliances on the map.</summary>
[Table("AllianceBuild")]
public sealed class AllianceBuildConfig : PlainRow
{
    /// <summary>The number of soldiers that an army needs to help with the work.</summary>
    public int ArmySoliders => Int("ArmySoliders");

    public bool BuildInSea => Bool("BuildInSea");

    /// <summary>Whether players can't build this.</summary>
    public bool DontShowInTheList => Bool("DontShowInTheList");

    /// <summary>The land that the building needs: the number of a resource, and the level of the field.</summary>
    public IEnumerable<(string Name, long Value)> LevelProp => Pairs("LevelProp");

    /// <summary>The text key of the name.</summary>
    public string Name => this["Name"];

    /// <summary>The text key of the message for players who choose land where the building can't stand.</summary>
    public string NeedRes => this["NeedRes"];

    /// <summary>Whether armies can live in the building.</summary>
    public bool TransSoldier => Bool("TransSoldier");
}

/// <summary>The levels of alliance buildings.</summary>
[Table("GuidBuildLevelConf")]
public sealed class GuidBuildLevelConf : PlainRow
{
    /// <summary>How many armies can live in the building.</summary>
    public int ArmyCapa => Int("ArmyCapa");

    /// <summary>The effect on all members, as an id of the table "EffectType", or 0 for none.</summary>
    public int BuffID => Int("BuffID");

    /// <summary>The price of a new building in alliance orders.</summary>
    public int BuildConsOrder => Int("BuildConsOrder");

    public CityType CityType => (CityType)Int("CityType");

    /// <summary>
    /// The goods that an upgrade takes from the building's own stock: the numbers of their kinds, and the amount of
    /// each.
    /// </summary>
    public IEnumerable<(string Name, long Value)> ConsTab => Pairs("ConsTab");

    /// <summary>
    /// The first era in which this level is possible, as the name of the pair. Empty if all eras allow it.
    /// </summary>
    public IEnumerable<(string Name, long Value)> EraLimit => Pairs("EraLimit");

    /// <summary>The level that the alliance needs.</summary>
    public int GuildLevelLimit => Int("GuildLevelLimit");

    /// <summary>The items that the officer who orders the work must pay, and the number of each.</summary>
    public IEnumerable<(string Name, long Value)> ItemConsume => Pairs("ItemConsume");

    public int Level => Int("Level");

    /// <summary>The price of an upgrade to this level in alliance orders.</summary>
    public int LevelUpConsOrder => Int("LevelUpConsOrder");

    /// <summary>The duration of the work in seconds.</summary>
    public int LevelUpTime => Int("LevelUpTime");

    /// <summary>The health of the undamaged walls.</summary>
    public int MaxDur => Int("MaxDur");

    // The price that the officer pays: currencies and resources by their numbers, and the amount of each.
    public IEnumerable<(string Name, long Value)> UpgradeCapitalConsume => Pairs("UpgradeCapitalConsume");
    public IEnumerable<(string Name, long Value)> UpgradeResourceConsume => Pairs("UpgradeResourceConsume");
}
