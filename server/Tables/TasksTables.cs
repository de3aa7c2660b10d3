using Common;

namespace Server;

// The rows of tables in content/tables/tasks. Comments in the .xml files there explain the less obvious columns.

/// <summary>The tasks of a player's first days.</summary>
[Table("SevenLogin")]
public sealed class SevenLoginConfig : PlainRow
{
    public int Day => Int("Day");
    public string[] Tasks => List("Tasks");
}

/// <summary>All tasks of players. In most types, they follow each other in the order of the rows.</summary>
[Table("TaskMain")]
public sealed class TaskMainConfig : PlainRow
{
    public int AwardID => Int("AwardID");

    /// <summary>What the task asks for: one of the numbers in <see cref="TaskCriteria"/>.</summary>
    public int CriteriaType => Int("CriteriaType");

    public TaskDetails Details => field ??= new(CriteriaType, this["CriteriaInfo"]);
    public int ID => Int("ID");

    /// <summary>The progress that completes the task.</summary>
    public int TotalCount => Int("TotalCount");
    public TaskKind Type => (TaskKind)Int("Type");
}

/// <summary>The boxes that players open each day with vitality.</summary>
[Table("VitalityReward")]
public sealed class VitalityRewardConfig : PlainRow
{
    public int Era => Int("Era");
    public int Index => Int("Index");
    public int Reward => Int("Reward");

    /// <summary>The vitality that opens the box.</summary>
    public int VitalityCount => Int("VitalityCount");
}

/// <summary>The tasks for which players gain vitality.</summary>
[Table("VitalityTask")]
public sealed class VitalityTaskConfig : PlainRow
{
    public int ID => Int("ID");

    /// <summary>How often the task counts in a day.</summary>
    public int MaxCount => Int("MaxCount");

    /// <summary>The vitality for doing the task once.</summary>
    public int Value => Int("Value");
}
