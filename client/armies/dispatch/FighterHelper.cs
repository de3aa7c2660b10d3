namespace Ordovan.GameLogic.Service;

/// <summary>The calculation of routes and travel times for marches.</summary>
public sealed class FighterHelper
{
    /// <summary>The army can get to the place.</summary>
    public const int Reachable = 1;

    /// <summary>No way leads to the place.</summary>
    public const int Blocked = 0;

    /// <summary>The route has too many points.</summary>
    public const int TooLong = -1;

    public static FighterHelper Instance { get; } = new();

    /// <summary>Calculates an army's route to a place.</summary>
    /// <param name="timer">Set to the travel time in seconds if the army can get there.</param>
    /// <param name="areaList">Set to the route.</param>
    /// <returns><see cref="Reachable"/>, <see cref="Blocked"/>, or <see cref="TooLong"/> for a route with too many
    /// points.</returns>
    public int GetReachTime(
        IntVector2 nStart,
        IntVector2 tarPos,
        MarchType marchType,
        float speed,
        ref long timer,
        ref List<IntVector2> areaList
    )
    {
        if (speed <= 0 || WorldMapManager.Instance is not { } map)
            return Blocked;
        if (marchType == MarchType.PURPOSE_TYPE_STORM)
        {
            if (map.WorldBuild.GetBuildInfo(tarPos.x, tarPos.y)?.CantThroughWhenProtect() == true)
                return Blocked;
            areaList = [nStart, tarPos];
        }
        else
            areaList =
                StandingOrderKind.MarchFor(marchType) == MarchType.PURPOSE_TYPE_FIGHT
                    ? FindRouteAroundProtected(map, nStart, tarPos)
                    : map.FindPath(nStart, tarPos, marchType);
        if (areaList.Count > RouteFinder.MaxPoints)
            return TooLong;
        if (!map.PathComplete(areaList, tarPos))
            return Blocked;
        timer = GetReachTime(areaList, speed, marchType);
        return Reachable;
    }

    /// <summary>
    /// Returns the travel time in seconds. For a fleet that carries goods from one trade house to another, it includes
    /// the return.
    /// </summary>
    public long GetReachTime(List<IntVector2> areaList, float speed, MarchType marchType) =>
        API.UITools.GetMarchTimeBySpeedAndPaths(areaList, speed)
        * (marchType == MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST ? 2 : 1);

    /// <summary>Converts a route to the points that an order to the server contains.</summary>
    public static List<MapPoint> ToMapPoints(List<IntVector2> route) =>
        route.ConvertAll(static point => new MapPoint { X = point.x, Y = point.y });

    /// <summary>Finds the route of an attack. It avoids protected areas next to the target.</summary>
    static List<IntVector2> FindRouteAroundProtected(WorldMapManager map, IntVector2 from, IntVector2 to)
    {
        List<ushort> closed = [];
        foreach (var neighbour in map.GetArea(to.x, to.y)?.neightbors ?? [])
        {
            if (map.TileMap?.mapData.GetAreaByIndex(neighbour) is not { } area || map.GetAreaBlock(neighbour))
                continue;
            if (map.WorldBuild.GetBuildInfo(area.center.x, area.center.y)?.CantThroughWhenProtect() == true)
                closed.Add(neighbour);
        }
        foreach (var area in closed)
            map.SetAreaBlock(area, block: true);
        try
        {
            return map.FindPath(from, to, MarchType.PURPOSE_TYPE_FIGHT);
        }
        finally
        {
            foreach (var area in closed)
                map.SetAreaBlock(area, block: false);
        }
    }
}
