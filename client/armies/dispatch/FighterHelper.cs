namespace Ordovan.GameLogic.Service;

/// <summary>The calculation of routes and travel times for marches.</summary>
public sealed partial class FighterHelper
{
    /// <summary>Finds the way of an army to a place, at the given speed.</summary>
    public static MarchWay FindWay(IntVector2 from, IntVector2 to, MarchType purpose, float speed)
    {
        if (speed <= 0 || WorldMapManager.Instance is not { } map)
            return new(Reach.Blocked, Seconds: 0, Route: []);
        if (
            purpose == MarchType.PURPOSE_TYPE_STORM
            && map.WorldBuild.GetBuildInfo(to.x, to.y)?.CantThroughWhenProtect() == true
        )
            return new(Reach.Blocked, Seconds: 0, Route: []);
        var route =
            purpose == MarchType.PURPOSE_TYPE_STORM ? [from, to]
            : StandingOrderKind.MarchFor(purpose) == MarchType.PURPOSE_TYPE_FIGHT ? FindRouteAroundTruces(map, from, to)
            : map.FindPath(from, to, purpose);
        if (route.Count > RouteFinder.MaxPoints)
            return new(Reach.TooLong, Seconds: 0, route);
        return map.PathComplete(route, to)
            ? new(Reach.Open, GetSeconds(route, speed, purpose), route)
            : new(Reach.Blocked, Seconds: 0, route);
    }

    /// <summary>
    /// Returns the travel time in seconds. For a fleet that carries goods from one trade house to another, it includes
    /// the return.
    /// </summary>
    public static long GetSeconds(List<IntVector2> route, float speed, MarchType purpose) =>
        API.UITools.GetMarchTimeBySpeedAndPaths(route, speed)
        * (purpose == MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST ? 2 : 1);

    /// <summary>Converts a route to the points that an order to the server contains.</summary>
    public static List<MapPoint> ToMapPoints(List<IntVector2> route) =>
        route.ConvertAll(static point => point.ToMapPoint());

    /// <summary>
    /// Finds the route of an attack. It avoids areas next to the target if a player has started a truce for their city.
    /// </summary>
    static List<IntVector2> FindRouteAroundTruces(WorldMapManager map, IntVector2 from, IntVector2 to)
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
