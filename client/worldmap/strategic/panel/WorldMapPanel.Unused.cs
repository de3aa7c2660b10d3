namespace Ordovan.GameLogic.UI;

// Other names for members, which nothing uses yet.
public sealed partial class WorldMapPanel
{
    IntVector2 pixels => flagTile;
    IntVector2 mMapCenter => originTile;
    IntVector2 curMapCenter => middleTile;
    int ilevel => level;

    void GotoDesignatedPos(IntVector2 tile) => ShowTile(tile);

    void NextFrameSearch(VarStore? args) => ShowSearchResults(args);
}
