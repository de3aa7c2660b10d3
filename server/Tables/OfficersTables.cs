using Common;
using static Common.HeroAssistDef;

namespace Server;

// The rows of tables in content/tables/officers. Comments in the .xml files there explain the less obvious columns.

/// <summary>The work that officers can do.</summary>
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

/// <summary>The skills that heroes have in their profession.</summary>
[Table("AJSkill")]
public sealed class AJSkillConfig : PlainRow
{
    /// <summary>The first row, which has the rules for all skills.</summary>
    public static AJSkillConfig Rules => GameTables.Get<AJSkillConfig>().Rows[0];

    public static IEnumerable<AJSkillConfig> SkillsOf(AssistJobType profession) =>
        GameTables.Get<AJSkillConfig>().Rows.Skip(1).Where(skill => skill.AssistJob == profession);

    /// <summary>The profession to which the skill belongs.</summary>
    public AssistJobType AssistJob => (AssistJobType)Int("AssistJob");

    public int ID => Int("ID");

    /// <summary>How many skills a hero can have. Only <see cref="Rules"/> has it.</summary>
    public int MaxSkillCount => Int("MaxSkillCount");

    /// <summary>The posts in which the skill is stronger.</summary>
    public IEnumerable<OfficerType> SuitablePosts =>
        Pairs("SuitableOfficer").Select(static post => (OfficerType)int.Parse(post.Name));

    /// <summary>Returns the highest level of a profession's skills. Only <see cref="Rules"/> has it.</summary>
    public int MaxLevelIn(AssistJobType profession) => int.Parse(List("MaxLevel")[(int)profession - 1]);
}

/// <summary>
/// The levels of heroes in their profession, the posts of the city, and the conditions for learning a profession. The
/// table has a list for each of them.
/// </summary>
[Table("OfficerExp")]
public sealed class OfficerExpConfig : PlainRow
{
    /// <summary>The experience that each level needs, from level 0 on.</summary>
    public static IReadOnlyList<long> ExperienceOfLevels =>
        [.. RowsWith("MaxExp").Select(static row => row.Long("MaxExp"))];

    /// <summary>The highest level in a profession for some levels of the player. See ProfessionLevels.</summary>
    public static IReadOnlyList<(int PlayerLevel, int HeroLevel)> LevelSteps =>
        [.. RowsWith("PlayerLevel").Select(static row => (row.Int("PlayerLevel"), row.Int("OfficerLevel")))];

    public static IEnumerable<PostTerms> Posts =>
        RowsWith("OfficerID")
            .Select(static row => new PostTerms((OfficerType)row.Int("OfficerID"), row.Int("NeedCityLevel")));

    public static IEnumerable<ProfessionTerms> Professions =>
        RowsWith("NeedPolicy")
            .Select(static row => new ProfessionTerms(
                (AssistJobType)row.Int("AssistJob"),
                row.Long("NeedCoppre"),
                row.Int("NeedPolicy")
            ));

    /// <summary>Returns the rows of the list that has this column.</summary>
    static IEnumerable<PlainRow> RowsWith(string column) =>
        GameTables.Get<OfficerExpConfig>().Rows.SelectMany(static list => list.Inner).Where(row => row[column] != "");
}

/// <param name="CastleLevel">The castle level from which on the post is open.</param>
public sealed record PostTerms(OfficerType Post, int CastleLevel);

/// <summary>The conditions for a hero to learn a profession.</summary>
/// <param name="Politics">The politics that the hero needs.</param>
public sealed record ProfessionTerms(AssistJobType Profession, long Copper, int Politics);
