namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The class that moves all soldiers of a battle, keeps them apart, and finds the nearest enemy within the reach of
/// each.
/// </summary>
public sealed class Crowd
{
    // The distances in battlefield units that soldiers, riders and machines keep from others of their kind.
    const float SoldierDistance = 0.27f;
    const float RiderDistance = 0.4f;
    const float MachineDistance = 0.75f;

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
            soldier.OffsetToEnemy = null;
        Sort();
        for (var i = 0; i < soldiers.Count; i++)
        {
            var soldier = soldiers[i];
            if (!soldier.IsStanding)
                continue;
            for (var j = i + 1; j < soldiers.Count; j++)
            {
                var other = soldiers[j];
                if (other.Position.X - soldier.Position.X > Reach)
                    break;
                if (other.IsStanding)
                    HandleContact(soldier, other);
            }
        }
        for (var i = 0; i < machines.Count; i++)
        for (var j = i + 1; j < machines.Count; j++)
            if (machines[i].IsStanding && machines[j].IsStanding)
                PushApart(machines[i], machines[j], machines[j].Position - machines[i].Position, MachineDistance);
    }

    static void HandleContact(Soldier first, Soldier second)
    {
        var offset = second.Position - first.Position;
        var areEnemies = first.Side != second.Side;
        if (Math.Max(offset.X, Math.Abs(offset.Y)) > (areEnemies ? Reach : RiderDistance))
            return;
        var distanceSquared = offset.LengthSquared();
        if (areEnemies && distanceSquared < Reach * Reach)
        {
            if (first.OffsetToEnemy is not { } wayToFirstEnemy || distanceSquared < wayToFirstEnemy.LengthSquared())
                first.OffsetToEnemy = offset;
            if (second.OffsetToEnemy is not { } wayToSecondEnemy || distanceSquared < wayToSecondEnemy.LengthSquared())
                second.OffsetToEnemy = -offset;
        }
        var firstDistance = first.IsRider ? RiderDistance : SoldierDistance;
        var secondDistance = second.IsRider ? RiderDistance : SoldierDistance;
        PushApart(first, second, offset, (firstDistance + secondDistance) / 2);
    }

    static void PushApart(Soldier first, Soldier second, Vector2 offset, float minDistance)
    {
        offset.Y *= Depth;
        var distance = offset.Length();
        if (distance >= minDistance)
            return;
        var push = (distance > 0 ? offset / distance : Vector2.UnitY) * ((minDistance - distance) / 2);
        first.Position -= push;
        second.Position += push;
    }

    void Sort()
    {
        for (var i = 1; i < soldiers.Count; i++)
        {
            var soldier = soldiers[i];
            var index = i;
            for (; index > 0 && soldiers[index - 1].Position.X > soldier.Position.X; index--)
                soldiers[index] = soldiers[index - 1];
            soldiers[index] = soldier;
        }
    }
}
