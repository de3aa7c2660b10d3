namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A place where soldiers or ships are while they attack a target. Several share it when there are more of them than
/// places.
/// </summary>
/// <param name="onWater">Whether the place is on water, where only ships can be.</param>
public sealed class ArmyPoint(Vector3 position, bool onWater)
{
    /// <summary>The position on the map's plane.</summary>
    public Vector3 Position { get; } = position;

    public bool OnWater { get; } = onWater;

    /// <summary>The number of soldiers and ships for which this place is reserved.</summary>
    public int useCount { get; set; }
}

/// <summary>
/// The places around attacked targets. Melee soldiers stand close to the target, archers and ships behind them. All
/// marches to one target share its places, and each prefers free ones on its own side, so that armies stay apart. Near
/// a shore, soldiers stay on land and ships on water.
/// </summary>
public sealed class MarchAttackManager
{
    /// <summary>
    /// The two rings of places: the distance from the centre in units of the map's plane, and the number of places.
    /// </summary>
    static readonly (float Far, int Places)[] ringsAroundField = [(170, 16), (300, 20)];

    static readonly (float Far, int Places)[] ringsAroundCity = [(440, 32), (580, 36)];

    readonly Dictionary<uint, ArmyPoint[][]> ringsByTarget = [];

    /// <param name="tileId">The packed coordinates of the target. <paramref name="end"/> is its centre.</param>
    /// <param name="current">The position from which the soldier comes.</param>
    /// <param name="isWater">Returns whether a position on the map's plane is on water.</param>
    public ArmyPoint GetNearestPoint(
        uint tileId,
        Vector3 current,
        Vector3 end,
        bool isRemote,
        bool isShip,
        bool isCity,
        Func<Vector3, bool> isWater
    )
    {
        if (!ringsByTarget.TryGetValue(tileId, out var rings))
            ringsByTarget[tileId] = rings = Array.ConvertAll(isCity ? ringsAroundCity : ringsAroundField, ring =>
                CreateRing(end, ring.Far, ring.Places, isWater)
            );
        var point = rings[isRemote ? 1 : 0]
            .MinBy(point =>
                (point.OnWater != isShip, point.useCount, Vector3.DistanceSquared(point.Position, current))
            )!;
        point.useCount++;
        return point;
    }

    public void Leave(uint tileId, List<ArmyPoint> points)
    {
        foreach (var point in points)
            point.useCount--;
        points.Clear();
        if (
            ringsByTarget.TryGetValue(tileId, out var rings)
            && rings.All(static ring => Array.TrueForAll(ring, static point => point.useCount == 0))
        )
            ringsByTarget.Remove(tileId);
    }

    static ArmyPoint[] CreateRing(Vector3 middle, float radius, int count, Func<Vector3, bool> isWater) =>
        [
            .. Enumerable
                .Range(0, count)
                .Select(index =>
                {
                    var (sin, cos) = MathF.SinCos(MathF.Tau * index / count);
                    var position = middle + new Vector3(cos, sin, 0) * radius;
                    return new ArmyPoint(position, isWater(position));
                }),
        ];
}
