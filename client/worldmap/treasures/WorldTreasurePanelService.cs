namespace Ordovan.GameLogic.Service;

public sealed class WorldTreasurePanelService : TreasureService<WorldTreasurePanel>
{
    protected override bool IsThere(int x, int y) => Map.WorldTile.GetTileInfo(x, y)?.bTreasureBox() != false;
}
