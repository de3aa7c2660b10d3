namespace Ordovan.GameLogic.Scene.World;

// The search for the routes of marches on the map. All places are data coordinates.
public sealed partial class WorldMapManager
{
    /// <summary>
    /// Returns the route between two tiles, by the centres of the areas between them. Empty when there is none.
    /// </summary>
    public List<IntVector2> FindPath(IntVector2 from, IntVector2 to, MarchType marchType) =>
        TileMap?.RequestPathClosest(from, to, marchType.IsVoyage()) ?? [];

    /// <summary>
    /// Searches the route between two tiles on another thread. The result arrives on the calling thread in a later
    /// frame, or immediately if there is no map.
    /// </summary>
    public void FindPath(IntVector2 from, IntVector2 to, MarchType marchType, Action<List<IntVector2>> onFound)
    {
        if (TileMap is null)
            onFound([]);
        else
            RouteJob.Start(TileMap.mapData, from, to, marchType.IsVoyage(), onFound);
    }

    /// <summary>Returns whether a route leads all the way to its goal.</summary>
    public bool PathComplete(List<IntVector2> path, IntVector2 target) =>
        TileMap is not null && TileMap.PathComplete(path, target);

    /// <summary>Closes an area to routes, or opens it.</summary>
    public void SetAreaBlock(ushort areaId, bool block) => TileMap?.SetAreaBlock(areaId, block);

    /// <summary>Returns whether routes avoid an area. A port counts as closed when ships can't leave it.</summary>
    public bool GetAreaBlock(ushort index) =>
        TileMap?.mapData.GetAreaByIndex(index) is not { } area
        || !(area.type == AreaType.N ? area.linkOcean : area.link);
}
