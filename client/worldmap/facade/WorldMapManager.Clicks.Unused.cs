namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class WorldMapManager
{
    /// <summary>The event for a click on a tile.</summary>
    public const int CLICK_TILE = 1001;

    /// <summary>The event for a pointer that moves over a tile.</summary>
    public const int MOUSE_OVER_TILE = 1003;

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

    // ---------- the extension of forts

    /// <summary>The tiles by which the player can extend the alliance's fort.</summary>
    public List<Tile> ExtendTileList { get; } = [];

    /// <summary>Returns whether a click on a tile opens its window in the current <see cref="ClickMode"/>.</summary>
    bool bCanClickByMode(Tile tile)
    {
        if (eCurMode == ClickMode.Extend && HasExtendTile(tile))
            API.UIService.Running<AllianceFortEntrancePanelService>()?.OnTileExtendClick(tile);
        return eCurMode == ClickMode.None;
    }

    bool HasExtendTile(Tile tile) =>
        ExtendTileList.Exists(other => (other.dataX, other.dataY) == (tile.dataX, tile.dataY));
}
