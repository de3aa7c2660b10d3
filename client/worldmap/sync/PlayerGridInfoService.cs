namespace Ordovan.GameLogic.Service;

/// <summary>
/// The fields that the player holds. If one near the visible part of the map changes, the map is updated immediately.
/// </summary>
public sealed partial class PlayerGridInfoService : RecordService<PlayerGridRecord, PlayerGridInfo>
{
    const int ViewDistance = 19;
    const int RefreshedTiles = 3;

    public List<PlayerGridInfo> PlayerGridList => Rows;
    public int GridAmount => PlayerGridList.Count;

    /// <summary>Returns the player's field at this place, or null if the field isn't theirs.</summary>
    public PlayerGridInfo? GetGridInfoByPos(int x, int y) => PlayerGridList.Find(field => field.EqualCoord(x, y));

    protected override void OnChange(RecordMode mode, PlayerGridInfo? field)
    {
        if (mode is RecordMode.ADD or RecordMode.REMOVE)
            API.Event.Send(EventDefine.PlayerGridRecord_Change, VarStores.Of(GridAmount));
        var map = WorldMapManager.Instance;
        if (
            field is null
            || !map.Inited
            || Math.Abs(field.mX - map.CurDataCoord.x) > ViewDistance
            || Math.Abs(field.mY - map.CurDataCoord.y) > ViewDistance
        )
            return;
        if (mode != RecordMode.UPDATE)
        {
            map.RequestChange(field.mX, field.mY, RefreshedTiles, RefreshedTiles, always: true);
            return;
        }
        if (WorldMapManager.GetTileInfo(field.mX, field.mY) is not { } tileOnMap)
            return;
        tileOnMap.AbandonTime = field.mAbandonTime;
        tileOnMap.ProtectedUntil = field.ProtectedUntil;
        tileOnMap.Level = field.mLevel;
        API.CommonUI.ShowCountdowns(PackedTile.Pack(field.mX, field.mY));
        API.CommonUI.UpdateCountdowns();
    }
}
