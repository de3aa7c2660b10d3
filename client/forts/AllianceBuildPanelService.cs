namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which officers choose what the alliance builds on a tile. Its argument is the tile's position.
/// </summary>
public sealed class AllianceBuildPanelService : AllianceWindowService<AllianceBuildPanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD;

    protected override void OnPanel(AllianceBuildPanel panel) =>
        panel.On<DAllianceBuildInfo>(AllianceBuildLoopScrollItem.AllianceBuildPanel_ChooseBuild, kind =>
        {
            if (!IsSuitableLand(kind, panel.Site))
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(kind.NeedRes));
            else
                API.UIService.Open<AllianceBuildUPanelSvr>(
                    new AllianceBuildUPanelSvr.Arguments(panel.Position, (CityType)kind.Type, IsNew: true)
                );
        });

    /// <summary>Returns whether the tile has the kind and level of land that this building needs.</summary>
    public static bool IsSuitableLand(DAllianceBuildInfo kind, Tile? tile) =>
        tile is not null
        && kind.LevelProp is [var neededLand, ..]
        && (tile.resId, tile.resLevel) == (neededLand.ItemName, neededLand.ItemVaule);

    /// <summary>Shows the picture of a building on grass or water.</summary>
    public static void ShowPicture(DAllianceBuildInfo? kind, CRawImage picture, CRawImage ground)
    {
        API.UITools.SetRawImage(picture, ResourceDefine.AllianceBuildPath, kind?.TextureName, "default");
        var texture = kind?.BuildInSea == TableFlag.Yes ? "DepthSea" : "Grass";
        API.UITools.SetRawImage(ground, "Textures/Map/Terrain/", texture, "Grass");
    }

    /// <summary>Returns the buildings that can stand on land, or those for the sea, depending on the tile.</summary>
    public static List<DAllianceBuildInfo> GetKinds(Tile tile)
    {
        var isAtSea = TilePicture.IsWater(tile);
        return
        [
            .. Tables
                .Get<DAllianceBuildSer>()
                ?.GetDic()
                .Values.Where(kind =>
                    kind.DontShowInTheList != TableFlag.Yes && kind.BuildInSea == TableFlag.Yes == isAtSea
                )
                ?? [],
        ];
    }
}
