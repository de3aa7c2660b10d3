using Common;

namespace Server;

// The rows of tables in content/tables/forts. The .xml files there explain the columns.

/// <summary>The buildings of alliances on the map.</summary>
[Table("AllianceBuild")]
public sealed class AllianceBuildConfig : PlainRow
{
    public int ArmySoliders => Int("ArmySoliders");
    public bool BuildInSea => Bool("BuildInSea");
    public bool DontShowInTheList => Bool("DontShowInTheList");
    public IEnumerable<(string Name, long Value)> LevelProp => Pairs("LevelProp");
    public string Name => this["Name"];
    public string NeedRes => this["NeedRes"];
    public bool TransSoldier => Bool("TransSoldier");
}

/// <summary>The levels of alliance buildings.</summary>
[Table("GuidBuildLevelConf")]
public sealed class GuidBuildLevelConf : PlainRow
{
    public int ArmyCapa => Int("ArmyCapa");
    public int CityType => Int("CityType");
    public IEnumerable<(string Name, long Value)> ConsTab => Pairs("ConsTab");
    public IEnumerable<(string Name, long Value)> EraLimit => Pairs("EraLimit");
    public int GuildLevelLimit => Int("GuildLevelLimit");
    public IEnumerable<(string Name, long Value)> ItemConsume => Pairs("ItemConsume");
    public int Level => Int("Level");
    public int LevelUpTime => Int("LevelUpTime");
    public int MaxDur => Int("MaxDur");
}
