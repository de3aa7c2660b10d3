namespace Ordovan.GameLogic.Scene.Fight.Phase;

/// <summary>A phase of the battle. It shows the skills of heroes and their effects during this phase.</summary>
public abstract class PhaseBase(Battle battle) : EventDispatcher
{
    protected readonly Battle battle = battle;

    public abstract void OnBattleTeamUseSkillHandler(Team team, int skill);

    /// <summary>Called when a buff of a team takes effect.</summary>
    public abstract void OnBattleTeamExecuteBuffHandler(Team team, int buff);
    public abstract void OnBattleTeamAddBuffHandler(Team team, int buff);
    public abstract void OnBattleTeamRemoveBuffHandler(Team team, int buff);
}

/// <summary>The phase in which the armies fight. Skills and effects are shown as they happen.</summary>
public sealed class BattlePhase(Battle battle) : PhaseBase(battle)
{
    public override void OnBattleTeamUseSkillHandler(Team team, int skill) => team.PlaySkill(skill);

    public override void OnBattleTeamExecuteBuffHandler(Team team, int buff) => team.ExecuteBuff(buff);

    public override void OnBattleTeamAddBuffHandler(Team team, int buff) => team.AddBuff(buff);

    public override void OnBattleTeamRemoveBuffHandler(Team team, int buff) => team.RemoveBuff(buff);
}
