using EnumFunType = Ordovan.GameLogic.Xml.Serializer.DCDialogInnerBuildKVInfo.EnumFunType;

namespace Ordovan.Logic.InnerCity;

/// <summary>Functions for everything that opens a building's windows.</summary>
public static class BuildingWindows
{
    const int CancelRecruits = 2;

    /// <summary>How many seconds before its end any work can be finished for free.</summary>
    public static long FreeTime => Tolerant.Long(API.Text.GetGameConfigString("FreeTime"));

    /// <summary>
    /// How many more seconds than <see cref="FreeTime"/> a free offer stays visible once the player has seen it.
    /// </summary>
    public static long NoticeCanFreeTime => Tolerant.Long(API.Text.GetGameConfigString("NoticeCanFreeTime"));

    public static string CityUID => API.UITools.GetCityUID();
    public static MainCityDataService? Data => API.DataService.Running<MainCityDataService>();

    /// <summary>
    /// Returns whether there is a window with this short name. Buttons for missing windows aren't shown.
    /// </summary>
    public static bool Exists(string window) => ServiceClasses.OfWindow(window) is not null;

    /// <summary>
    /// Opens a window. If there is a conversation at the building, it comes first and then opens the window itself.
    /// </summary>
    public static void Open(
        string window,
        VarStore? arguments,
        int buildType,
        int level,
        int buildId,
        EnumFunType function
    )
    {
        if (!API.UITools.OnShowDialogue(arguments, buildType, level, buildId, function, Show))
            Show();

        void Show() => API.UIService.Open(window, arguments);
    }

    /// <summary>Asks the server to do something with a building.</summary>
    public static void Send(BuildOperteType what, int buildType, int buildId, params ReadOnlySpan<object?> rest) =>
        Helper.Net.Send(what, [buildType, buildId, .. rest]);

    /// <summary>Moves the camera to a building. Returns false if the city has none on that plot.</summary>
    public static bool JumpToBuild(int buildId)
    {
        if (MainCitySceneService.Shown?.buildingHelper.GetBuildUnit(buildId) is not { } unit)
            return false;
        MainCitySceneService.Control?.JumpTo(unit.Transform.Position with { Z = 0 }, false);
        return true;
    }

    /// <summary>
    /// Whether a building crew is free. This is assumed to be true until the player's city has been loaded.
    /// </summary>
    public static bool HasFreeCrew => Data?.GetCityBuildQueueRecord() is not { Data.Count: >= BuildingKinds.Crews };

    /// <summary>
    /// Opens the menu of a building that a free crew could upgrade: the castle, or what the castle requires, or the
    /// lowest building that the player can pay for. If there is none, the castle is opened, which shows what is
    /// missing.
    /// </summary>
    public static void ShowWork()
    {
        if (Data is not { } data || data.GetBuildMaxLevelDataByType((int)BuildType.BUILD_TYPE_CASTLE) is not { } castle)
            return;
        var asked = data.GetInnercityLevelupInfo(castle.mBuildType, castle.mBuildLevel + 1)
            ?.PreBuild.ConvertAll(static need => need.ItemName)
            ?? [];
        var work = (data.GetAllExsitBuildings() ?? [])
            .Where(static building =>
                building.mTimer == 0 && UpgradeConditions.Obstacle(building.mBuildType, building.mBuildLevel) is null
            )
            .OrderBy(building =>
                building == castle ? 0
                : asked.Contains(building.mBuildType) ? 1
                : 2
            )
            .ThenBy(static building => building.mBuildLevel)
            .FirstOrDefault()
            ?? castle;
        if (JumpToBuild(work.mChunkID))
            RtsCameraControl.Tap(MainCitySceneService.Shown?.buildingHelper.StandingAt(work.mChunkID));
    }

    public static void AskToCancel(int buildType, int buildId) =>
        Spending.Ask(
            API.Text.GetUIString("UICanleBuild"),
            () => Data?.GetSBuildingInfo(buildId)?.mTimer,
            () => Send(BuildOperteType.Cancel, buildType, buildId, CityUID)
        );

    public static void AskToStopRecruits(int buildType) =>
        Spending.Ask(
            API.Text.GetUIString("UICanleRecruit"),
            () => Data?.GetBuildingRecruitData(buildType)?.RecruitEndTime,
            () => Helper.Net.Send(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_CANCEL, buildType, CityUID)
        );

    /// <summary>Returns the values that tell the server to cancel a building's recruitment.</summary>
    public static VarStore RecruitsToStop(int buildType) => VarStores.Of(CancelRecruits, buildType, CityUID);

    /// <summary>Shows a building's picture in a window, as it looks at a given level.</summary>
    public static void ShowPicture(RawPicture? picture, InnerCityBuildInfo info, int level)
    {
        var model = Data?.GetInnercityLevelupInfo(info.BuildType, Math.Max(1, level))?.ModelPath;
        API.UITools.SetRawImage(
            picture,
            ResourceDefine.BuildPath,
            string.IsNullOrEmpty(model) ? info.BuildIcon : "Build_" + model,
            "default"
        );
    }
}
