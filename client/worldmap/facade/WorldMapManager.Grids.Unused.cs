/*
 * Second names for the view's request state and methods, which store nothing themselves and pass
 * their arguments on unchanged. Apart from mdisableMouseOverHandleTime, the properties read
 * lastRequest, so they change when RequestRectangle records a new request and return to default
 * values when ClearRequests runs.
 */
namespace Ordovan.GameLogic.Scene.World;

// Other names for members, and a request that nothing sends yet.
public sealed partial class WorldMapManager
{
    /// <summary>A request about other players' buildings. Its values go to the server as they are.</summary>
    public const int MAP_QUERY_RANG_PERSONAL_BUILD_INFO = 1007;

    float mdisableMouseOverHandleTime => ignoreDragsUntil;
    IntVector2 mPrevGridsTopLeft => lastRequest.From;
    IntVector2 mPrevGridsBotRight => lastRequest.To;
    int mPrevGridsWidth => lastRequest.Width;
    int mPrevGridsHeight => lastRequest.Height;
    /// <summary>
    /// Both time stamps read the one server time in lastRequest, so they can't differ.
    /// </summary>
    long mPrevQueryGridsTimeStamp => lastRequest.Time;
    long mlPrevQueryTimeStamp => lastRequest.Time;

    void OnMouseMovingHandler(int x, int y) => OnDragged(x, y);

    void OnMouseStopMovingHandler(int x, int y) => OnDragged(x, y);

    void OnMouseOverHandler(Tile? tile) => OnDragEnded(tile);

    public void MainCityPosInit(int dataX, int dataY) => OpenAt(dataX, dataY);

    public void QueryRangInfo(int dataX, int dataY, bool bForceFreshAll) => RequestAround(dataX, dataY, bForceFreshAll);

    /// <summary>
    /// Width and height are in pixels; RequestAround turns them into tiles and also requests the
    /// armies there.
    /// </summary>
    public void QueryRangInfo(int dataX, int dataY, int width, int height, bool bForceFreshAll) =>
        RequestAround(dataX, dataY, width, height, bForceFreshAll);

    public void RefreshRangInfo() => RequestView();

    public void RefreshGridsInfo(int dataX, int dataY, int gridW, int gridH, bool bForceUpdate) =>
        RequestChange(dataX, dataY, gridW, gridH, bForceUpdate);

    public void QueryRangArmiesInfo(int dataX, int dataY, int width, int height) =>
        RequestArmies(dataX, dataY, width, height);

    /// <summary>
    /// The sizes are in tiles, and no armies are requested. A zero coordinate or size sends
    /// nothing.
    /// </summary>
    public void NewQueryRangInfo(int dataX, int dataY, int gridsW, int gridsH, bool bForceFreshAll) =>
        RequestRectangle(dataX, dataY, gridsW, gridsH, bForceFreshAll);
}
