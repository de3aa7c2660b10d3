/*
 * Keeps the player's tiles in a record, answers counts and searches from it by going through the
 * list, and passes changes on. Create, Start, Stop and Destroy make, fill, empty and drop the
 * record. When a tile is added or removed, the new count is announced first; then, if the tile is
 * near the centre of an initialised map, the map is redrawn there or the shown tile's details are
 * updated.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The tiles of the world that the player owns. The map follows changes near its view.</summary>
public sealed class PlayerGridInfoService : BaseService
{
    /// <summary>
    /// NearView is the greatest distance on each axis, itself included. With the view at (100,
    /// 100), a tile at (119, 81) is followed and one at (120, 100) is not.
    /// </summary>
    const int NearView = 19, RefreshedSide = 3;

    public PlayerGridRecord? mPlayerGridRecord { get; set; }

    public List<PlayerGridInfo> PlayerGridList => mPlayerGridRecord?.Data ?? [];
    public int GridAmount => PlayerGridList.Count;

    public PlayerGridInfo? GetGridInfoByPos(int x, int y) => PlayerGridList.Find(tile => tile.EqualCoord(x, y));
    public int GetGridAmountByRestype(int resType) => PlayerGridList.Count(tile => tile.mResType == resType);
    /// <summary>0 when the player owns none of that kind.</summary>
    public int GetMinLVByRestype(ResType resType) => PlayerGridList.Where(tile => tile.mResType == (int)resType).Select(static tile => (int)tile.mLevel).DefaultIfEmpty().Min();

    public override bool Create()
    {
        if (!base.Create()) return false;
        mPlayerGridRecord = new();
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        mPlayerGridRecord?.RegistCallback(OnGridRecordChange);
        mPlayerGridRecord?.QueryData();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        mPlayerGridRecord?.UnRegistCallback(OnGridRecordChange);
        mPlayerGridRecord?.Clear();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        mPlayerGridRecord?.Destory();
        mPlayerGridRecord = null;
        return true;
    }

    public override bool Reset() => base.Reset() && Stop() && Start(null);

    void OnGridRecordChange(RecordMode mode, Record<PlayerGridInfo> record, PlayerGridInfo? tile, int row)
    {
        // Sent before the checks on the map, so the count is also announced for distant tiles and
        // while the map isn't initialised. An update leaves the count as it was and sends nothing.
        if (mode is RecordMode.ADD or RecordMode.REMOVE) API.Event.Send(EventDefine.PlayerGridRecord_Change, VarStores.Of(GridAmount));
        var map = WorldMapManager.Instance;
        if (tile is null || !map.Inited || Math.Abs(tile.mX - map.CurDataCoord.x) > NearView || Math.Abs(tile.mY - map.CurDataCoord.y) > NearView) return;
        // A tile that came or went has the map refresh an area with sides of 3; an update only
        // touches the one tile below.
        if (mode != RecordMode.UPDATE)
        {
            map.RefreshGridsInfo(tile.mX, tile.mY, RefreshedSide, RefreshedSide, true);
            return;
        }
        // Without shown information for the tile there is nothing to update. Otherwise just the
        // two times and the level are copied into it before the tile's name is refreshed.
        if (WorldMapManager.GetTileInfo(tile.mX, tile.mY) is not { } shown) return;
        (shown.AbandonTime, shown.OccupiedRestTime, shown.Level) = (tile.mAbandonTime, tile.mDelayedTime, tile.mLevel);
        API.CommonUI.InsertTileNameCoord(MathTools.SpellInt((ushort)tile.mX, (ushort)tile.mY));
        API.CommonUI.UpdateTileName();
    }
}
