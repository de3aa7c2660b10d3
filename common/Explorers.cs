namespace Common;

/// <summary>
/// Rules for explorers, heroes who march out to find things and to study places. Client and server share them.
/// </summary>
public static class Explorers
{
    /// <summary>The number of the explorers' job.</summary>
    public const int Job = (int)HeroAssistDef.AssistJobType.AJT_EXPLORER;

    /// <summary>The era from which heroes can learn the job.</summary>
    public const int FirstEra = 4;

    /// <summary>Searches that a player can make each day.</summary>
    public const int ADay = 3;

    /// <summary>
    /// The policy value that a hero needs for a search. Places to study ask for a value of their own.
    /// </summary>
    public const float Policy = 120;

    /// <summary>What each explorer learns from a search.</summary>
    public const int Lesson = 20;

    /// <summary>The skill that makes explorers study faster.</summary>
    public const int Focus = 106;

    const int FirstMarch = (int)MarchType.PURPOSE_TYPE_SINGULARITY_HUNT;
    const int Survey = (int)MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING;
    const int SkillOfFirstMarch = 107;

    /// <param name="march">The purpose of the march: treasure, secrets or a survey. Exploring the fog takes the same
    /// skill as a survey.</param>
    public static int SkillOf(int march) => Math.Min(march, Survey) - FirstMarch + SkillOfFirstMarch;

    public static bool IsSearchSkill(int skill) => skill >= SkillOfFirstMarch && skill <= SkillOf(Survey);

    /// <summary>Returns how much a hero studies in a minute.</summary>
    /// <param name="focus">Bonus in percent.</param>
    public static float Rate(float policy, float focus) => policy * (focus / 100 + 1);
}
