using Common;

namespace Server;

// The rows of tables in content/tables/estates. The .xml files there explain the columns.

/// <summary>
/// How many buildings of a kind a player can have, and after how many levels and ranks there is one more.
/// </summary>
[Table("BuildCount")]
public sealed class BuildCountConfig : PlainRow
{
    public float AdvLevel => Float("AdvLevel");
    public float AdvNobility => Float("AdvNobility");
    public int BaseCount => Int("BaseCount");
    public IEnumerable<(string Name, long Value)> NewWorldAdd => Pairs("NewWorldAdd");
}

/// <summary>The buildings that players can build on their land.</summary>
[Table("PersonalBuild")]
public sealed class PersonalBuildConfig : PlainRow
{
    public int BuildGridType => Int("BuildGridType");
    public string BuildingType => this["BuildingType"];
    public int CanChangeName => Int("CanChangeName");
    public int CanLevelUp => Int("CanLevelUp");
    public int DontShowInTheList => Int("DontShowInTheList");
    public int MaxBuildArmy => Int("MaxBuildArmy");
    public string Name => this["Name"];
}
