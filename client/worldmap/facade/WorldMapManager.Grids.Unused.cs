namespace Ordovan.GameLogic.Scene.World;

// Other names for members, which nothing uses yet.
public sealed partial class WorldMapManager
{
    /// <summary>A request about other players' buildings. Its values go to the server as they are.</summary>
    public const int MAP_QUERY_RANG_PERSONAL_BUILD_INFO = 1007;

    float mdisableMouseOverHandleTime => ignoreDragsUntil;

    void OnMouseMovingHandler(int x, int y) => OnDragged(x, y);

    void OnMouseStopMovingHandler(int x, int y) => OnDragged(x, y);

    void OnMouseOverHandler(Tile? tile) => OnDragEnded(tile);
}
