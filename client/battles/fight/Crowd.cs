namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The class that moves all soldiers of a battle, keeps them apart, and finds the nearest enemy of each.
/// </summary>
public sealed class Crowd
{
    /// <summary>The room that a soldier takes, in battlefield units.</summary>
    const float Room = 0.27f;

    /// <summary>The room that a rider takes.</summary>
    const float HorseRoom = 0.4f;

    /// <summary>The room that a machine takes.</summary>
    const float MachineRoom = 0.75f;

    /// <summary>How far a soldier can strike.</summary>
    const float Reach = 0.45f;

    /// <summary>
    /// The factor that stretches distances in depth, so that soldiers can stand closer behind each other than side by
    /// side.
    /// </summary>
    const float Depth = 1.15f;

    /// <summary>
    /// All soldiers, sorted from left to right. Their order hardly changes between two frames, so sorting again is
    /// fast.
    /// </summary>
    readonly List<Soldier> soldiers = [];

    /// <summary>
    /// The catapults and balloons among the soldiers. They need more room than <see cref="Reach"/>, so they are kept
    /// apart separately.
    /// </summary>
    readonly List<Soldier> machines = [];

    bool skipSearch;

    public void Add(Soldier soldier)
    {
        soldiers.Add(soldier);
        if (soldier.IsMachine)
            machines.Add(soldier);
    }

    public void Clear()
    {
        soldiers.Clear();
        machines.Clear();
    }

    /// <summary>Moves every soldier by one step.</summary>
    public void Update(float seconds)
    {
        foreach (var soldier in soldiers)
            if (soldier.IsStanding)
                soldier.Walk(seconds);
        // Look for neighbours in every second frame only. The player can't see the difference.
        skipSearch = !skipSearch;
        if (skipSearch)
            return;
        foreach (var soldier in soldiers)
            soldier.WayToEnemy = null;
        Sort();
        for (var at = 0; at < soldiers.Count; at++)
        {
            var soldier = soldiers[at];
            if (!soldier.IsStanding)
                continue;
            for (var next = at + 1; next < soldiers.Count; next++)
            {
                var other = soldiers[next];
                if (other.Place.X - soldier.Place.X > Reach)
                    break;
                if (other.IsStanding)
                    HandleContact(soldier, other);
            }
        }
        for (var at = 0; at < machines.Count; at++)
        for (var next = at + 1; next < machines.Count; next++)
            if (machines[at].IsStanding && machines[next].IsStanding)
                PushApart(machines[at], machines[next], machines[next].Place - machines[at].Place, MachineRoom);
    }

    static void HandleContact(Soldier one, Soldier other)
    {
        var way = other.Place - one.Place;
        var areEnemies = one.Side != other.Side;
        if (Math.Max(way.X, Math.Abs(way.Y)) > (areEnemies ? Reach : HorseRoom))
            return;
        var distanceSquared = way.LengthSquared();
        if (areEnemies && distanceSquared < Reach * Reach)
        {
            if (one.WayToEnemy is not { } foe || distanceSquared < foe.LengthSquared())
                one.WayToEnemy = way;
            if (other.WayToEnemy is not { } enemy || distanceSquared < enemy.LengthSquared())
                other.WayToEnemy = -way;
        }
        PushApart(one, other, way, ((one.IsRider ? HorseRoom : Room) + (other.IsRider ? HorseRoom : Room)) / 2);
    }

    static void PushApart(Soldier one, Soldier other, Vector2 way, float room)
    {
        way.Y *= Depth;
        var apart = way.Length();
        if (apart >= room)
            return;
        var push = (apart > 0 ? way / apart : Vector2.UnitY) * ((room - apart) / 2);
        one.Place -= push;
        other.Place += push;
    }

    void Sort()
    {
        for (var at = 1; at < soldiers.Count; at++)
        {
            var soldier = soldiers[at];
            var place = at;
            for (; place > 0 && soldiers[place - 1].Place.X > soldier.Place.X; place--)
                soldiers[place] = soldiers[place - 1];
            soldiers[place] = soldier;
        }
    }
}
