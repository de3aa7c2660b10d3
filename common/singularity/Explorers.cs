namespace Common;

/// <summary>
/// Rules for explorers, heroes who march out to find things and to study places. Client and server share them.
/// </summary>
public static class Explorers
{
    // The text keys of refusals.
    public const string PlaceIsFull = "Singularity_Full";
    public const string NotQualified = "Singularity_Unfit";

    /// <summary>The era from which heroes can become explorers, and from which explorers can search.</summary>
    public const int FirstEra = 4;

    /// <summary>
    /// The number of searches that a player can make each day. The text "Singularity_Enough" mentions it in words.
    /// </summary>
    public const int SearchesPerDay = 3;

    /// <summary>The politics that a hero needs for a search. Places to study ask for a value of their own.</summary>
    public const float SearchPolicy = 120;

    /// <summary>The experience in their profession that each explorer gains from a search.</summary>
    public const int SearchExperience = 20;

    /// <summary>The skill that makes explorers study faster.</summary>
    public const int StudySkill = 106;

    // The skills for searches.
    const int TreasureSkill = 107;
    const int SecretsSkill = 108;
    const int SurveySkill = 109;
    const int FogSkill = 110;

    /// <summary>Returns the number of searches that explorers can still start today.</summary>
    /// <param name="searchesToday">The number of armies that have arrived for a search today.</param>
    /// <param name="searchesUnderway">The number of armies that are on their way to a search.</param>
    public static int SearchesLeft(int searchesToday, int searchesUnderway) =>
        Math.Max(0, SearchesPerDay - searchesToday - searchesUnderway);

    /// <summary>Returns the explorers' skill that helps on a march, or 0 for marches without explorers.</summary>
    public static int SkillOf(MarchType purpose) =>
        purpose switch
        {
            MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY => StudySkill,
            MarchType.PURPOSE_TYPE_SINGULARITY_HUNT => TreasureSkill,
            MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS => SecretsSkill,
            MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING => SurveySkill,
            MarchType.PURPOSE_TYPE_SINGULARITY_PROBE => FogSkill,
            _ => 0,
        };

    /// <summary>Returns whether heroes can't learn this profession yet in this era.</summary>
    public static bool IsTooEarlyFor(HeroAssistDef.AssistJobType profession, int era) =>
        profession == HeroAssistDef.AssistJobType.AJT_EXPLORER && era < FirstEra;

    /// <summary>
    /// Returns whether a hero meets all conditions for a march of explorers. One such hero in the army is enough.
    /// </summary>
    /// <param name="minPolicy"><see cref="SearchPolicy"/> for a search. Each singularity has its own value.</param>
    /// <param name="hasSkills">Whether the hero has all skills that the search or the singularity needs.</param>
    public static bool IsQualified(
        HeroAssistDef.AssistJobType profession,
        float policy,
        float minPolicy,
        bool hasSkills
    ) => policy >= minPolicy && CanHelpToStudy(profession, hasSkills);

    /// <summary>
    /// Returns whether a hero contributes to the study of a singularity. Once a qualified hero is in the army, the
    /// others don't need the politics.
    /// </summary>
    /// <param name="hasSkills">Whether the hero has all skills that the singularity needs.</param>
    public static bool CanHelpToStudy(HeroAssistDef.AssistJobType profession, bool hasSkills) =>
        profession == HeroAssistDef.AssistJobType.AJT_EXPLORER && hasSkills;

    public static bool IsSearchSkill(int skill) => skill is >= TreasureSkill and <= FogSkill;

    /// <summary>Returns how much a hero studies in a minute.</summary>
    /// <param name="bonus">Bonus in percent.</param>
    public static float StudyPerMinute(float policy, float bonus) => policy * (bonus / 100 + 1);
}
