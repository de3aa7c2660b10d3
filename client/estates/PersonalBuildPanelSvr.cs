namespace Ordovan.GameLogic.Service;

/// <summary>The window in which the player chooses what to build on a tile.</summary>
public sealed class PersonalBuildPanelSvr : WindowService<PersonalBuildPanel>
{
    /// <summary>The tile to build on, with its land.</summary>
    /// <param name="LandKind">The resource of the land, 0 for none.</param>
    public sealed record Arguments(IntVector2 Place, int LandLevel, int LandKind, int Area);

    /// <summary>
    /// Returns the text key of the reason why the player can't build on their tile, or null if they can. The tiles
    /// around it must be firm land that nobody holds, without buildings or treasures.
    /// </summary>
    public static string? GetObstacle(int x, int y)
    {
        var map = WorldMapManager.Instance;
        for (
            var neighbourX = x - BuildSite.TilesBesideMiddle;
            neighbourX <= x + BuildSite.TilesBesideMiddle;
            neighbourX++
        )
        for (
            var neighbourY = y - BuildSite.TilesBesideMiddle;
            neighbourY <= y + BuildSite.TilesBesideMiddle;
            neighbourY++
        )
        {
            if (
                map.GetTileByDataCoord(neighbourX, neighbourY) is not { } tile
                || !BuildSite.IsFirm((Ground)tile.GetTerrainType())
            )
                return "AllianceBuildPanel26"; // "You can't build on this ground."
            var info = map.WorldTile.GetTileInfo(neighbourX, neighbourY);
            // The tile in the middle belongs to the player.
            var isHeld = (neighbourX, neighbourY) != (x, y) && info is { Adscription: not TileAds.GRID_BELONG_NULL };
            if (
                isHeld
                || info is { SmallTreasureResID: > 0 }
                || map.WorldBuild.GetBuildInfo(neighbourX, neighbourY) is not null
            )
                return "UIEstate_NoRoom";
        }
        return null;
    }

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.RefreshHeadIconData());
        Follow(RolePropertyManager.MAINCITYLEVEL, () => Shown?.RefreshHeadIconData());
    }

    protected override void OnPanel(PersonalBuildPanel panel) =>
        panel.On<PersonalBuildUPanelSvr.Arguments>(PersonalBuildPanel.CLICK_BUILD, static building =>
            API.UIService.Open<PersonalBuildUPanelSvr>(building)
        );
}
