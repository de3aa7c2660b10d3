namespace Ordovan.GameLogic.UI;

/// <summary>A skill of a hero's profession, with its level.</summary>
/// <param name="showEffect">Whether to highlight the skill, because the hero has just learned or improved it.</param>
public sealed record AssistSkillItemData(
    int skillId,
    int level,
    HeroAssistDef.AssistJobType ajJob,
    bool showEffect = false
)
{
    // Values for the skill to highlight.
    public const int NoSkill = 0;
    public const int AllSkills = -1;

    public DAJSkillInfo? Row => FindRow(skillId, ajJob);
    public string Name => API.Text.GetNameString(Row?.Name);

    public static DAJSkillInfo? FindRow(int skill, HeroAssistDef.AssistJobType profession) =>
        Tables.Get<DAJSkillSer>()?.Get(skill.ToString(), (int)profession);

    /// <summary>Returns whether the skill suits the post. A suitable skill counts twice.</summary>
    public static bool Suits(int skill, HeroAssistDef.AssistJobType profession, HeroAssistDef.OfficerType post) =>
        FindRow(skill, profession)?.SuitableOfficer.Exists(fit => fit.ItemName == (int)post) == true;

    /// <summary>Returns all skills that a hero has in their profession.</summary>
    /// <param name="highlighted">The skill to highlight, <see cref="AllSkills"/> or <see cref="NoSkill"/>.</param>
    public static List<AssistSkillItemData> Of(General hero, int highlighted = NoSkill) =>
        (API.DataService.Running<HeroAssistDataService>()?.GetAssistSkillData(hero.objIndex) ?? []).ConvertAll(
            skill => new AssistSkillItemData(
                skill.skillId,
                skill.level,
                hero.AssistJob,
                highlighted == AllSkills || highlighted == skill.skillId
            )
        );
}
