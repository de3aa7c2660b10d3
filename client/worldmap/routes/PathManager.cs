namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The search for the routes of the player's marches on the loaded map. Several searches can run at the same time.
/// </summary>
public static partial class PathManager
{
    static RouteFinder Routes => RealmSource.Realm.Routes;

    /// <summary>
    /// Not in use. Returns the areas from start to end. Empty when there is no route, or none is needed.
    /// </summary>
    public static List<Area> CalculatePath(TileMapData map, Area? currentNode, Area? endNode, bool isTrade) =>
        currentNode is null || endNode is null
            ? []
            : FindAreas(map, currentNode.index, endNode.index, currentNode.center, endNode.center, isTrade);

    /// <summary>Returns the route between two tiles, by the centres of the areas between them.</summary>
    public static List<IntVector2> FindRoute(TileMapData map, IntVector2 source, IntVector2 target, bool isTrade) =>
        Routes
            .Find((source.x, source.y), (target.x, target.y), map.GetAccess, isTrade)
            .ConvertAll(static point => new IntVector2(point.X, point.Y));

    static List<Area> FindAreas(TileMapData map, int start, int end, IntVector2 from, IntVector2 to, bool isTrade) =>
        Routes
            .Areas(start, end, (from.x, from.y), (to.x, to.y), map.GetAccess, isTrade)
            .ConvertAll(area => map.GetAreaByIndex((ushort)area)!);
}
