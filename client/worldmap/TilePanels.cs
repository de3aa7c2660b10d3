namespace Ordovan.GameLogic.Service;

/// <summary>What the player can do with a tile. Opened with the tile's record and the tile.</summary>
public sealed class RedeployPanelService : ShellService
{
    public void Update(VarStore varStore) { }
    public void UpdateTileDetail(TileDetailInfo detail) { }
}

/// <summary>A building that nobody has raised.</summary>
public sealed class WildBuildPanelService : ShellService
{
    public void UpdateTileDetail(TileDetailInfo detail) { }
}

public sealed class BigTreasurePanelService : ShellService
{
    public void UpdateTileDetail(TileDetailInfo detail) { }
}

public sealed class WorldTreasurePanelService : ShellService
{
    public void UpdateTileDetail(TileDetailInfo detail) { }
}
