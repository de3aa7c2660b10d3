using Common;

namespace Server;

// The rows of tables in content/tables/officers. The .xml files there explain the columns.

/// <summary>The tasks of officers.</summary>
[Table("AJEvent")]
public sealed class AJEventConfig : PlainRow
{
    public int ID => Int("ID");
    public int NeedBoom => Int("NeedBoom");
    public IEnumerable<(string Name, long Value)> NeedCapital => Pairs("NeedCapital");
    public int NeedStable => Int("NeedStable");
    public int NeedStamina => Int("NeedStamina");
    public int NeedTime => Int("NeedTime");
}

/// <summary>The skills of officers, merchants and explorers.</summary>
[Table("AJSkill")]
public sealed class AJSkillConfig : PlainRow
{
    public int AssistJob => Int("AssistJob");
    public int ID => Int("ID");
    public string[] MaxLevel => List("MaxLevel");
    public int MaxSkillCount => Int("MaxSkillCount");
    public IEnumerable<(string Name, long Value)> SuitableOfficer => Pairs("SuitableOfficer");
}

[Table("OfficerExp")]
public sealed class OfficerExpConfig : PlainRow;
