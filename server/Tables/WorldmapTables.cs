using Common;

namespace Server;

// The rows of tables in content/tables/worldmap. The .xml files there explain the columns.

[Table("CollectConfig")]
public sealed class CollectConfig : PlainRow
{
    public int ExpAdd => Int("ExpAdd");
    public string[] ExpBase => List("ExpBase");
    public int MaxCount => Int("MaxCount");
    public float ResMul => Float("ResMul");
    public int ResSoldierFactor => Int("ResSoldierFactor");
    public int RewardID => Int("RewardID");
    public int TimeCost => Int("TimeCost");
}

/// <summary>Terrain on which armies lose soldiers before the fight, in percent.</summary>
[Table("PreLose")]
public sealed class PreLoseConfig : PlainRow
{
    public int Percent => Int("Percent");
}
