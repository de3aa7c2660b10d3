namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The search for the routes of the player's marches on the loaded map. Several searches can run at the same time.
/// </summary>
public static partial class PathManager
{
    static RouteFinder Routes => RealmSource.Realm.Routes;

    /// <summary>Returns the route between two tiles, by the centres of the areas between them.</summary>
    public static List<IntVector2> FindRoute(TileMapData map, IntVector2 source, IntVector2 target, bool isTrade) =>
        Routes
            .Find((source.x, source.y), (target.x, target.y), map.GetAccess, isTrade)
            .ConvertAll(static point => new IntVector2(point.X, point.Y));
}
