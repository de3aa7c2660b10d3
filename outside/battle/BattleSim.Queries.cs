/*
 * Answers questions about single figures and teams, which callers name by handle. Each call has
 * handles look up the Figure or Team and reads the value from it, so it shows the state the battle
 * is in at that moment. A handle that leads to nothing gives 0, None, false or an empty string
 * instead of an exception. Positions and velocities are kept as fixed-point integers and pass
 * through Write, which turns them into floats.
 */
namespace Outside.Battle;

public sealed partial class BattleSim
{
    // ---------- figures

    public int NativeGetActorID(long actor) => handles.Figure(actor)?.Id ?? 0;

    public int NativeGetActorTeamID(long actor) => handles.Figure(actor)?.Team.Id ?? 0;

    public int NativeGetArmyTypeByActor(long actor) => (int)(handles.Figure(actor)?.Team.Side ?? 0);

    public int NativeGetSoldierType(long actor) => handles.Figure(actor)?.Team.Data.SoldierType ?? 0;

    public int NativeGetSubSoldierType(long actor) => handles.Figure(actor)?.Team.Data.SubSoldierType ?? 0;

    /// <summary>
    /// On false the caller's struct stays as it was, because Write doesn't run.
    /// </summary>
    public bool NativeGetActorPos(long actor, ref ActorPos position) =>
        handles.Figure(actor) is { } figure && Write(ref position, figure.X, figure.Z);

    public bool NativeGetActorVelocity(long actor, ref ActorPos velocity) =>
        handles.Figure(actor) is { } figure && Write(ref velocity, figure.VelocityX, figure.VelocityZ);

    public int NativeGetActorState(long actor) => (int)(handles.Figure(actor)?.State ?? FigureState.None);

    /// <summary>
    /// StrikeOrApproach sets this as soon as the enemy is within reach, even if the next blow isn't
    /// due yet.
    /// </summary>
    public int NativeGetActorAttackType(long actor) => (int)(handles.Figure(actor)?.LastAttack ?? AttackKind.None);

    /// <summary>
    /// Figure ids start at 1 but OfFigure takes an index from 0, so the target with id 5 becomes
    /// index 4.
    /// </summary>
    public long NativeGetActorTarget(long actor) =>
        handles.Figure(actor)?.Target is { } target ? Handles.OfFigure(actor, target.Id - 1) : 0;

    public int NativeGetActorAttackSpeedPercent(long actor) => handles.Figure(actor)?.Team[EffectKind.AttackSpeed] ?? 0;

    /// <summary>
    /// Effects are percentages added to 100: an attack of 50 with an effect of 15 gives 50 * 115 /
    /// 100 = 57, rounded down, and effects below -100 give 0. Fight.Damage applies effects by
    /// itself, so a change here doesn't alter the battle.
    /// </summary>
    public string NativeGetActorProp(long actor) =>
        handles.Figure(actor) is { Team: var team } figure
            ? $"soldiers:{figure.Soldiers};morale:{team.Morale};ammunition:{figure.Ammunition};"
                + $"attack:{AfterEffects(team, team.Data.Attack, EffectKind.Attack)};defence:{AfterEffects(team, team.Data.Defence, EffectKind.Defence)}"
            : "";

    /// <summary>Returns a value of a team after the effects that currently raise or lower it.</summary>
    static int AfterEffects(Team team, int value, EffectKind kind) => value * Math.Max(0, 100 + team[kind]) / 100;

    /// <summary>
    /// The radius is kept in thousandths, so 350 becomes 0.35.
    /// </summary>
    public float NativeGetActorRadius(long actor) => (handles.Figure(actor)?.Kind.Radius ?? 0) / 1000f;

    public float NativeGetActorCollisionRadius(long actor) => NativeGetActorRadius(actor);

    // ---------- teams

    public int NativeGetTeamID(long team) => handles.Team(team)?.Id ?? 0;

    public int NativeGetArmyTypeByTeam(long team) => (int)(handles.Team(team)?.Side ?? 0);

    public int NativeGetArmyPos(long team) => handles.Team(team)?.Data.ArmyPos ?? 0;

    public int NativeGetTeamState(long team) => (int)(handles.Team(team)?.State ?? TeamState.None);

    public bool NativeGetTeamPos(long team, ref ActorPos position) =>
        handles.Team(team) is { } found && Write(ref position, found.X, found.Z);

    public int NativeGetTeamSoldierCount(long team) => handles.Team(team)?.Soldiers ?? 0;

    public string NativeGetTeamProp(long team) =>
        handles.Team(team) is { } found ? $"soldiers:{found.Soldiers};morale:{found.Morale}" : "";

    /// <summary>
    /// Returns true just so that the callers can chain it after their null check with &amp;&amp;.
    /// </summary>
    static bool Write(ref ActorPos to, int x, int z)
    {
        to = new() { x = Fixed.ToFloat(x), z = Fixed.ToFloat(z) };
        return true;
    }
}
