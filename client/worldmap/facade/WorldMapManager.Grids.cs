namespace Ordovan.GameLogic.Scene.World;

// The requests to the server for the tiles in the view, or around a place that has changed.
public sealed partial class WorldMapManager
{
    /// <summary>
    /// The seconds after which a moved view requests all its tiles again, instead of only the new ones.
    /// </summary>
    public const int QuerySameRegionTimeGap = 10;

    /// <summary>
    /// The distance from the middle of the view, in tiles, up to which a changed place may be visible.
    /// </summary>
    const int MaxVisibleDistance = 19;

    /// <summary>The size of the part of the map for which armies are requested, in pixels.</summary>
    internal const int ArmyRange = 6500;

    /// <summary>A request for the tiles in view.</summary>
    /// <param name="From">The first tile of the rectangle.</param>
    /// <param name="To">The last tile of the rectangle.</param>
    /// <param name="Time">The server time of the request.</param>
    readonly record struct ViewRequest(
        IntVector2 Middle,
        int Width,
        int Height,
        IntVector2 From,
        IntVector2 To,
        long Time
    );

    /// <summary>The last request for the tiles in view, or the default value if the next one must be complete.</summary>
    ViewRequest lastRequest;

    /// <summary>The place for which armies were last requested.</summary>
    IntVector2 mQueryGridPos;

    /// <summary>The last place that was requested again after a change, and when.</summary>
    (IntVector2 Tile, long Time) lastRefresh;

    // The first and the last tile of the rectangle that was last requested for the view.
    public IntVector2 mCurrentGridsTopLeft { get; private set; }
    public IntVector2 mCurrentGridsBotRight { get; private set; }

    // The size of the part of the map for which tiles are requested, in pixels.
    public static int WORLDMAP_SIZE_WIDTH =>
        (API.Setting?.ViewDistance == true ? 3200 : 2800) * Screen.Width / Math.Max(1, Screen.Height) / 2;
    public static int WORLDMAP_SIZE_HEIGHT => API.Setting?.ViewDistance == true ? 2600 : 2300;

    /// <summary>Sets the tile at which the view opens.</summary>
    public void OpenAt(int dataX, int dataY) => CurDataCoord = new(dataX, dataY);

    /// <summary>Asks the server what stands around a tile, and which armies are there.</summary>
    /// <param name="all">Whether to request all tiles again. Otherwise those of the last request may be left
    /// out.</param>
    public void RequestAround(int dataX, int dataY, bool all = false) =>
        RequestAround(dataX, dataY, WORLDMAP_SIZE_WIDTH, WORLDMAP_SIZE_HEIGHT, all);

    /// <summary>
    /// Asks the server what stands around a tile, and which armies are there. Width and height are in pixels.
    /// </summary>
    public void RequestAround(int dataX, int dataY, int width, int height, bool all)
    {
        const float wideScreenRatio = 1.5f;
        const int marginOnWideScreens = 12;
        if (!InitedView)
            return;
        var margin = (float)Screen.Width / Math.Max(1, Screen.Height) >= wideScreenRatio ? marginOnWideScreens : 0;
        // Request all tiles in sight, because a player who has zoomed out also sees the corners.
        var tilesInSight = TileMap?.TilesInSight ?? 1;
        RequestRectangle(
            dataX,
            dataY,
            Math.Max(tilesInSight, width / MapScreen.PixelsOfTile + margin),
            Math.Max(tilesInSight, height / MapScreen.PixelsOfTile + margin),
            all
        );
        RequestArmies(dataX, dataY, ArmyRange, ArmyRange);
    }

    /// <summary>Asks the server what stands in view, and which armies are there.</summary>
    /// <param name="all">Whether to request all tiles again. Otherwise those of the last request may be left
    /// out.</param>
    public void RequestView(bool all = false) => RequestAround(CurDataCoord.x, CurDataCoord.y, all);

    /// <summary>
    /// Requests the tiles around a changed place again if the player may see it. This has no influence on what the next
    /// request for the view covers.
    /// </summary>
    /// <param name="always">Whether to send the request even if the same one was sent within this second.</param>
    public void RequestChange(int dataX, int dataY, int gridW, int gridH, bool always)
    {
        var tile = new IntVector2(dataX, dataY);
        var now = GameTime.GetServerTimestamp;
        if (!InitedView || !always && lastRefresh == (tile, now))
            return;
        if (
            Math.Abs(dataX - CurDataCoord.x) > MaxVisibleDistance
            || Math.Abs(dataY - CurDataCoord.y) > MaxVisibleDistance
        )
            return;
        lastRefresh = (tile, now);
        var (from, to) = GetRectangleAround(tile, gridW, gridH);
        RequestGrids(from, to);
    }

    /// <summary>
    /// Returns the rectangle around a tile. It ends at the map's edge, because coordinates beyond it would overflow
    /// their 16 bits.
    /// </summary>
    static (IntVector2 From, IntVector2 To) GetRectangleAround(IntVector2 center, int width, int height)
    {
        const int lastCoordinate = AreaGrid.MapSize - 1;
        IntVector2 from = new(Math.Max(0, center.x - width / 2), Math.Max(0, center.y - height / 2));
        IntVector2 to = new(
            Math.Min(lastCoordinate, center.x + width / 2),
            Math.Min(lastCoordinate, center.y + height / 2)
        );
        return (from, to);
    }

    /// <summary>
    /// Limits the rectangle of an answer to the part in or near the view. All other tiles are requested when they come
    /// into view.
    /// </summary>
    public (IntVector2 From, IntVector2 To) LimitToView(IntVector2 from, IntVector2 to)
    {
        const int margin = 64;
        var first = mCurrentGridsTopLeft;
        var last = mCurrentGridsBotRight;
        from = new(Math.Max(from.x, first.x - margin), Math.Max(from.y, first.y - margin));
        to = new(Math.Min(to.x, last.x + margin), Math.Min(to.y, last.y + margin));
        return (from, to);
    }

    /// <summary>
    /// Requests the armies around a place. From then on the server also sends what other players' armies do there.
    /// </summary>
    public void RequestArmies(int dataX, int dataY, int width, int height)
    {
        mQueryGridPos = new(dataX, dataY);
        Raise(
            MAP_QUERY_RANG_INFO,
            new MapScreen
            {
                Width = width,
                Height = height,
                X = dataX,
                Y = dataY,
            }
        );
    }

    /// <summary>
    /// Requests the rectangle around a tile, or only those strips of it that the previous request didn't cover.
    /// </summary>
    public void RequestRectangle(int dataX, int dataY, int gridsW, int gridsH, bool all)
    {
        if (dataX == 0 || dataY == 0 || gridsW == 0 || gridsH == 0)
            return;
        var now = GameTime.GetServerTimestamp;
        var tile = new IntVector2(dataX, dataY);
        var previous = lastRequest;
        if (now - previous.Time <= 1 && tile == previous.Middle)
            return;
        var (from, to) = GetRectangleAround(tile, gridsW, gridsH);
        mCurrentGridsTopLeft = from;
        mCurrentGridsBotRight = to;
        if (!all && from == previous.From && to == previous.To)
            return;
        lastRequest = new(tile, gridsW, gridsH, from, to, now);
        var canUsePrevious =
            !all
            && now - previous.Time < QuerySameRegionTimeGap
            && (gridsW, gridsH) == (previous.Width, previous.Height)
            && previous.To != default
            && MathTools.RectCross(from, to, previous.From, previous.To);
        if (canUsePrevious)
            RequestNewStrips(from, to, previous.From, previous.To);
        else
            RequestGrids(from, to);
    }

    /// <summary>
    /// Requests the part of a rectangle that isn't in the previous one: a strip above or below it and, after a sideways
    /// move, also one beside it.
    /// </summary>
    static void RequestNewStrips(IntVector2 from, IntVector2 to, IntVector2 oldFrom, IntVector2 oldTo)
    {
        var (top, bottom) = from.y < oldFrom.y ? (from.y, oldFrom.y) : (oldTo.y, to.y);
        if (from.x == oldFrom.x)
            RequestGrids(new(from.x, top), new(oldTo.x, bottom));
        else if (from.x < oldFrom.x)
            RequestGrids(new(from.x, from.y), new(oldFrom.x, to.y), new(oldFrom.x, top), new(to.x, bottom));
        else
            RequestGrids(new(oldTo.x, from.y), new(to.x, to.y), new(from.x, top), new(oldTo.x, bottom));
    }

    /// <summary>Requests what stands in one or two rectangles of the map.</summary>
    static void RequestGrids(
        IntVector2 from,
        IntVector2 to,
        IntVector2 secondFrom = default,
        IntVector2 secondTo = default
    )
    {
        var rectangle = new MapRectangle(from.x, from.y, to.x, to.y);
        var second = new MapRectangle(secondFrom.x, secondFrom.y, secondTo.x, secondTo.y);
        LogHelper.Log(
            "queryTopLeft1: ",
            from,
            "  queryBotRight1: ",
            to,
            "\t  queryTopLeft2: ",
            secondFrom,
            "  queryBotRight2: ",
            secondTo
        );
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, Common.AskForGrids.In(rectangle, second));
    }

    void ClearGrids()
    {
        WorldTile.Clear();
        WorldBuild.Clear();
        mAllArmiesCountDic.Clear();
        ClearRequests();
    }

    void ClearRequests()
    {
        lastRequest = default;
        mQueryGridPos = default;
    }

    // ---------- movement of the view

    /// <summary>
    /// Requests more tiles when the view has moved, whether by mouse, by key or because it follows an army.
    /// </summary>
    void RequestTilesInView()
    {
        const int maxDistance = 4;
        var from = mCurrentGridsTopLeft;
        var to = mCurrentGridsBotRight;
        var center = CurDataCoord;
        if (
            Math.Abs((from.x + to.x) / 2 - center.x) >= maxDistance
            || Math.Abs((from.y + to.y) / 2 - center.y) >= maxDistance
        )
            RequestView();
    }

    /// <summary>Until this time, dragging the map requests no tiles, because the camera is moving by itself.</summary>
    float ignoreDragsUntil;

    bool IgnoresDrags => Time.Now < ignoreDragsUntil;

    void OnDragged(int x, int y)
    {
        if (!IgnoresDrags)
            RequestAround(x, y);
    }

    void OnDragEnded(Tile? tile)
    {
        mPendingClick = default;
        if (tile is null || IgnoresDrags)
            return;
        RequestAround(tile.dataX, tile.dataY);
        if (Helper.GUI.TryGetShowPanel<RedeployPanel>(out var card))
            card.KeepView();
        CloseCard();
        Hud?.HideArmyInfo();
    }

    void OnJumpEndHandler(int dataX, int dataY)
    {
        try
        {
            RequestAround(dataX, dataY);
        }
        catch (Exception e)
        {
            LogHelper.LogError("call OnJumpEndHandler error! error info:", e);
        }
    }
}
