namespace Ordovan.GameLogic.Scene.Fight.Phase;

/// <summary>
/// The phase before the armies move. All heroes use their skills in the same moment, so this class collects the skills
/// and shows one after the other, each with its effects. Then the battle begins.
/// </summary>
public sealed class PreparationPhase(Battle battle) : PhaseBase(battle)
{
    /// <summary>Raised when all skills have been shown and the battle can begin.</summary>
    public const int COMPLETE = 10010;

    const string PreparationTimeKey = "PREPARATION_TIME_KEY";

    /// <summary>Seconds from one skill to the next.</summary>
    const float Duration = 0.35f;

    /// <summary>The skills to show, each with the effects that were reported after it.</summary>
    readonly Queue<(Team Team, int Skill, List<(Team Team, int Buff, bool IsLasting)> Effects)> useSkills = new();

    List<(Team Team, int Buff, bool IsLasting)> effects = [];

    public override void OnBattleTeamUseSkillHandler(Team team, int skill)
    {
        effects = [];
        useSkills.Enqueue((team, skill, effects));
    }

    public override void OnBattleTeamExecuteBuffHandler(Team team, int buff) => effects.Add((team, buff, false));

    public override void OnBattleTeamAddBuffHandler(Team team, int buff) => effects.Add((team, buff, true));

    /// <summary>Drops an effect that has ended before it was shown.</summary>
    public override void OnBattleTeamRemoveBuffHandler(Team team, int buff)
    {
        foreach (var skill in useSkills)
            if (skill.Effects.Remove((team, buff, true)))
                return;
    }

    /// <summary>Shows the heroes' skills one after the other, and then raises <see cref="COMPLETE"/>.</summary>
    public void Play()
    {
        if (!ShowFreeTalents() && !PlayNextSkill())
            Raise(COMPLETE);
        else
            Helper.Timer.CreateRepeatTimer(PreparationTimeKey, Duration, _ =>
            {
                if (!API.Setting.BattlePause && !PlayNextSkill())
                    Raise(COMPLETE);
            });
    }

    /// <summary>
    /// Shows talents that heroes have learned from books: only one for each hero, and all heroes at the same time. The
    /// battle report lists all talents. Returns false when there are none.
    /// </summary>
    bool ShowFreeTalents()
    {
        if (
            battle.mArmyDataPlus is not { } extraData
            || extraData.attackFreeTalentList.Count + extraData.defenceFreeTalentList.Count == 0
        )
            return false;
        foreach (
            var talent in extraData
                .attackFreeTalentList.Concat(extraData.defenceFreeTalentList)
                .DistinctBy(static talent => talent.teamID)
        )
            battle.Teams.FirstOrDefault(team => team.TeamId == talent.teamID)?.PlayFreeTalent(talent.talentConfigID);
        return true;
    }

    bool PlayNextSkill()
    {
        if (!useSkills.TryDequeue(out var next))
            return false;
        next.Team.PlaySkill(next.Skill);
        foreach (var (team, buff, isLasting) in next.Effects)
            if (isLasting)
                team.AddBuff(buff);
            else
                team.ExecuteBuff(buff);
        return true;
    }

    public override void Destroy()
    {
        Helper.Timer.DestroyTimer(PreparationTimeKey);
        base.Destroy();
    }
}
