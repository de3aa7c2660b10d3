using Common;

namespace Server;

// The rows of tables in content/tables/city. The .xml files there explain the columns.

/// <summary>The regions of the city.</summary>
[Table("AreaInfoRec")]
public sealed class AreaInfoRecConfig : PlainRow
{
    public int AreaID => Int("AreaID");
    public int ArmyID => Int("ArmyID");
    public string[] ConditionList => List("ConditionList");
    public int LineID => Int("LineID");
}

[Table("AreaUnlockArmy")]
public sealed class AreaUnlockArmyConfig : PlainRow
{
    public string ArmyName => this["ArmyName"];
    public int AwardID => Int("AwardID");
}

/// <summary>A gift for each range of castle levels.</summary>
[Table("BuildLevelReward")]
public sealed class BuildLevelRewardConfig : PlainRow
{
    public int BuildType => Int("BuildType");
    public int DropID => Int("DropID");
    public int EndLevel => Int("EndLevel");
    public int StartLevel => Int("StartLevel");
}

[Table("BuildSpeedUp")]
public sealed class BuildSpeedUpConfig : PlainRow
{
    public int Cost => Int("Cost");
    public int Time => Int("Time");
    public bool Type => Bool("Type");
}

/// <summary>The route of an army from the castle to a guard, with the total time in milliseconds.</summary>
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
    public string BuildName => this["BuildName"];
    public int MaxNum => Int("MaxNum");
}

/// <summary>The cost and requirements of each level.</summary>
[Table("InnerCityLevelup")]
public sealed class InnerCityLevelupConfig : PlainRow
{
    public int BuildType => Int("BuildType");
    public IEnumerable<(string Name, long Value)> CostProperty => Pairs("CostProperty");
    public int Level => Int("Level");
    public IEnumerable<(string Name, long Value)> PreBuild => Pairs("PreBuild");
    public int Time => Int("Time");
}

[Table("UnlockCondition")]
public sealed class UnlockConditionConfig : PlainRow
{
    public string Prop => this["Prop"];
    public int Value => Int("Value");
}

/// <summary>The levels of the city on the map.</summary>
[Table("UpgradeCity")]
public sealed class UpgradeCityConfig : PlainRow
{
    public int NeedTime => Int("NeedTime");
    public int NextCastleLevel => Int("NextCastleLevel");
    public string NextDes => this["NextDes"];
    public IEnumerable<(string Name, long Value)> ResStr => Pairs("ResStr");
    public int Walls => Int("Walls");
}
