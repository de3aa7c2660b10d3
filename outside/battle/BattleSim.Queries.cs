namespace Outside.Battle;

public sealed partial class BattleSim
{
    // ---------- figures

    public int NativeGetActorID(long actor) => handles.Figure(actor)?.Id ?? 0;

    public int NativeGetActorTeamID(long actor) => handles.Figure(actor)?.Team.Id ?? 0;

    public int NativeGetArmyTypeByActor(long actor) => (int)(handles.Figure(actor)?.Team.Side ?? 0);

    public int NativeGetSoldierType(long actor) => handles.Figure(actor)?.Team.Data.SoldierType ?? 0;

    public int NativeGetSubSoldierType(long actor) => handles.Figure(actor)?.Team.Data.SubSoldierType ?? 0;

    public bool NativeGetActorPos(long actor, ref ActorPos position) =>
        handles.Figure(actor) is { } figure && Write(ref position, figure.X, figure.Z);

    public bool NativeGetActorVelocity(long actor, ref ActorPos velocity) =>
        handles.Figure(actor) is { } figure && Write(ref velocity, figure.VelocityX, figure.VelocityZ);

    public int NativeGetActorState(long actor) => (int)(handles.Figure(actor)?.State ?? FigureState.None);

    public int NativeGetActorAttackType(long actor) => (int)(handles.Figure(actor)?.LastAttack ?? AttackKind.None);

    public long NativeGetActorTarget(long actor) =>
        handles.Figure(actor)?.Target is { } target ? Handles.OfFigure(actor, target.Id - 1) : 0;

    public int NativeGetActorAttackSpeedPercent(long actor) => handles.Figure(actor)?.Team[EffectKind.AttackSpeed] ?? 0;

    public string NativeGetActorProp(long actor) =>
        handles.Figure(actor) is { Team: var team } figure
            ? $"soldiers:{figure.Soldiers};morale:{team.Morale};ammunition:{figure.Ammunition};"
                + $"attack:{With(team, team.Data.Attack, EffectKind.Attack)};defence:{With(team, team.Data.Defence, EffectKind.Defence)}"
            : "";

    /// <summary>Returns a value of a team after the effects that currently raise or lower it.</summary>
    static int With(Team team, int value, EffectKind kind) => value * Math.Max(0, 100 + team[kind]) / 100;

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

    static bool Write(ref ActorPos to, int x, int z)
    {
        to = new() { x = Fixed.ToFloat(x), z = Fixed.ToFloat(z) };
        return true;
    }
}

/// <summary>
/// The handles of battles, their teams and figures. A handle contains the number of the battle, its place in the list,
/// whether a team or a figure is meant, and which one. Numbers of battles are never reused, so an old handle finds
/// nothing.
/// </summary>
sealed class Handles
{
    const int NumberShift = 32;
    const int PlaceShift = 16;
    const int MaxBattles = 1 << (NumberShift - PlaceShift);
    const long BattleBits = ~0xFFFFL;
    const int TeamMark = 0x8000;
    const int FigureMark = 0x4000;
    const int IndexBits = 0x3FFF;

    readonly Lock changing = new();
    volatile (long Handle, Fight? Fight)[] battles = [];
    int last;

    public long Add(Fight fight)
    {
        lock (changing)
        {
            var slot = Array.FindIndex(battles, static battle => battle.Fight is null);
            if (slot < 0)
                slot = battles.Length;
            if (slot >= MaxBattles)
                return 0;
            last = last == int.MaxValue ? 1 : last + 1;
            var handle = (long)last << NumberShift | (long)slot << PlaceShift;
            // Copy the list instead of changing it, because other threads may be reading it.
            var next = new (long, Fight?)[Math.Max(battles.Length, slot + 1)];
            battles.CopyTo(next, 0);
            next[slot] = (handle, fight);
            battles = next;
            return handle;
        }
    }

    public void Remove(long handle)
    {
        lock (changing)
        {
            if (Fight(handle) is null)
                return;
            var next = battles.ToArray();
            next[PlaceOf(handle)] = default;
            battles = next;
        }
    }

    public Fight? Fight(long handle)
    {
        var all = battles;
        var slot = PlaceOf(handle);
        return slot < all.Length && all[slot].Handle == (handle & BattleBits) ? all[slot].Fight : null;
    }

    public Team? Team(long handle)
    {
        if ((handle & TeamMark) == 0 || Fight(handle) is not { } fight)
            return null;
        foreach (var team in fight.Teams)
            if (team.Role == (handle & IndexBits))
                return team;
        return null;
    }

    public Figure? Figure(long handle)
    {
        if ((handle & FigureMark) == 0 || Fight(handle) is not { } fight)
            return null;
        var index = handle & IndexBits;
        return index < fight.Figures.Length ? fight.Figures[index] : null;
    }

    public static long OfTeam(long battle, int role) => battle & BattleBits | TeamMark | (uint)role;

    public static long OfFigure(long battle, int index) => battle & BattleBits | FigureMark | (uint)index;

    static int PlaceOf(long handle) => (int)(handle >> PlaceShift & (MaxBattles - 1));
}
