namespace Ordovan.GameLogic.Scene.Fight.Phase;

/// <summary>How the skills of heroes and their effects show at a time of the battle.</summary>
public abstract class PhaseBase(Battle battle) : EventDispatcher
{
    protected readonly Battle battle = battle;

    public abstract void OnBattleTeamUseSkillHandler(Team team, int skill);
    public abstract void OnBattleTeamExecuteBuffHandler(Team team, int buff);
    public abstract void OnBattleTeamAddBuffHandler(Team team, int buff);
    public abstract void OnBattleTeamRemoveBuffHandler(Team team, int buff);
}

/// <summary>The armies fight: all shows as it happens.</summary>
public sealed class BattlePhase(Battle battle) : PhaseBase(battle)
{
    public override void OnBattleTeamUseSkillHandler(Team team, int skill) => team.PlaySkill(skill);
    public override void OnBattleTeamExecuteBuffHandler(Team team, int buff) => team.ExecuteBuff(buff);
    public override void OnBattleTeamAddBuffHandler(Team team, int buff) => team.AddBuff(buff);
    public override void OnBattleTeamRemoveBuffHandler(Team team, int buff) => team.RemoveBuff(buff);
}
