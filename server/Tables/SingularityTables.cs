using Common;

namespace Server;

// The rows of tables in content/tables/singularity. The .xml files there explain the columns.

/// <summary>Strange places by kind and level.</summary>
[Table("base_config")]
public sealed class BaseConfig : PlainRow
{
    public int Drop => Int("Drop");
    public int Level => Int("Level");
    public string NickNameID => this["NickNameID"];
    public float Policy => Float("Policy");
    public int SkillLevel => Int("SkillLevel");
    public string[] Skills => List("Skills");
    public int TotalPeople => Int("TotalPeople");
    public int TotalValue => Int("TotalValue");
    public int Type => Int("Type");
}

/// <summary>How many percent faster explorers with this skill work.</summary>
[Table("skill_focus")]
public sealed class SkillFocusConfig : PlainRow;

[Table("skill_march")]
public sealed class SkillMarchConfig : PlainRow
{
    public int Article => Int("Article");
    public string[] Range => List("Range");
}
