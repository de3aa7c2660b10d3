namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class WorldMapManager
{
    /// <summary>The older name of <see cref="IsExplored"/>: false for tiles in the fog.</summary>
    public bool bFogWarTile(int tileX, int tileY) => IsExplored(tileX, tileY);

    bool bFogWarTile(Tile? tile)
    {
        if (tile is not null)
            return CheckFog(tile);
        LogHelper.LogError("WorldMapService::bFogWarTile not found Tile!");
        return false;
    }

    /// <summary>
    /// Returns whether an area in the fog borders on a place, and lies in a province that expeditions have to explore.
    /// </summary>
    public bool FogNeedExplore(int x, int y) =>
        API.DataService.Running<FogWarService>() is { } fog
        && IsExplorationEra
        && GetArea(x, y) is { } area
        && area.neightbors.Exists(neighbour => !fog.IsExplored(neighbour) && IsProvinceToExplore(neighbour));

    /// <summary>The older name of <see cref="ShowDetails"/>.</summary>
    public void UpdateReddployPanelUpdateInfo(TileDetailInfo? tileDetailInfo)
    {
        if (tileDetailInfo is not null)
            ShowDetails(tileDetailInfo);
    }
}
