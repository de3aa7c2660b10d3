namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window of a small treasure on a tile.</summary>
public sealed class WorldTreasurePanelService : TreasureService<WorldTreasurePanel>
{
    /// <param name="Kind">The kind of treasure, as a number of <see cref="ResType"/>.</param>
    public sealed record Arguments(int X, int Y, int Kind, int Level);

    protected override (int X, int Y) GetPlace(VarStore? varStore) =>
        varStore?.Get<Arguments>() is { } treasure ? (treasure.X, treasure.Y) : default;

    protected override bool IsThere(int x, int y) => Map.WorldTile.GetTileInfo(x, y)?.bTreasureBox() != false;
}
