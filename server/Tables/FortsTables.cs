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

    /// <summary>The land that the building needs, with 0 for both values of open ground.</summary>
    public (int Kind, int Level) Land =>
        Pairs("LevelProp").Select(static land => (int.Parse(land.Name), (int)land.Value)).First();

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

    public CityType CityType => (CityType)Int("CityType");

    /// <summary>The goods that an upgrade takes from the building's own stores.</summary>
    public IEnumerable<(int Kind, long Amount)> Goods =>
        Pairs("ConsTab").Select(static part => (int.Parse(part.Name), part.Value));

    /// <summary>The first era in which this level is possible. 0 if all eras allow it.</summary>
    public int FirstEra => Pairs("EraLimit").Select(static era => int.Parse(era.Name)).FirstOrDefault();

    /// <summary>The level that the alliance needs.</summary>
    public int GuildLevelLimit => Int("GuildLevelLimit");

    /// <summary>The items that the officer who orders the work must pay, and the number of each.</summary>
    public IEnumerable<(string Name, long Value)> ItemConsume => Pairs("ItemConsume");

    public int Level => Int("Level");

    /// <summary>The duration of the work in seconds.</summary>
    public int LevelUpTime => Int("LevelUpTime");

    /// <summary>The price of the work in alliance orders. New buildings have a column of their own.</summary>
    public int Orders => Int(Level == 1 ? "BuildConsOrder" : "LevelUpConsOrder");

    /// <summary>The health of the undamaged walls.</summary>
    public int MaxDur => Int("MaxDur");

    // The price that the officer pays: currencies and resources by their numbers, and the amount of each.
    public IEnumerable<(string Name, long Value)> UpgradeCapitalConsume => Pairs("UpgradeCapitalConsume");
    public IEnumerable<(string Name, long Value)> UpgradeResourceConsume => Pairs("UpgradeResourceConsume");
}
