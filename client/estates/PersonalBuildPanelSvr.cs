namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player choose what to build on a tile. Its arguments: x, y, the level and the kind of the
/// land, and its area.
/// </summary>
public sealed class PersonalBuildPanelSvr : WindowService<PersonalBuildPanel>
{
    /// <summary>
    /// Returns the text key that says why the player can't build on their field, or null when they can. All tiles
    /// around it must be open land that nobody holds.
    /// </summary>
    public static string? Refusal(int x, int y)
    {
        var map = WorldMapManager.Instance;
        for (var atX = x - BuildSite.Reach; atX <= x + BuildSite.Reach; atX++)
        for (var atY = y - BuildSite.Reach; atY <= y + BuildSite.Reach; atY++)
        {
            if (map.GetTileByDataCoord(atX, atY) is not { } tile || !BuildSite.IsFirm((Ground)tile.GetTerrainType()))
                return "AllianceBuildPanel26";
            var known = map.WorldTile.GetTileInfo(atX, atY);
            // The tile in the middle belongs to the player.
            var held = (atX, atY) != (x, y) && known is { Adscription: not TileAds.GRID_BELONG_NULL };
            if (held || known is { SmallTreasureResID: > 0 } || map.WorldBuild.GetBuildInfo(atX, atY) is not null)
                return "UIEstate_NoRoom";
        }
        return null;
    }

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.RefreshHeadIconData());
        Follow(RolePropertyManager.MAINCITYLEVEL, () => Shown?.RefreshHeadIconData());
    }

    protected override void OnPanel(PersonalBuildPanel panel) => panel.On(PersonalBuildPanel.CLICK_BUILD, static data =>
        {
            var about = VarStores.Of((int)PersonalBuildUPanelSvr.UIType.NewBuild);
            about.Append(data);
            API.UIService.Open<PersonalBuildUPanelSvr>(about);
        });
}
