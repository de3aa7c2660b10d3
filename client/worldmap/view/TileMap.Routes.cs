namespace Ordovan.GameLogic.Scene.World;

// The areas that marches can pass, and the routes through them. All places are data coordinates.
public sealed partial class TileMap
{
    /// <summary>Loads the bridges and ports, and opens the sea to ships.</summary>
    public void LoadNavMeshData()
    {
        ConnectElementData.Get();
        BuildOceanConnection();
    }

    /// <summary>Opens the sea to ships.</summary>
    public void BuildOceanConnection()
    {
        foreach (var area in mapData.areas.Values)
            if (area.type == AreaType.J)
                area.linkOcean = true;
    }

    /// <summary>Closes an area to marches, or opens it.</summary>
    public void SetAreaBlock(ushort index, bool block) => mapData.GetAreaByIndex(index)?.SetBlock(block);

    /// <summary>Returns the points of a march's route, from the exact tile where it begins to its goal.</summary>
    public List<IntVector2> RequestPathClosest(IntVector2 source, IntVector2 target, bool isTrade) =>
        PathManager.FindRoute(mapData, source, target, isTrade);

    /// <summary>Returns whether a route leads all the way to its goal.</summary>
    public static bool PathComplete(List<IntVector2> path, IntVector2 target) => path.Count > 1 && path[^1] == target;
}
