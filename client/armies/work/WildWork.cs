namespace Ordovan.GameLogic.Tools;

/// <summary>The search for a tile where an army can do a certain kind of work.</summary>
public static class WildWork
{
    static IntVector2 Home => WorldSceneService.GetHomeTile();

    public static void GoToPlaceFor(MarchType marchType)
    {
        switch (marchType)
        {
            case MarchType.PURPOSE_TYPE_COLLECT or MarchType.PURPOSE_TYPE_TRAIN when FindGoodField() is { } field:
                API.GoToTools.GoToTile(field, touch: true);
                break;
            case MarchType.PURPOSE_TYPE_COLLECT or MarchType.PURPOSE_TYPE_TRAIN:
                // If the player has fields but none is good enough, say so. Then open the map search, which helps to
                // find a better one.
                if (Fields is { Count: > 0 })
                    API.CommonUI.ShowSystemText(API.Text.GetStringPlus(MarchRefusals.PoorField));
                API.UIService.Open<ResearchPanelService>();
                break;
            case MarchType.PURPOSE_TYPE_SEARCH
            or MarchType.PURPOSE_TYPE_SALVAGE when API.Scene.CurSceneType != SceneType.MainScene:
                // Open the world map first: only there is it known which land is explored, and where other players
                // have built.
                API.GoToTools.Leave(() => API.CommonUI.GotoWorldScene(Home.x, Home.y, _ => GoToPlaceFor(marchType)));
                break;
            case MarchType.PURPOSE_TYPE_SALVAGE when FindSea() is { } sea:
                API.GoToTools.GoToTile(sea, touch: true);
                break;
            case MarchType.PURPOSE_TYPE_SALVAGE:
                API.CommonUI.ShowSystemText(API.Text.GetSysString("March_NoSea"));
                break;
            case MarchType.PURPOSE_TYPE_SEARCH:
                API.GoToTools.GoToTile(FindEmptyTile() ?? API.Role.MainCityPos, touch: true);
                break;
        }
    }

    static List<PlayerGridInfo>? Fields => API.DataService.Running<PlayerGridInfoService>()?.PlayerGridList;

    /// <summary>
    /// Returns the player's best field, or null. Fields of a low level, without resources or with a building are
    /// useless for this work.
    /// </summary>
    static IntVector2? FindGoodField() =>
        Fields
            ?.Where(static field =>
                WorkRules.IsSuitable(field.mResType, field.mLevel)
                && API.DataService.Running<PersonalBuildDataService>()?.GetPersonalData(field.mX, field.mY) is null
            )
            .OrderByDescending(static field => field.mLevel)
            .Select(static field => (IntVector2?)new IntVector2(field.mX, field.mY))
            .FirstOrDefault();

    /// <summary>
    /// Returns the centre of the nearest deep sea that isn't covered by fog. Armies can't enter the fog.
    /// </summary>
    static IntVector2? FindSea() =>
        WorldMapManager
            .Instance.GetAllAreas()
            .Values.Where(static area =>
                area.layer == LayerSetting.TypeEnum.DepthSea
                && API.DataService.Running<FogWarService>()?.IsExplored(area.index) != false
            )
            .MinBy(static area => IntVector2.Distance(Home, area.center))
            ?.center;

    /// <summary>Returns an empty tile without resources, at least a few steps from the player's home.</summary>
    static IntVector2? FindEmptyTile()
    {
        const int minDistance = 4;
        return WorldMapManager.FindNearestToHome(
            static tile =>
                RealmPage.IsOpen(RealmSource.Realm, tile.x, tile.y)
                && RealmPage.ResourceAt(RealmSource.Realm, tile.x, tile.y) == 0
                && WorldMapManager.IsFree(tile),
            minDistance
        );
    }
}
