namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until armies attack buildings that nobody has raised.</summary>
public sealed class WildBuildPanelService : ShellService
{
    public void UpdateTileDetail(TileDetailInfo detail) { }
}

/// <summary>A shell: answers empty until armies dig for great treasures.</summary>
public sealed class BigTreasurePanelService : ShellService
{
    public void UpdateTileDetail(TileDetailInfo detail) { }
}

/// <summary>A shell: answers empty until armies fetch treasures.</summary>
public sealed class WorldTreasurePanelService : ShellService
{
    public void UpdateTileDetail(TileDetailInfo detail) { }
}
