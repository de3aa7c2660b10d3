namespace Ordovan.GameLogic.Scene.World;

// Other names for members, which nothing uses yet.
public sealed partial class WorldMapManager
{
    float mdisableMouseOverHandleTime => ignoreDragsUntil;

    void OnMouseMovingHandler(int x, int y) => OnDragged(x, y);

    void OnMouseStopMovingHandler(int x, int y) => OnDragged(x, y);

    void OnMouseOverHandler(Tile? tile) => OnDragEnded(tile);
}
