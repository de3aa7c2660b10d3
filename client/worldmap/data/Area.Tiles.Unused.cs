namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet. They find the tiles of an area when these are first needed.
public partial class Area
{
    /// <summary>The greatest distance of a tile from the centre of its area.</summary>
    const int MaxDistance = 50;

    List<IntVector2>? m_Points;
    List<IntVector2>? m_OutEdgePoints;

    public List<IntVector2> GetTilesData() => m_Points ??= FindTiles();

    /// <summary>
    /// Returns the tiles at the edge of the area, even if only a corner touches land or water outside.
    /// </summary>
    public List<IntVector2> GetOutEdgePoints()
    {
        if (m_OutEdgePoints is not null)
            return m_OutEdgePoints;
        var ownTiles = GetTilesData().ToHashSet();
        return m_OutEdgePoints = GetTilesData()
            .FindAll(tile =>
            {
                for (var x = -1; x <= 1; x++)
                for (var y = -1; y <= 1; y++)
                    if (!ownTiles.Contains(new(tile.x + x, tile.y + y)))
                        return true;
                return false;
            });
    }

    List<IntVector2> FindTiles()
    {
        var tiles = new List<IntVector2>();
        if (MapResInitManager.INSTANCE.GetTileMapData() is not { } map)
            return tiles;
        for (var x = center.x - MaxDistance; x < center.x + MaxDistance; x++)
        for (var y = center.y - MaxDistance; y < center.y + MaxDistance; y++)
            if (map.GetAreaAt(x, y, filterConnectEle: true) == index)
                tiles.Add(new(x, y));
        return tiles;
    }
}
