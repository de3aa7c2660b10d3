/*
 * Changes passage flags of single areas in mapData and answers route questions through
 * PathManager; the two setters ignore an index that has no area.
 */
namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class TileMap
{
    public static MapConnectElementBase? GetConnectElement(int index) => ConnectElementData.Get()?.GetElement(index);

    /// <summary>
    /// The flag is inverted: true clears linkOcean and false sets it. BuildOceanConnection sets it
    /// again for areas of type J, so a later call there undoes a block on them.
    /// </summary>
    public void SetOceanLink(ushort index, bool block)
    {
        if (mapData.GetAreaByIndex(index) is { } area)
            area.linkOcean = !block;
    }

    public void SetAreaForceLink(ushort index, bool link)
    {
        if (mapData.GetAreaByIndex(index) is { } area)
            area.forceLink = link;
    }

    public bool IsNeightbor(ushort lhd, ushort rhd) => mapData.GetAreaByIndex(lhd)?.IsNeightbor(rhd) ?? false;

    /// <summary>Returns the centres of the areas on the route between two places.</summary>
    public List<IntVector2> RequestPath(IntVector2 sourcePos, IntVector2 targetPos, bool isTrade) =>
        [.. PathManager.CalculatePath(mapData, sourcePos, targetPos, isTrade).Select(area => area.center)];

    public List<Area> RequestPath(ushort sourceIndex, ushort targetIndex, bool isTrade) =>
        PathManager.CalculatePath(
            mapData,
            mapData.GetAreaByIndex(sourceIndex),
            mapData.GetAreaByIndex(targetIndex),
            isTrade
        );

    /// <summary>Keeps only the first point in each area. Bridges and piers count as areas too.</summary>
    public List<IntVector2> FilterPoints(List<IntVector2> points)
    {
        // Add returns false for an area already seen, so a route that comes back to an area loses
        // those points too: areas 4, 4, 7, 4 keep the first and third point.
        var seen = new HashSet<ushort>();
        return points.FindAll(point => seen.Add(mapData.GetAreaAt(point.x, point.y, filterConnectEle: false)));
    }

    public static int CalulateDistance(List<IntVector2> path)
    {
        var sum = 0;
        // Starts at 1 to pair each point with the one before it; an empty path or a single point
        // gives 0.
        for (var i = 1; i < path.Count; i++)
            sum += IntVector2.Distance(path[i - 1], path[i]);
        return sum;
    }
}
