namespace Ordovan.GameLogic.Service;

public sealed class WorldScenePanelService : ShellService
{
    public void InsertTileNameCoord(uint coord) { }
    public void ClearTileName() { }
    public void UpdateUI() { }
}
