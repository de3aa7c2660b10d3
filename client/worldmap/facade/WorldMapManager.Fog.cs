namespace Ordovan.GameLogic.Scene.World;

// The fog over land that the player hasn't explored, and the shade over areas that their side doesn't see now.
public sealed partial class WorldMapManager
{
    /// <summary>Returns whether a tile is explored. If not, tells the player why they can't use it.</summary>
    bool CheckFog(Tile tile)
    {
        if (IsExplored(tile.dataX, tile.dataY))
            return true;
        ShowFogMessage(tile.dataX, tile.dataY);
        return false;
    }

    /// <summary>Tells the player why they can't use a tile in the fog.</summary>
    public void ShowFogMessage(int tileX, int tileY) =>
        API.CommonUI.ShowSystemText(
            // "This land opens in a later era." / "Nobody has mapped this land yet."
            API.Text.GetUIString(ShowExplorerTip(tileX, tileY) ? "Area_Fog_Lock2" : "Area_Fog_Lock1")
        );

    /// <summary>
    /// Returns whether a tile is explored, so that no fog covers it. Places outside of the map count as explored.
    /// </summary>
    public bool IsExplored(int tileX, int tileY) =>
        API.DataService.Running<FogWarService>() is not { } fog
        || GetArea(tileX, tileY) is not { } area
        || fog.IsExplored(area.index);

    // ---------- provinces for expeditions

    const int FirstProvinceToExplore = 20000;
    const int LastProvinceToExplore = 21999;

    /// <summary>The era from which expeditions can explore provinces.</summary>
    const WorldTrendHelper.EraIndex ExplorationEra = WorldTrendHelper.EraIndex.ERA_INDEX_EMPEROR;

    /// <summary>
    /// Returns whether a place lies in a province that expeditions have to explore. Always false at the moment, because
    /// the generated world has no such provinces.
    /// </summary>
    public bool ShowExplorerTip(int x, int y) =>
        API.DataService.Running<FogWarService>() is not null
        && IsExplorationEra
        && GetArea(x, y) is { } area
        && IsProvinceToExplore(area.index);

    static bool IsExplorationEra =>
        API.DataService.Running<WorldTrendDataService>() is { } eras && eras.CurAgeId >= ExplorationEra;

    static bool IsProvinceToExplore(int area) =>
        ProvinceOf(area) is >= FirstProvinceToExplore and <= LastProvinceToExplore;

    // ---------- shade

    /// <summary>
    /// Sets whether an area is visible. While the island is secret, areas of other players there stay dark.
    /// </summary>
    public void SetAreaVisible(ushort areaIndex, bool value)
    {
        TileMap?.SetAreaVisible(areaIndex, value && !IsHidden());

        bool IsHidden()
        {
            if (API.DataService.Running<WorldRegionService>()?.HolderOf(areaIndex) is not { } state)
                return false;
            return API.MapRelationTools.GetRegionRelationLogic(state) != RegionRelationLogic.GUILD_RELATION_SELF
                && Island.IsAreaHidden(areaIndex);
        }
    }
}
