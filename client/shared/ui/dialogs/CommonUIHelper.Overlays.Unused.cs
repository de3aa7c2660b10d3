namespace Ordovan.GameLogic.UI;

// Other names for members, which nothing uses yet.
public sealed partial class CommonUIHelper
{
    public void InsertTileNameCoord(uint coord) => ShowCountdowns(coord);

    public void ClearTileName() => ClearCountdowns();

    public void UpdateTileName() => UpdateCountdowns();
}
