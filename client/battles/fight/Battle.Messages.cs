using Ordovan.GameLogic.Scene.Fight.Phase;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>What the library tells of a battle, beyond who stands and who falls.</summary>
public sealed partial class Battle
{
    /// <summary>The messages of the library: of a team, and of a figure or from one figure to another.</summary>
    public enum TEAM_MESSAGE_TYPE
    {
        BATTLE_TEAM_CREATE = 0, BATTLE_TEAM_DESTROY = 1, BATTLE_TEAM_STATE = 2, BATTLE_TEAM_USE_SKILL = 3, BATTLE_TEAM_ADD_BUFF = 4,
        BATTLE_TEAM_EXCUTE_BUFF = 5, BATTLE_TEAM_REMOVE_BUFF = 6, BATTLE_TEAM_DEAD = 7,
    }
    public enum ACTOR_MESSAGE_TYPE
    {
        BATTLE_ACTOR_CREATE = 0, BATTLE_ACTOR_DESTROY = 1, BATTLE_ACTOR_STATE = 2, BATTLE_ACTOR_EFFECT = 3, BATTLE_ACTOR_USE_SKILL = 4,
        BATTLE_ACTOR_ADD_BUFF = 5, BATTLE_ACTOR_EXCUTE_BUFF = 6, BATTLE_ACTOR_REMOVE_BUFF = 7, BATTLE_ACTOR_SWITCH_TARGET = 8, BATTLE_ACTOR_DEAD = 9,
        BATTLE_ACTOR_REVIVE = 10, BATTLE_ACTOR_ATTACK = 11, BATTLE_ACTOR_CHANGE_LAYER = 12, BATTLE_ACTOR_TRANSFORM = 13,
    }

    /// <summary>What heroes do before the first step shows one after the other, and in the fight at once.</summary>
    public PhaseBase? SkillPhase { get; private set; }

    void EndPhase()
    {
        SkillPhase?.Destroy();
        SkillPhase = null;
    }

    void OnSkill(TEAM_MESSAGE_TYPE what, long team, string? parameters)
    {
        if (SkillPhase is null || GetTeam(Library.NativeGetTeamID(team)) is not { } known || BattleUtils.ResolveBattleParam(parameters) is not [var id, ..]) return;
        switch (what)
        {
            case TEAM_MESSAGE_TYPE.BATTLE_TEAM_USE_SKILL: SkillPhase.OnBattleTeamUseSkillHandler(known, Tolerant.Int(id)); break;
            case TEAM_MESSAGE_TYPE.BATTLE_TEAM_ADD_BUFF: SkillPhase.OnBattleTeamAddBuffHandler(known, Tolerant.Int(id)); break;
            case TEAM_MESSAGE_TYPE.BATTLE_TEAM_EXCUTE_BUFF: SkillPhase.OnBattleTeamExecuteBuffHandler(known, Tolerant.Int(id)); break;
            case TEAM_MESSAGE_TYPE.BATTLE_TEAM_REMOVE_BUFF: SkillPhase.OnBattleTeamRemoveBuffHandler(known, Tolerant.Int(id)); break;
        }
    }

    /// <summary>A blow that missed or hit hard, or soldiers who came back: BATTLE_EVENT_EFFECT has the message, and the figure at which it shows.</summary>
    void OnTwoActors(int id, long source, long target, string? parameters)
    {
        const int dodge = 0;
        if ((ACTOR_MESSAGE_TYPE)id != ACTOR_MESSAGE_TYPE.BATTLE_ACTOR_EFFECT || BattleUtils.ResolveBattleParam(parameters) is not [var kind, ..]) return;
        var mine = Tolerant.Int(kind) != dodge;
        if (GetActor(mine ? source : target) is { } shown) DispatchEvent(new BubbleEvent(DispatchEventDefine.BATTLE_EVENT_EFFECT, VarStores.Of(parameters, shown)));
    }
}
