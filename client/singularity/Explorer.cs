namespace Ordovan.GameLogic.UI;

/// <summary>A hero, compared with what a march of explorers needs.</summary>
/// <param name="neededSkills">The ids of the needed skills, each with the lowest level that is enough.</param>
public sealed class Explorer(General hero, float neededPolitics, Dictionary<int, int> neededSkills)
{
    /// <summary>Compares the hero with what the study of a singularity needs.</summary>
    public Explorer(General hero, SingularityDataService.SingularityInfo singularity)
        : this(hero, singularity.policy, singularity.skillIDList) { }

    /// <summary>Compares the hero with what a search needs.</summary>
    public Explorer(General hero, MarchType search)
        : this(hero, Explorers.SearchPolicy, new() { [Explorers.SkillOf(search)] = 1 }) { }

    public bool HasProfession => hero.AssistJob == HeroAssistDef.AssistJobType.AJT_EXPLORER;
    public bool HasPolitics => hero.Policy >= neededPolitics;

    /// <summary>The skills in which the hero isn't good enough, with the hero's level and the needed one.</summary>
    public List<(int Skill, int Level, int Needed)> MissingSkills =>
        [
            .. neededSkills
                .Select(need => (Skill: need.Key, Level: GetLevel(need.Key), Needed: need.Value))
                .Where(static skill => skill.Level < skill.Needed),
        ];

    /// <summary>Whether the hero meets all conditions. One such hero in the army is enough.</summary>
    public bool IsQualified =>
        Explorers.IsQualified(hero.AssistJob, hero.Policy, neededPolitics, MissingSkills.Count == 0);

    /// <summary>How much the hero studies in a minute, if the army has a qualified hero.</summary>
    public float StudyPerMinute =>
        Explorers.CanHelpToStudy(hero.AssistJob, MissingSkills.Count == 0)
            ? Explorers.StudyPerMinute(
                hero.Policy,
                Tables.Get<Dskill_focusSer>()?.GetByLevel(GetLevel(Explorers.StudySkill))?.Add ?? 0
            )
            : 0;

    /// <summary>Returns the hero's level in an explorers' skill, or 0 if they don't have it.</summary>
    public int GetLevel(int skill) => API.DataService.Running<HeroAssistDataService>()?.GetLevel(hero, skill) ?? 0;
}
