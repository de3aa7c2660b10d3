/*
 * Creates, updates and reads single tile records by packed coordinate, and empties either manager
 * through Destroy, after which it can be filled again.
 */
namespace Ordovan.GameLogic.Manager;

// Members that nothing calls yet.
public sealed partial class WorldTileInfoManager
{
    public TileInfo AddTileInfo(int head, uint coord)
    {
        if (!WorldTileInfos.TryGetValue(coord, out var tile))
            return WorldTileInfos[coord] = new(head, coord);
        // A record stored under nine coordinates is one shared object, so this changes the head
        // for all nine.
        tile.Head = head;
        return tile;
    }

    public void SetTileInfo(int head, uint coord)
    {
        if (GetTileInfo(coord) is { } tile)
            tile.Head = head;
        else
            LogHelper.LogWarning("WorldTileManager not found TileInfo by coord ", coord);
    }

    /// <summary>
    /// A tile without a record yields GRID_STATUS_NULL, not an error.
    /// </summary>
    public TileState GetTileState(uint coord) => GetTileInfo(coord)?.State ?? TileState.GRID_STATUS_NULL;

    public void Destroy() => Clear();
}

public sealed partial class WorldBuildInfoManager
{
    public void Destroy() => Clear();
}
