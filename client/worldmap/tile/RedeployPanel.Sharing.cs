namespace Ordovan.GameLogic.UI;

// The buttons that bookmark a tile, or show it to other players.
public sealed partial class RedeployPanel
{
    bool mbCollected => CollectPosService.IsSaved(BuildingTile.x, BuildingTile.y);

    void OnClickCollect()
    {
        if (mTile is not { } tile)
            return;
        CollectPosService.OnClickStar(GetSharedPlace(tile));
        Close();
    }

    void OnClickShare()
    {
        if (mTile is { } tile)
            SharePosSubPanelService.SharePlace(GetSharedPlace(tile));
    }

    /// <summary>
    /// Opens the window about the place's holder, from which the player can write to them. This is forbidden on the
    /// island.
    /// </summary>
    void OnClickMail()
    {
        if (mTile is not { } tile || OtherLord is not { Length: > 0 } lord)
            return;
        if (Island.IsInside || Island.HasLeft)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_IslandForbidden"));
        else
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromMap, lord)
                {
                    Alliance = mBuildInfo?.AllianceName ?? mTileDetailInfo?.notFormatAllianceName ?? "",
                    X = tile.dataX,
                    Y = tile.dataY,
                }
            );
    }

    /// <summary>
    /// Returns what other players get to know about a tile: its position, its name in a form that they can read in
    /// their own languages, its level if it has one, and its holder.
    /// </summary>
    SharedPlace GetSharedPlace(Tile tile)
    {
        if (mBuildInfo is not { } build)
            return new(
                PlayerNames.Key(GetNameKey(tile)),
                FormatLevel(tile.resLevel),
                mTileDetailInfo?.strOwnerName ?? "",
                tile.dataX,
                tile.dataY
            );
        var level = FormatLevel(build.ShownLevel);
        if (build.CityType == CityType.CONF_CITY_TYPE_S)
            return new(build.NativeName, level, build.AllianceName, build.ServerX, build.ServerY);
        var name =
            build.PlayerName.Length > 0 && build.PlayerName == build.Name ? "UICityNameMain" : build.TranslatableName;
        return new(name, level, build.PlayerName, build.ServerX, build.ServerY);

        static string FormatLevel(int level) => level > 0 ? level.ToString() : "";
    }
}
