namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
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
}
