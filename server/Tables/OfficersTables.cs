using Common;

namespace Server;

// The rows of tables in content/tables/officers. Comments in the .xml files there explain the less obvious columns.

/// <summary>The tasks of officers.</summary>
[Table("AJEvent")]
public sealed class AJEventConfig : PlainRow
{
    public int ID => Int("ID");

    /// <summary>The prosperity that the player's cities need.</summary>
    public int NeedBoom => Int("NeedBoom");

    /// <summary>The price: items or currencies, and the amount of each.</summary>
    public IEnumerable<(string Name, long Value)> NeedCapital => Pairs("NeedCapital");

    /// <summary>The public order that the player's cities need.</summary>
    public int NeedStable => Int("NeedStable");

    public int NeedStamina => Int("NeedStamina");

    /// <summary>The duration in seconds.</summary>
    public int NeedTime => Int("NeedTime");
}

/// <summary>The skills of officers, merchants and explorers.</summary>
[Table("AJSkill")]
public sealed class AJSkillConfig : PlainRow
{
    /// <summary>The profession to which the skill belongs.</summary>
    public int AssistJob => Int("AssistJob");

    public int ID => Int("ID");

    /// <summary>The highest level of skills for each profession. Only the row "Base" has it.</summary>
    public string[] MaxLevel => List("MaxLevel");

    /// <summary>How many skills a hero can have. Only the row "Base" has it.</summary>
    public int MaxSkillCount => Int("MaxSkillCount");

    /// <summary>The offices in which the skill is stronger.</summary>
    public IEnumerable<(string Name, long Value)> SuitableOfficer => Pairs("SuitableOfficer");
}

/// <summary>How officers gain levels, when offices open, and what learning a profession costs.</summary>
[Table("OfficerExp")]
public sealed class OfficerExpConfig : PlainRow
{
    /// <summary>
    /// The experience that each level needs, from level 0 on. Empty if the row is about something else.
    /// </summary>
    public IEnumerable<long> ExperienceOfLevels =>
        Inner.Where(static row => row["MaxExp"] != "").Select(static row => row.Long("MaxExp"));

    /// <summary>The offices. Empty if the row is about something else.</summary>
    public IEnumerable<OfficeTerms> Offices =>
        Inner
            .Where(static row => row["OfficerID"] != "")
            .Select(static row => new OfficeTerms(row.Int("OfficerID"), row.Int("NeedCityLevel")));

    /// <summary>The professions. Empty if the row is about something else.</summary>
    public IEnumerable<JobTerms> Jobs =>
        Inner
            .Where(static row => row["NeedCoppre"] != "")
            .Select(static row => new JobTerms(row.Int("AssistJob"), row.Long("NeedCoppre"), row.Int("NeedPolicy")));
}

/// <param name="CastleLevel">The castle level from which on the office is open.</param>
public sealed record OfficeTerms(int Id, int CastleLevel);

/// <summary>The conditions for a hero to learn a profession.</summary>
/// <param name="Policy">The lowest value of the hero's property "Policy".</param>
public sealed record JobTerms(int Job, long Copper, int Policy);
