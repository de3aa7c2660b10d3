namespace Ordovan.GameLogic.Scene.World;

// Which areas marches can pass, and the routes through them. All places are data coordinates.
public sealed partial class TileMap
{
    public void LoadNavMeshData()
    {
        ConnectElementData.Get();
        BuildOceanConnection();
    }

    public void BuildOceanConnection()
    {
        foreach (var area in mapData.areas.Values)
            if (area.type == AreaType.J)
                area.linkOcean = true;
    }

    public void SetAreaBlock(ushort index, bool block) => mapData.GetAreaByIndex(index)?.SetBlock(block);

    /// <summary>Returns the points of a march's route, from the exact tile where it begins to its goal.</summary>
    public List<IntVector2> RequestPathClosest(IntVector2 source, IntVector2 target, bool isTrade) =>
        PathManager.FindRoute(mapData, source, target, isTrade);

    public static bool PathComplete(List<IntVector2> path, IntVector2 target) => path.Count > 1 && path[^1] == target;
}
