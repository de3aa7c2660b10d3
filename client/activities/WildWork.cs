namespace Ordovan.GameLogic.Tools;

/// <summary>Leads the player to where an army can do a kind of work in the wild, near his main city.</summary>
public static class WildWork
{
    const int GoodLevel = 2, Crop = 1, Stone = 4;

    static IntVector2 Home => WorldSceneService.Home();

    public static void Show(MarchType errand)
    {
        switch (errand)
        {
            case MarchType.PURPOSE_TYPE_COLLECT or MarchType.PURPOSE_TYPE_TRAIN when GoodField() is { } field:
                API.GoToTools.GoToTile(field, touch: true);
                break;
            case MarchType.PURPOSE_TYPE_COLLECT or MarchType.PURPOSE_TYPE_TRAIN:
                // These are to be had.
                if (Fields is { Count: > 0 }) API.CommonUI.ShowSystemText(API.Text.GetSysString("March_PoorField"));
                API.UIService.Open<ResearchPanelService>();
                break;
            case MarchType.PURPOSE_TYPE_SEARCH or MarchType.PURPOSE_TYPE_SALVAGE when API.Scene.CurSceneType != SceneType.MainScene:
                // Only there he knows what lies clear of fog, and what others have built.
                API.GoToTools.Leave(() => API.CommonUI.GotoWorldScene(Home.x, Home.y, _ => Show(errand)));
                break;
            case MarchType.PURPOSE_TYPE_SALVAGE when Sea() is { } sea: API.GoToTools.GoToTile(sea, touch: true); break;
            case MarchType.PURPOSE_TYPE_SALVAGE: API.CommonUI.ShowSystemText(API.Text.GetSysString("March_NoSea")); break;
            case MarchType.PURPOSE_TYPE_SEARCH: API.GoToTools.GoToTile(FreeLand() ?? API.Role.MainCityPos, touch: true); break;
        }
    }

    static List<PlayerGridInfo>? Fields => API.DataService.Running<PlayerGridInfoService>()?.PlayerGridList;

    /// <summary>The best that he holds. Poor fields feed no army, nor does land that brings no resources or that he has built on.</summary>
    static IntVector2? GoodField() => Fields?.Where(static field => field is { mLevel: >= GoodLevel, mResType: >= Crop and <= Stone }
            && API.DataService.Get<PersonalBuildDataService>()?.GetPersonalData(field.mX, field.mY) is null)
        .OrderByDescending(static field => field.mLevel).Select(static field => (IntVector2?)new IntVector2(field.mX, field.mY)).FirstOrDefault();

    /// <summary>Nobody sends an army into the fog.</summary>
    static IntVector2? Sea() => WorldMapManager.Instance.GetAllAreas().Values
        .Where(static area => area.layer == LayerSetting.TypeEnum.DepthSea && API.DataService.Get<FogWarService>()?.bHasMyRegion(area.index) != false)
        .MinBy(static area => IntVector2.Distance(Home, area.center))?.center;

    /// <summary>With nothing on it, a few steps from the walls.</summary>
    static IntVector2? FreeLand()
    {
        const int nearest = 4;
        return WorldMapManager.NearestToHome(static at => RealmPage.IsOpen(RealmSource.Realm, at.x, at.y)
            && RealmPage.ResourceAt(RealmSource.Realm, at.x, at.y) == 0 && WorldMapManager.IsFree(at), nearest);
    }
}
