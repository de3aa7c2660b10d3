namespace Ordovan.GameLogic.Scene.World;

// Members that only tests and unused code call.
public static partial class PathManager
{
    /// <summary>Returns the areas on the route between two tiles.</summary>
    public static List<Area> CalculatePath(TileMapData map, IntVector2 sourcePos, IntVector2 targetPos, bool isTrade) =>
        map.GetLandArea(sourcePos) is null || map.GetLandArea(targetPos) is null
            ? []
            : FindAreas(
                map,
                Routes.AreaOf(sourcePos.x, sourcePos.y),
                Routes.AreaOf(targetPos.x, targetPos.y),
                sourcePos,
                targetPos,
                isTrade
            );

    /// <summary>Returns the areas from start to end. Empty when there is no route, or none is needed.</summary>
    public static List<Area> CalculatePath(TileMapData map, Area? currentNode, Area? endNode, bool isTrade) =>
        currentNode is null || endNode is null
            ? []
            : FindAreas(map, currentNode.index, endNode.index, currentNode.center, endNode.center, isTrade);

    static List<Area> FindAreas(TileMapData map, int start, int end, IntVector2 from, IntVector2 to, bool isTrade) =>
        Routes
            .Areas(start, end, (from.x, from.y), (to.x, to.y), map.GetAccess, isTrade)
            .ConvertAll(area => map.GetAreaByIndex((ushort)area)!);
}
