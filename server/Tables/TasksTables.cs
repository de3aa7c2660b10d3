using Common;

namespace Server;

// The rows of tables in content/tables/tasks. The .xml files there explain the columns.

[Table("SevenLogin")]
public sealed class SevenLoginConfig : PlainRow
{
    public int Day => Int("Day");
    public string[] Tasks => List("Tasks");
}

[Table("TaskMain")]
public sealed class TaskMainConfig : PlainRow
{
    public int AwardID => Int("AwardID");
    public string CriteriaInfo => this["CriteriaInfo"];
    public int CriteriaType => Int("CriteriaType");
    public int ID => Int("ID");
    public int TotalCount => Int("TotalCount");
    public TaskTypes Type => (TaskTypes)Int("Type");
}

/// <summary>The daily boxes, from 0.</summary>
[Table("VitalityReward")]
public sealed class VitalityRewardConfig : PlainRow
{
    public int Era => Int("Era");
    public int Index => Int("Index");
    public int Reward => Int("Reward");
    public int VitalityCount => Int("VitalityCount");
}

[Table("VitalityTask")]
public sealed class VitalityTaskConfig : PlainRow
{
    public int ID => Int("ID");
    public int MaxCount => Int("MaxCount");
    public int Value => Int("Value");
}
