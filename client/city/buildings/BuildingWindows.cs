using EnumFunType = Ordovan.GameLogic.Xml.Serializer.DCDialogInnerBuildKVInfo.EnumFunType;

namespace Ordovan.Logic.InnerCity;

/// <summary>A building that a window is about.</summary>
/// <param name="Kind">A <see cref="BuildType"/>.</param>
public sealed record BuildingOnPlot(int Kind, int Plot);

/// <summary>Functions for everything that opens a building's windows.</summary>
public static class BuildingWindows
{
    /// <summary>How many seconds before its end the work on a building can be finished for free.</summary>
    public static int FreeTime => BuildingRules.FreeSeconds(API.Text.GetGameConfigString);

    /// <summary>Returns whether work on a building is in its last part, in which it can be finished for free.</summary>
    public static bool CanFinishForFree(long secondsLeft) => secondsLeft <= FreeTime;

    /// <summary>
    /// How many seconds more than <see cref="FreeTime"/> can be left before a free offer that is already visible
    /// disappears again.
    /// </summary>
    public static long NoticeCanFreeTime => Tolerant.Long(API.Text.GetGameConfigString("NoticeCanFreeTime"));

    /// <summary>The id of the city that the city scene shows, or an empty text if the scene is closed.</summary>
    public static string CityUID => MainCitySceneService.Shown?.CityUID ?? "";

    public static MainCityDataService? Data => API.DataService.Running<MainCityDataService>();

    /// <summary>
    /// Opens a window. If the building has a dialogue, opens that instead and returns false. The window then opens from
    /// the dialogue.
    /// </summary>
    public static bool Open(
        string window,
        VarStore? arguments,
        BuildingOnPlot building,
        int level,
        EnumFunType function
    )
    {
        if (API.UITools.OnShowDialogue(arguments, building.Kind, level, building.Plot, function, Show))
            return false;
        Show();
        return true;

        void Show() => API.UIService.Open(window, arguments);
    }

    /// <summary>
    /// Opens the window for a new building on a free plot. Returns false if a conversation comes first, see
    /// <see cref="Open"/>.
    /// </summary>
    public static bool OpenConstruction(int kind, int plot) =>
        Open(
            nameof(UpgradeBuildPanel),
            VarStores.Of(new UpgradeBuildPanelService.Arguments(new(kind, plot), BuildUpGrade.Build)),
            // The building doesn't exist yet, so the dialogue gets no plot.
            new(kind, Plot: 0),
            level: 0,
            EnumFunType.Construct
        );

    /// <summary>Sends an order that has no values except the building.</summary>
    public static void Send(BuildOperteType order, int kind, int plot, string city) =>
        Helper.Net.Send(
            order,
            new BuildingOrder
            {
                Kind = (BuildType)kind,
                Plot = plot,
                City = city,
            }
        );

    /// <summary>
    /// Asks the server to finish the work on a building for free. This only works while <see cref="CanFinishForFree"/>
    /// returns true.
    /// </summary>
    public static void FinishForFree(int kind, int plot) =>
        Helper.Net.Send(
            BuildOperteType.CS_BUILD_QUICK,
            new HurryBuilding
            {
                Kind = (BuildType)kind,
                Plot = plot,
                Option = QuickWork.ForFree,
                City = CityUID,
            }
        );

    /// <summary>Moves the camera to a building. Returns false if the city has none on that plot.</summary>
    public static bool JumpToBuild(int plot)
    {
        if (MainCitySceneService.Shown?.buildingHelper.GetBuildUnit(plot) is not { } unit)
            return false;
        MainCitySceneService.Control?.JumpTo(unit.Transform.Position with { Z = 0 }, snap: false);
        return true;
    }

    /// <summary>
    /// Whether a building crew is free. This is assumed to be true until the player's city has been loaded.
    /// </summary>
    public static bool HasFreeCrew => Data?.GetCityBuildQueueRecord() is not { Data.Count: >= BuildingRules.Crews };

    /// <summary>
    /// Opens the menu of a building that a free crew could upgrade: the castle, or what the castle requires, or the
    /// lowest building that the player can pay for. If there is none, the castle's menu opens.
    /// </summary>
    public static void ShowUpgradableBuilding()
    {
        if (Data is not { } data || data.GetBuildMaxLevelDataByType((int)BuildType.BUILD_TYPE_CASTLE) is not { } castle)
            return;
        var neededForCastle = data.GetInnercityLevelupInfo(castle.mBuildType, castle.mBuildLevel + 1)
            ?.NeededBuildings.Select(static needed => (int)needed.Kind)
            .ToList()
            ?? [];
        var bestWork = data.Buildings.Where(static building =>
                !building.IsInWork && UpgradeConditions.FindObstacle(building.mBuildType, building.mBuildLevel) is null
            )
            .OrderByDescending(building => building == castle)
            .ThenByDescending(building => neededForCastle.Contains(building.mBuildType))
            .ThenBy(static building => building.mBuildLevel)
            .FirstOrDefault()
            ?? castle;
        if (JumpToBuild(bestWork.mChunkID))
            RtsCameraControl.Tap(MainCitySceneService.Shown?.buildingHelper.FindClickable(bestWork.mChunkID));
    }

    public static void AskToCancel(int buildType, int plot) =>
        SingleRequest.Ask(
            "UIEstate_Stop",
            API.Text.GetUIString("UICanleBuild"),
            () => Data?.GetSBuildingInfo(plot)?.EndTime,
            () => Send(BuildOperteType.Cancel, buildType, plot, CityUID)
        );

    public static void AskToStopTraining(int buildType) =>
        SingleRequest.Ask(
            "BuildFunc_CancelRecruit",
            API.Text.GetUIString("UICanleRecruit"),
            () => Data?.GetBuildingRecruitData(buildType)?.RecruitEndTime,
            () =>
                Helper.Net.Send(
                    C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_CANCEL,
                    new StopTraining { Camp = (BuildType)buildType, City = CityUID }
                )
        );

    /// <summary>
    /// Returns the values of the order to stop a camp's training. The camp's dialogue passes them to the window that it
    /// opens, if it opens one.
    /// </summary>
    public static VarStore GetOrderToStopTraining(int buildType) =>
        VarStores.Of(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_CANCEL, buildType, CityUID);

    /// <summary>Shows a building's picture in a window, as it looks at a given level.</summary>
    public static void ShowPicture(RawPicture? picture, InnerCityBuildInfo info, int level)
    {
        var model = Data?.GetInnercityLevelupInfo(info.BuildType, Math.Max(1, level))?.ModelPath;
        API.UITools.SetRawImage(
            picture,
            ResourceDefine.BuildPath,
            string.IsNullOrEmpty(model) ? info.BuildIcon : "Build_" + model
        );
    }
}
