namespace Ordovan.GameLogic.Scene.World;

/// <summary>Where one soldier stands who fights for a goal. When there are many, several share it.</summary>
/// <param name="onWater">Only ships lie there.</param>
public sealed class ArmyPoint(Vector3 position, bool onWater)
{
    /// <summary>On the map's plane.</summary>
    public Vector3 Position { get; } = position;
    public bool OnWater { get; } = onWater;
    public int useCount { get; set; }
}

/// <summary>
/// Soldiers stand round what they attack: those with blades close to it, archers behind them. All marches to one goal share its
/// places, and each takes those that are free on its own side, so that armies stay apart. Where the shore is near soldiers keep to the land
/// and ships to the water.
/// </summary>
public sealed class MarchAttackManager
{
    /// <summary>How far from the middle, in units of the map's plane, and how many find a place there.</summary>
    static readonly (float Far, int Places)[] field = [(170, 16), (300, 20)], city = [(440, 32), (580, 36)];

    readonly Dictionary<uint, ArmyPoint[][]> goals = [];

    /// <param name="tileId">The goal, packed; <paramref name="end"/> is its middle.</param>
    /// <param name="current">Where the soldier comes from.</param>
    /// <param name="isWater">Of a place on the map's plane.</param>
    public ArmyPoint GetNearestPoint(uint tileId, Vector3 current, Vector3 end, bool remote, bool ship, bool isCity, Func<Vector3, bool> isWater)
    {
        if (!goals.TryGetValue(tileId, out var rings))
            goals[tileId] = rings = Array.ConvertAll(isCity ? city : field, ring => Round(end, ring.Far, ring.Places, isWater));
        var point = rings[remote ? 1 : 0].MinBy(point => (point.OnWater != ship, point.useCount, Vector3.DistanceSquared(point.Position, current)))!;
        point.useCount++;
        return point;
    }

    public void Leave(uint tileId, List<ArmyPoint> points)
    {
        foreach (var point in points) point.useCount--;
        points.Clear();
        if (goals.TryGetValue(tileId, out var rings) && rings.All(static ring => Array.TrueForAll(ring, static point => point.useCount == 0)))
            goals.Remove(tileId);
    }

    static ArmyPoint[] Round(Vector3 middle, float far, int places, Func<Vector3, bool> isWater) => [.. Enumerable.Range(0, places).Select(place =>
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * place / places);
        var at = middle + new Vector3(cos, sin, 0) * far;
        return new ArmyPoint(at, isWater(at));
    })];
}
