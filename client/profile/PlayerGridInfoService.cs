namespace Ordovan.GameLogic.Service;

/// <summary>
/// The tiles that the player owns on the map. If a tile near the visible area changes, the map is updated immediately.
/// </summary>
public sealed partial class PlayerGridInfoService : RecordService<PlayerGridRecord, PlayerGridInfo>
{
    const int ViewDistance = 19;
    const int RefreshedTiles = 3;

    public PlayerGridRecord? mPlayerGridRecord => Record;

    public List<PlayerGridInfo> PlayerGridList => Rows;
    public int GridAmount => PlayerGridList.Count;

    /// <summary>Returns the player's tile at this place, or null if the tile isn't theirs.</summary>
    public PlayerGridInfo? GetGridInfoByPos(int x, int y) => PlayerGridList.Find(tile => tile.EqualCoord(x, y));

    protected override void OnChange(RecordMode mode, PlayerGridInfo? tile)
    {
        if (mode is RecordMode.ADD or RecordMode.REMOVE)
            API.Event.Send(EventDefine.PlayerGridRecord_Change, VarStores.Of(GridAmount));
        var map = WorldMapManager.Instance;
        if (
            tile is null
            || !map.Inited
            || Math.Abs(tile.mX - map.CurDataCoord.x) > ViewDistance
            || Math.Abs(tile.mY - map.CurDataCoord.y) > ViewDistance
        )
            return;
        if (mode != RecordMode.UPDATE)
        {
            map.RefreshGridsInfo(tile.mX, tile.mY, RefreshedTiles, RefreshedTiles, bForceUpdate: true);
            return;
        }
        if (WorldMapManager.GetTileInfo(tile.mX, tile.mY) is not { } tileOnMap)
            return;
        tileOnMap.AbandonTime = tile.mAbandonTime;
        tileOnMap.OccupiedRestTime = tile.mDelayedTime;
        tileOnMap.Level = tile.mLevel;
        API.CommonUI.InsertTileNameCoord(PackedTile.Pack(tile.mX, tile.mY));
        API.CommonUI.UpdateTileName();
    }
}
