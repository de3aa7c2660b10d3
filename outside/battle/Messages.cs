namespace Outside.Battle;

enum TeamMessage { Create, Destroy, State, UseSkill, AddBuff, ExecuteBuff, RemoveBuff, Dead }
enum FigureMessage { Create, Destroy, State, Effect, UseSkill, AddBuff, ExecuteBuff, RemoveBuff, SwitchTarget, Dead, Revive, Attack, ChangeLayer, Transform }

/// <summary>Whoever watches a battle. Figures are named by their place in it.</summary>
interface IMessages
{
    void Team(TeamMessage id, Team team, string? parameters = null);
    void Figure(FigureMessage id, int figure, string? parameters = null);
    void Two(FigureMessage id, int source, int target, string? parameters = null);
}
