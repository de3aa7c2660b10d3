using EnumFunType = Ordovan.GameLogic.Xml.Serializer.DCDialogInnerBuildKVInfo.EnumFunType;

namespace Ordovan.Logic.InnerCity;

/// <summary>What all ways to a building's windows share.</summary>
public static class BuildingWindows
{
    const int CancelRecruits = 2;

    /// <summary>The last seconds of any work cost nothing.</summary>
    public static long FreeTime => Tolerant.Long(API.Text.GetGameConfigString("FreeTime"));
    /// <summary>So much above that an offer of it may still stand.</summary>
    public static long NoticeCanFreeTime => Tolerant.Long(API.Text.GetGameConfigString("NoticeCanFreeTime"));

    public static string CityUID => API.UITools.GetCityUID();
    public static MainCityDataService? Data => API.DataService.Running<MainCityDataService>();

    /// <summary>Whether a window of this short name is there: a button for another one stays away.</summary>
    public static bool Exists(string window) => ServiceClasses.OfWindow(window) is not null;

    /// <summary>A conversation at the building may come first, and then opens the window itself.</summary>
    public static void Open(string window, VarStore? arguments, int buildType, int level, int buildId, EnumFunType function)
    {
        if (!API.UITools.OnShowDialogue(arguments, buildType, level, buildId, function, Show)) Show();

        void Show() => API.UIService.Open(window, arguments);
    }

    /// <summary>Asks the server to do something with a building.</summary>
    public static void Send(BuildOperteType what, int buildType, int buildId, params ReadOnlySpan<object?> rest) =>
        Helper.Net.Send(what, [buildType, buildId, .. rest]);

    /// <summary>The camera glides to a building; false when the city has none there.</summary>
    public static bool JumpToBuild(int buildId)
    {
        if (MainCitySceneService.Shown?.buildingHelper.GetBuildUnit(buildId) is not { } unit) return false;
        MainCitySceneService.Control?.JumpTo(unit.Transform.Position with { Z = 0 }, false);
        return true;
    }

    /// <summary>As far as anybody knows: before the player has seen his city, nobody does.</summary>
    public static bool HasFreeCrew => Data?.GetCityBuildQueueRecord() is not { Data.Count: >= UpgradeConditions.Crews };

    /// <summary>
    /// Leads to what a free crew could do: the castle, or what the castle waits for, or the lowest building that the stores pay for.
    /// Where nothing of that can be done, the castle says what is missing.
    /// </summary>
    public static void ShowWork()
    {
        if (Data is not { } data || data.GetBuildMaxLevelDataByType((int)BuildType.BUILD_TYPE_CASTLE) is not { } castle) return;
        var asked = data.GetInnercityLevelupInfo(castle.mBuildType, castle.mBuildLevel + 1)?.PreBuild.ConvertAll(static need => need.ItemName) ?? [];
        var work = (data.GetAllExsitBuildings() ?? [])
            .Where(static building => building.mTimer == 0 && UpgradeConditions.Obstacle(building.mBuildType, building.mBuildLevel) is null)
            .OrderBy(building => building == castle ? 0 : asked.Contains(building.mBuildType) ? 1 : 2).ThenBy(static building => building.mBuildLevel)
            .FirstOrDefault() ?? castle;
        if (JumpToBuild(work.mChunkID)) RtsCameraControl.Tap(MainCitySceneService.Shown?.buildingHelper.StandingAt(work.mChunkID));
    }

    public static void AskToCancel(int buildType, int buildId) =>
        Spending.Ask(API.Text.GetUIString("UICanleBuild"), () => Data?.GetSBuildingInfo(buildId)?.mTimer,
            () => Send(BuildOperteType.Cancel, buildType, buildId, CityUID));

    public static void AskToStopRecruits(int buildType) =>
        Spending.Ask(API.Text.GetUIString("UICanleRecruit"), () => Data?.GetBuildingRecruitData(buildType)?.RecruitEndTime,
            () => Helper.Net.Send(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_CANCEL, buildType, CityUID));

    /// <summary>What the server is told when a building gives up its recruits.</summary>
    public static VarStore RecruitsToStop(int buildType) => VarStores.Of(CancelRecruits, buildType, CityUID);

    /// <summary>How a building looks at a level, as a picture for windows.</summary>
    public static void ShowPicture(RawPicture? picture, InnerCityBuildInfo info, int level)
    {
        var model = Data?.GetInnercityLevelupInfo(info.BuildType, Math.Max(1, level))?.ModelPath;
        API.UITools.SetRawImage(picture, ResourceDefine.BuildPath, string.IsNullOrEmpty(model) ? info.BuildIcon : "Build_" + model, "default");
    }
}
