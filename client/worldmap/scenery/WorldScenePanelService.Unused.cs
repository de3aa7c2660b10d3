namespace Ordovan.GameLogic.Service;

// Other names for members, which nothing uses yet.
public sealed partial class WorldScenePanelService
{
    public void InsertTileNameCoord(uint coord) => ShowCountdowns(coord);

    public void UpdateUI() => UpdateCountdowns();

    public void ClearTileName() => ClearCountdowns();
}
