namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until armies attack buildings that nobody has raised.</summary>
public sealed class WildBuildPanelService : ShellService
{
    public void UpdateTileDetail(TileDetailInfo detail) { }
}
