using Common;

namespace Server;

// The rows of tables in content/tables/worldmap. Comments in the .xml files there explain the less obvious columns.

/// <summary>The work that armies do on tiles, with a row for each <see cref="CollectType"/>.</summary>
[Table("CollectConfig")]
public sealed class CollectConfig : PlainRow
{
    public int ExpAdd => Int("ExpAdd");
    public string[] ExpBase => List("ExpBase");

    /// <summary>How often a player's armies can do this work in a day. Training has no limit.</summary>
    public int MaxCount => Int("MaxCount");

    /// <summary>
    /// The factor by which the field's hourly yield is multiplied. An army collects at least this amount.
    /// </summary>
    public float ResMul => Float("ResMul");

    /// <summary>The number of soldiers that adds the same amount once more to what an army collects.</summary>
    public int ResSoldierFactor => Int("ResSoldierFactor");
    public int RewardID => Int("RewardID");

    /// <summary>The time that the work takes, in seconds. For training, it is the time of a round.</summary>
    public int TimeCost => Int("TimeCost");
}

/// <summary>Terrain on which armies lose soldiers before the fight, in percent.</summary>
[Table("PreLose")]
public sealed class PreLoseConfig : PlainRow
{
    public int Percent => Int("Percent");
}
