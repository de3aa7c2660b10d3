/*
 * Turns the middle of the view into rectangles of tiles and requests them from the server.
 * QueryRangInfo derives the size from the screen, and NewQueryRangInfo drops repeats and sends
 * either the whole rectangle or just its new strips. That choice rests on the remembered corners
 * and times, which ForgetGrids resets when the map stops.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>Asks the server what stands around the middle of the view, and keeps what it said.</summary>
public sealed partial class WorldMapManager
{
    const int QuerySameRegionTimeGap = 10, TileSize = 170, NearView = 19;

    public WorldTileInfoManager WorldTile { get; }
    public WorldBuildInfoManager WorldBuild { get; }

    /// <summary>
    /// The position belongs to the last call that passed the repeat check, the corners to the last
    /// rectangle sent. The two times below split the same way.
    /// </summary>
    IntVector2 mQueryGridPos, mPrevGridsTopLeft, mPrevGridsBotRight;
    long mPrevQueryGridsTimeStamp, mlPrevQueryTimeStamp;

    public WorldMapManager()
    {
        WorldTile = new();
        WorldBuild = new(WorldTile);
    }

    /// <summary>
    /// Follows the screen's shape: 1920 by 1080 at the shorter view distance gives 2488, which is
    /// 14 tiles, or 26 with the margin for wide screens.
    /// </summary>
    static int WORLDMAP_SIZE_WIDTH => (DelegateProxy.Instance.GetViewDistance() ? 3200 : 2800) * Screen.Width / Math.Max(1, Screen.Height) / 2;
    static int WORLDMAP_SIZE_HEIGHT => DelegateProxy.Instance.GetViewDistance() ? 2600 : 2300;

    public void QueryRangInfo(int dataX, int dataY, bool bForceFreshAll)
    {
        const float wide = 1.5f;
        const int margin = 12;
        if (!InitedView) return;
        var more = (float)Screen.Width / Math.Max(1, Screen.Height) >= wide ? margin : 0;
        NewQueryRangInfo(dataX, dataY, Math.Max(1, WORLDMAP_SIZE_WIDTH / TileSize + more), Math.Max(1, WORLDMAP_SIZE_HEIGHT / TileSize + more), bForceFreshAll);
    }

    /// <summary>Where the view opens.</summary>
    public void MainCityPosInit(int dataX, int dataY) => CurDataCoord = new(dataX, dataY);

    /// <summary>Asks again after a change near the middle of the view.</summary>
    public void RefreshGridsInfo(int dataX, int dataY, int width, int height, bool forced)
    {
        // A change more than 19 tiles away on either axis is ignored. The query is centred on the
        // view, not on the changed tile.
        if (Math.Abs(dataX - CurDataCoord.x) <= NearView && Math.Abs(dataY - CurDataCoord.y) <= NearView)
            NewQueryRangInfo(CurDataCoord.x, CurDataCoord.y, width, height, forced);
    }

    /// <summary>Asks for the rectangle around a tile, or for the strips of it that were not in the one before.</summary>
    public void NewQueryRangInfo(int dataX, int dataY, int gridsW, int gridsH, bool bForceFreshAll)
    {
        if (dataX == 0 || dataY == 0 || gridsW == 0 || gridsH == 0) return;
        var now = GameTime.GetServerTimestamp;
        var at = new IntVector2(dataX, dataY);
        // The same tile asked for again within one tick of the timestamp is dropped, even when
        // forced.
        if (now - mPrevQueryGridsTimeStamp <= 1 && at == mQueryGridPos) return;
        (mPrevQueryGridsTimeStamp, mQueryGridPos) = (now, at);

        // Only the low side is clamped. Centre (100, 100) with 26 by 25 gives (87, 88) to (113,
        // 112).
        var (from, to) = (new IntVector2(Math.Max(0, dataX - gridsW / 2), Math.Max(0, dataY - gridsH / 2)), new IntVector2(dataX + gridsW / 2, dataY + gridsH / 2));
        var (oldFrom, oldTo) = (mPrevGridsTopLeft, mPrevGridsBotRight);
        if (!bForceFreshAll && from == oldFrom && to == oldTo) return;
        var sameSize = to.x - from.x == oldTo.x - oldFrom.x && to.y - from.y == oldTo.y - oldFrom.y;
        var meets = from.x <= oldTo.x && to.x >= oldFrom.x && from.y <= oldTo.y && to.y >= oldFrom.y;
        // Strips need a recent query of the same size that overlaps this one; otherwise tiles
        // would be missing or stale.
        var strips = !bForceFreshAll && now - mlPrevQueryTimeStamp < QuerySameRegionTimeGap && sameSize && meets;
        (mlPrevQueryTimeStamp, mPrevGridsTopLeft, mPrevGridsBotRight) = (now, from, to);

        var query = VarStore.CreateVarStore();
        if (!strips) Add(from.x, from.y, to.x, to.y);
        else
        {
            // Moving that centre to (103, 98) asks for (113, 86) to (116, 110), then for (90, 86)
            // to (113, 88), the second cut to the columns both rectangles share.
            if (from.x != oldFrom.x) Add(from.x < oldFrom.x ? from.x : oldTo.x, from.y, from.x < oldFrom.x ? oldFrom.x : to.x, to.y);
            var (left, right) = (Math.Max(from.x, oldFrom.x), Math.Min(to.x, oldTo.x));
            if (from.y != oldFrom.y) Add(left, from.y < oldFrom.y ? from.y : oldTo.y, right, from.y < oldFrom.y ? oldFrom.y : to.y);
        }
        while (query.GetCount() < 4) query.AddInt(0);
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, query);

        void Add(int left, int top, int right, int bottom)
        {
            query.AddInt((int)WorldTileInfoManager.Pack(left, top));
            query.AddInt((int)WorldTileInfoManager.Pack(right, bottom));
        }
    }

    /// <summary>Draws anew what stands on a tile.</summary>
    public void RefreshBuild(int dataX, int dataY)
    {
        // The old building goes first, and a new one is drawn only if the tile is visible.
        MapCity.Get(dataX, dataY, MapBuildType.MapCity)?.Destroy();
        if (GetTileByDataCoord(dataX, dataY) is { Visible: true } tile) MapCity.ShowOf(tile);
    }

    void ForgetGrids()
    {
        // With corners and times at zero, the next query asks for a whole rectangle.
        WorldTile.Clear();
        WorldBuild.Clear();
        (mPrevGridsTopLeft, mPrevGridsBotRight, mQueryGridPos) = (default, default, default);
        (mPrevQueryGridsTimeStamp, mlPrevQueryTimeStamp) = (0, 0);
    }
}
