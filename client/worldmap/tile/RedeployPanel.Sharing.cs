namespace Ordovan.GameLogic.UI;

// The buttons that bookmark a tile, or show it to other players.
public sealed partial class RedeployPanel
{
    bool mbCollected => place is { Position: var (x, y) } && CollectPosService.IsSaved(x, y);

    void OnClickCollect()
    {
        if (place is null)
            return;
        CollectPosService.OnClickStar(GetSharedPlace(place));
        Close();
    }

    void OnClickShare()
    {
        if (place is not null)
            SharePosSubPanelService.SharePlace(GetSharedPlace(place));
    }

    /// <summary>
    /// Opens the window about the place's holder, from which the player can write to them. This is forbidden on the
    /// island.
    /// </summary>
    void OnClickMail()
    {
        if (place is null || OtherLord is not { Length: > 0 } lord)
            return;
        if (Island.IsInside || Island.HasLeft)
            API.CommonUI.ShowSystemText(API.Text.GetUIString(IslandHours.Forbidden));
        else
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromMap, lord)
                {
                    Alliance = place.Building?.AllianceName ?? place.Detail?.Alliance ?? "",
                    X = place.Tile.dataX,
                    Y = place.Tile.dataY,
                }
            );
    }

    /// <summary>
    /// Returns what other players get to know about a place: its position, its name in a form that they can read in
    /// their own languages, its level if it has one, and its holder.
    /// </summary>
    static SharedPlace GetSharedPlace(ClickedPlace place)
    {
        if (place.Building is not { } build)
            return new(
                PlayerNames.Key(GetNameKey(place.Tile)),
                FormatLevel(place.Tile.resLevel),
                place.Detail?.Holder ?? "",
                place.Tile.dataX,
                place.Tile.dataY
            );
        var level = FormatLevel(build.ShownLevel);
        if (build.CityType == CityType.CONF_CITY_TYPE_S)
            return new(build.NativeName, level, build.AllianceName, build.ServerX, build.ServerY);
        // A main city usually has its player's name. Without this, the message would name the player twice, as in "Anna
        // shares Bob of Bob".
        var name =
            build.PlayerName.Length > 0 && build.PlayerName == build.Name ? "UICityNameMain" : build.TranslatableName;
        return new(name, level, build.PlayerName, build.ServerX, build.ServerY);

        static string FormatLevel(int level) => level > 0 ? level.ToString() : "";
    }
}
