using Ordovan.GameLogic.Scene.Fight.Phase;
using Outside.Battle;

namespace Ordovan.GameLogic.Scene.Fight;

// The handlers for the messages that the battle library sends during a fight.
public sealed partial class Battle
{
    /// <summary>The numbers of the battle library's messages about a team.</summary>
    public enum TEAM_MESSAGE_TYPE
    {
        BATTLE_TEAM_CREATE = (int)TeamMessage.Create,
        BATTLE_TEAM_DESTROY = (int)TeamMessage.Destroy,

        /// <summary>The team has begun to do something else, such as marching.</summary>
        BATTLE_TEAM_STATE = (int)TeamMessage.State,
        BATTLE_TEAM_USE_SKILL = (int)TeamMessage.UseSkill,
        BATTLE_TEAM_ADD_BUFF = (int)TeamMessage.AddBuff,

        /// <summary>A buff of the team has taken effect.</summary>
        BATTLE_TEAM_EXCUTE_BUFF = (int)TeamMessage.ExecuteBuff,
        BATTLE_TEAM_REMOVE_BUFF = (int)TeamMessage.RemoveBuff,
        BATTLE_TEAM_DEAD = (int)TeamMessage.Dead,
    }

    /// <summary>The numbers of the battle library's messages about a figure.</summary>
    public enum ACTOR_MESSAGE_TYPE
    {
        BATTLE_ACTOR_CREATE = (int)FigureMessage.Create,
        BATTLE_ACTOR_DESTROY = (int)FigureMessage.Destroy,

        /// <summary>
        /// The figure has begun to do something else, such as attacking. The battle library doesn't report this yet.
        /// </summary>
        BATTLE_ACTOR_STATE = (int)FigureMessage.State,

        /// <summary>An attack has missed or was a critical hit, or soldiers have come back.</summary>
        BATTLE_ACTOR_EFFECT = (int)FigureMessage.Effect,
        BATTLE_ACTOR_USE_SKILL = (int)FigureMessage.UseSkill,
        BATTLE_ACTOR_ADD_BUFF = (int)FigureMessage.AddBuff,

        /// <summary>A buff of the figure has taken effect. The battle library doesn't report this yet.</summary>
        BATTLE_ACTOR_EXCUTE_BUFF = (int)FigureMessage.ExecuteBuff,
        BATTLE_ACTOR_REMOVE_BUFF = (int)FigureMessage.RemoveBuff,
        BATTLE_ACTOR_SWITCH_TARGET = (int)FigureMessage.SwitchTarget,
        BATTLE_ACTOR_DEAD = (int)FigureMessage.Dead,
        BATTLE_ACTOR_REVIVE = (int)FigureMessage.Revive,
        BATTLE_ACTOR_ATTACK = (int)FigureMessage.Attack,

        /// <summary>The figure has changed between the ground and the air.</summary>
        BATTLE_ACTOR_CHANGE_LAYER = (int)FigureMessage.ChangeLayer,

        /// <summary>The figure has turned into another one.</summary>
        BATTLE_ACTOR_TRANSFORM = (int)FigureMessage.Transform,
    }

    const string ChargeParameter = "1";
    const int TrampleDustClouds = 5;
    const float ShakeSeconds = 0.8f;
    const float MarkSeconds = 0.2f;

    /// <summary>For each kind of mark, the battle time from which the next one may be shown.</summary>
    readonly float[] nextMarkTimes = new float[3];

    float nextShakeTime;

    /// <summary>The flags and talents of both sides. Must be set before the armies are created.</summary>
    public ArmyDataPlus? mArmyDataPlus { get; set; }

    /// <summary>
    /// The phase that shows the heroes' skills: one after the other before the fight, and immediately during it.
    /// </summary>
    public PhaseBase? SkillPhase { get; private set; }

    void EndPhase()
    {
        SkillPhase?.Destroy();
        SkillPhase = null;
    }

    void ListenToLibrary()
    {
        ListenToTeams(TEAM_MESSAGE_TYPE.BATTLE_TEAM_CREATE, OnBattleTeamCreateHandler);
        ListenToTeams(TEAM_MESSAGE_TYPE.BATTLE_TEAM_STATE, (team, _) => OnBattleTeamStateHandler(team));
        ListenToTeams(TEAM_MESSAGE_TYPE.BATTLE_TEAM_DEAD, (team, _) => GetTeam(team)?.Dead());
        ListenToSkills(TEAM_MESSAGE_TYPE.BATTLE_TEAM_USE_SKILL, static (phase, team, skill) =>
            phase.OnBattleTeamUseSkillHandler(team, skill)
        );
        ListenToSkills(TEAM_MESSAGE_TYPE.BATTLE_TEAM_ADD_BUFF, static (phase, team, buff) =>
            phase.OnBattleTeamAddBuffHandler(team, buff)
        );
        ListenToSkills(TEAM_MESSAGE_TYPE.BATTLE_TEAM_EXCUTE_BUFF, static (phase, team, buff) =>
            phase.OnBattleTeamExecuteBuffHandler(team, buff)
        );
        ListenToSkills(TEAM_MESSAGE_TYPE.BATTLE_TEAM_REMOVE_BUFF, static (phase, team, buff) =>
            phase.OnBattleTeamRemoveBuffHandler(team, buff)
        );
        ListenToFigures(ACTOR_MESSAGE_TYPE.BATTLE_ACTOR_CREATE, OnBattleActorCreateHandler);
        ListenToFigures(ACTOR_MESSAGE_TYPE.BATTLE_ACTOR_DEAD, OnBattleActorDeadHandler);
        ListenToFigures(ACTOR_MESSAGE_TYPE.BATTLE_ACTOR_REVIVE, (actor, _) => OnBattleActorReviveHandler(actor));
        ListenToFigures(ACTOR_MESSAGE_TYPE.BATTLE_ACTOR_ATTACK, OnBattleActorAttackHandler);
        ListenToFigures(ACTOR_MESSAGE_TYPE.BATTLE_ACTOR_CHANGE_LAYER, OnBattleActorChangeLayerHandler);
        NativeToolsEx.RegisterNativeTwoActorsCallBack(
            (int)ACTOR_MESSAGE_TYPE.BATTLE_ACTOR_EFFECT,
            OnBattleTwoActorsEffectHandler
        );

        static void ListenToTeams(TEAM_MESSAGE_TYPE message, NativeToolsEx.ReciveNativeMessageParamsHandler handler) =>
            NativeToolsEx.RegisterNativeTeamCallBack((int)message, handler);
        static void ListenToFigures(
            ACTOR_MESSAGE_TYPE message,
            NativeToolsEx.ReciveNativeMessageParamsHandler handler
        ) => NativeToolsEx.RegisterNativeActorCallBack((int)message, handler);
        void ListenToSkills(TEAM_MESSAGE_TYPE message, Action<PhaseBase, Team, int> handler) =>
            ListenToTeams(message, (team, parameters) =>
            {
                if (
                    SkillPhase is not null
                    && GetTeam(team) is { } knownTeam
                    && BattleUtils.ResolveBattleParam(parameters) is [var id, ..]
                )
                    handler(SkillPhase, knownTeam, Tolerant.Int(id));
            });
    }

    /// <summary>Returns the team on the screen for a handle of the battle library, or null.</summary>
    Team? GetTeam(long team)
    {
        var id = NativeToolsEx.GetTeamID(team);
        foreach (var knownTeam in teams)
            if (knownTeam.TeamId == id)
                return knownTeam;
        return null;
    }

    void OnBattleTeamCreateHandler(long team, string parameters)
    {
        var newTeam = new Team(team, root!.Transform, Report!.mBrrColSubType, mArmyDataPlus);
        teams.Add(newTeam);
        BattleData.Ins.SetInitTeamProp(newTeam, NativeToolsEx.GetTeamProp(team));
        Raise(DispatchEventDefine.BATTLE_EVENT_CREATE_TEAM, newTeam);
    }

    /// <summary>Plays the sound for what a team has started to do.</summary>
    void OnBattleTeamStateHandler(long team)
    {
        var state = (Team.State)NativeToolsEx.GetTeamState(team);
        if (state is Team.State.TS_TYPE_MARCH or Team.State.TS_TYPE_MARCH_TARGET)
            sounds.March();
        else if (state == Team.State.TS_TYPE_FREE_MOVE)
            sounds.Charge();
    }

    void OnBattleActorCreateHandler(long actor, string parameters)
    {
        var id = NativeToolsEx.GetActorTeamID(actor);
        foreach (var team in teams)
            if (team.TeamId == id)
                actors[actor] = team.Add(actor);
        if (GetActor(actor) is { } figure)
            BattleData.Ins.SetInitActorProp(figure, figure.GetActorProp());
    }

    /// <summary>Makes a killed figure fall. If it was shot, it falls when the arrow arrives.</summary>
    void OnBattleActorDeadHandler(long actor, string killer)
    {
        if (GetActor(actor) is { } deadFigure && !ShootManager.AddDeceased(Tolerant.Int(killer), deadFigure))
            deadFigure.Dead();
    }

    void OnBattleActorReviveHandler(long actor)
    {
        if (GetActor(actor) is not { } revived)
            return;
        ShootManager.CancelDeath(revived);
        revived.Reviev();
    }

    void OnBattleActorAttackHandler(long actor, string parameters)
    {
        if (GetActor(actor) is not { } attacker || GetActor(NativeToolsEx.GetActorTarget(actor)) is not { } target)
            return;
        if (NativeToolsEx.GetActorAttackType(actor) == Actor.RemoteAttack)
        {
            ShootManager.AddShoot(attacker, target, root!.Transform);
            sounds.Shoot();
        }
        else if (target.GetRandomSoldier() is { } victim)
        {
            victim.ShowHit();
            if (parameters == ChargeParameter)
            {
                attacker.Charge();
                ShowTrampling(victim);
            }
            sounds.Clash();
        }
    }

    /// <summary>Shows riders breaking into the enemy's line, with dust and a shaking camera.</summary>
    void ShowTrampling(Soldier victim)
    {
        victim.RaiseDust(TrampleDustClouds);
        if (mFightTimeLine < nextShakeTime)
            return;
        nextShakeTime = mFightTimeLine + ShakeSeconds;
        API.Camera.StartFightShakeCamera(shakeStrength: 0.05f, rate: 34, shakeTime: 0.25f);
    }

    void OnBattleActorChangeLayerHandler(long actor, string parameters)
    {
        if (BattleUtils.ResolveBattleParam(parameters) is [var time, var layer])
            GetActor(actor)?.ChangeLayer(Tolerant.Int(time) / MillisecondsPerSecond, Tolerant.Int(layer));
    }

    /// <summary>
    /// Shows a missed hit, a critical hit, or soldiers who were revived. BATTLE_EVENT_EFFECT carries the message and
    /// the figure at which it shows. Hundreds of them can happen at the same time, so only a few are shown.
    /// </summary>
    void OnBattleTwoActorsEffectHandler(long source, long target, string parameters)
    {
        var kind = parameters.Length > 0 ? parameters[0] - '0' : -1;
        if (
            (uint)kind >= (uint)nextMarkTimes.Length
            || mFightTimeLine < nextMarkTimes[kind]
            || GetActor(kind == (int)FightMark.Dodge ? target : source) is not { } figure
        )
            return;
        nextMarkTimes[kind] = mFightTimeLine + MarkSeconds;
        BattleData.Ins.SetActorEffect(figure, parameters);
        Raise(DispatchEventDefine.BATTLE_EVENT_EFFECT, parameters, figure);
    }
}
