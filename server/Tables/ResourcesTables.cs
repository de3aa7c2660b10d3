using Common;

namespace Server;

// The rows of tables in content/tables/resources. Comments in the .xml files there explain the less obvious columns.

/// <summary>The kinds in ResourcesBlock that are treasures, and whether they are guarded.</summary>
[Table("DynamicResType")]
public sealed class DynamicResTypeConfig : PlainRow
{
    public bool HaveDefender => Bool("HaveDefender");
    public int TypeBegin => Int("TypeBegin");
    public int TypeEnd => Int("TypeEnd");
}

/// <summary>How much buildings such as the sawmill increase their resource, in hundredths of a percent.</summary>
[Table("PercentBuild")]
public sealed class PercentBuildConfig : PlainRow
{
    public int BuildLevel => Int("BuildLevel");

    /// <summary>The bonus to the output of the resource, in hundredths of a percent.</summary>
    public int Percent => Int("Percent");

    public BuildType PercentBuildID => (BuildType)Int("PercentBuildID");
}

/// <summary>The building that increases each resource, such as the sawmill for wood.</summary>
[Table("ResPercentBuild")]
public sealed class ResPercentBuildConfig : PlainRow
{
    public BuildType BuildID => (BuildType)Int("BuildID");
}

/// <summary>The kinds and levels of land on the map.</summary>
[Table("ResourcesBlock")]
public sealed class ResourcesBlockConfig : PlainRow
{
    public int DropID => Int("dropID");
    public string OccupyBuff => this["OccupyBuff"];

    /// <summary>Whether only alliances can hold the land.</summary>
    public bool OccupyType => Bool("OccupyType");
    public int Output => Int("Output");
    public int OutputType => Int("OutputType");
    public string Remark => this["Remark"];
    public int ResLevel => Int("ResLevel");
    public int ResType => Int("ResType");
}
