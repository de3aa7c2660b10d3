namespace Ordovan.GameLogic.UI;

// The buttons that bookmark a tile, or show it to other players.
public sealed partial class RedeployPanel
{
    static CollectPosService? Bookmarks => API.DataService.Running<CollectPosService>();

    bool mbCollected => mTile is { } tile && Bookmarks?.Contains(tile.dataX, tile.dataY) == true;

    void ShowCollected() => mImageCollect.ChangeSprite(mbCollected ? "UI_Main_Map_CancleFav" : "UI_Main_Map_Fav");

    void OnClickCollect()
    {
        if (mTile is not { } tile)
            return;
        if (mbCollected)
            CollectPosService.Remove(tile.dataX, tile.dataY);
        else
        {
            var (x, y, name, level, owner) = GetSharedInfo(tile);
            API.UIService.Open<CollectPosSubPanelService>(
                new CollectPosSubPanelService.Arguments(x, y, name, level, owner)
            );
        }
        Close();
    }

    void OnClickShare()
    {
        if (mTile is not { } tile)
            return;
        var isOnIsland = API.Role.IslandSurviveState == ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState.ISP_ENTER;
        if (isOnIsland || IsHidden(tile))
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_IslandForbidden"));
        else
        {
            var (x, y, name, level, owner) = GetSharedInfo(tile);
            SharePosSubPanelService.SharePlace(x, y, name, level, owner);
        }
    }

    /// <summary>
    /// Opens the window about the place's holder, from which the player can write to them. This is forbidden on the
    /// island.
    /// </summary>
    void OnClickMail()
    {
        if (mTile is not { } tile || OtherLord is not { Length: > 0 } lord)
            return;
        if (
            API.Role.IslandSurviveState
            is ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState.ISP_ENTER
                or ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState.ISP_DROP
        )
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
    (int X, int Y, string Name, string Level, string Owner) GetSharedInfo(Tile tile)
    {
        if (mBuildInfo is not { } build)
            return (
                tile.dataX,
                tile.dataY,
                PlayerNames.Key(GetNameKey(tile)),
                FormatLevel(tile.resLevel),
                mTileDetailInfo?.strOwnerName ?? ""
            );
        if (build.CityType == CityType.CONF_CITY_TYPE_S)
            return (build.ServerX, build.ServerY, build.NativeName, FormatLevel(build.ShownLevel), build.AllianceName);
        var name =
            build.PlayerName.Length > 0 && build.PlayerName == build.Name ? "UICityNameMain" : build.TranslatableName;
        return (build.ServerX, build.ServerY, name, FormatLevel(build.ShownLevel), build.PlayerName);

        static string FormatLevel(int level) => level > 0 ? level.ToString() : "";
    }
}
