using Common;

namespace Server;

// The rows of tables in content/tables/singularity. Comments in the .xml files there explain the less obvious columns.

/// <summary>The kinds and levels of singularities.</summary>
[Table("base_config")]
public sealed class SingularityConfig : PlainRow
{
    public int Drop => Int("Drop");
    public int Level => Int("Level");
    public string NickNameID => this["NickNameID"];

    /// <summary>The politics that an explorer needs to study the singularity.</summary>
    public float Policy => Float("Policy");
    public int SkillLevel => Int("SkillLevel");
    public string[] Skills => List("Skills");

    /// <summary>How many armies can study the singularity at the same time.</summary>
    public int TotalPeople => Int("TotalPeople");

    /// <summary>The number of points after which the study is complete.</summary>
    public int TotalValue => Int("TotalValue");
    public int Type => Int("Type");
}

/// <summary>How many percent faster explorers with this skill work.</summary>
[Table("skill_focus")]
public sealed class SkillFocusConfig : PlainRow
{
    public float Add => Float("Add");
}

/// <summary>The searches of explorers.</summary>
[Table("skill_march")]
public sealed class SkillMarchConfig : PlainRow
{
    /// <summary>The drop group of a secret.</summary>
    public int Article => Int("Article");

    /// <summary>
    /// For each level of the skill, the distance of the search in tiles. For a search for secrets, it is the number of
    /// secrets that are found.
    /// </summary>
    public string[] Range => List("Range");
}
