using EnumFunType = Ordovan.GameLogic.Xml.Serializer.DCDialogInnerBuildKVInfo.EnumFunType;

namespace Ordovan.Logic.InnerCity;

/// <summary>What all ways to a building's windows share.</summary>
public static class BuildingWindows
{
    /// <summary>The last seconds of any work cost nothing.</summary>
    public static long FreeTime => Tolerant.Long(API.Text.GetGameConfigString("FreeTime"));
    /// <summary>So much above that an offer of it may still stand.</summary>
    public static long NoticeCanFreeTime => Tolerant.Long(API.Text.GetGameConfigString("NoticeCanFreeTime"));

    public static string CityUID => API.UITools.GetCityUID();
    public static MainCityDataService? Data => API.DataService.Running<MainCityDataService>();

    /// <summary>Whether a window of this short name is there: a button for another one stays away.</summary>
    public static bool Exists(string window) => ServiceClasses.Find($"Ordovan.GameLogic.Service.{window}Service") is not null;

    /// <summary>A conversation at the building may come first, and then opens the window itself.</summary>
    public static void Open(string window, VarStore? arguments, int buildType, int level, int buildId, EnumFunType function)
    {
        if (!API.UITools.OnShowDialogue(arguments, buildType, level, buildId, function, Show)) Show();

        void Show() => API.UIService.Open(window, arguments);
    }

    /// <summary>Asks the server to do something with a building.</summary>
    public static void Send(BuildOperteType what, int buildType, int buildId, params ReadOnlySpan<object?> rest)
    {
        var request = VarStores.Of((int)what, buildType, buildId);
        request.Append(VarStores.Of(rest));
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_BUILDING, request);
    }

    /// <summary>The camera glides to a building; false when the city has none there.</summary>
    public static bool JumpToBuild(int buildId)
    {
        if (MainCitySceneService.Shown?.buildingHelper.GetBuildUnit(buildId) is not { } unit) return false;
        MainCitySceneService.Control?.JumpTo(unit.Transform.Position with { Z = 0 }, false);
        return true;
    }

    /// <summary>Leads to the lowest building that could be raised now, or to the castle, which says what the others wait for.</summary>
    public static void ShowWork()
    {
        var work = Data?.GetAllExsitBuildings()?.Where(static building => building.mBuildType != (int)BuildType.BUILD_TYPE_CASTLE && HeadInfoPanelService.CanLevelUpBuild(building.mChunkID))
            .MinBy(static building => building.mBuildLevel) ?? Data?.GetBuildMaxLevelDataByType((int)BuildType.BUILD_TYPE_CASTLE);
        if (work is null || !JumpToBuild(work.mChunkID)) return;
        RtsCameraControl.Tap(MainCitySceneService.Shown?.buildingHelper.StandingAt(work.mChunkID));
    }

    public static void AskToCancel(int buildType, int buildId) =>
        Spending.Ask(API.Text.GetUIString("UICanleBuild"), () => Data?.GetSBuildingInfo(buildId)?.mTimer,
            () => Send(BuildOperteType.CS_BUILD_CANCEL, buildType, buildId, CityUID));

    /// <summary>How a building looks at a level, as a picture for windows.</summary>
    public static void ShowPicture(RawPicture? picture, InnerCityBuildInfo info, int level)
    {
        var model = Data?.GetInnercityLevelupInfo(info.BuildType, Math.Max(1, level))?.ModelPath;
        API.UITools.SetRawImage(picture, ResourceDefine.BuildPath, string.IsNullOrEmpty(model) ? info.BuildIcon : "Build_" + model, "default");
    }
}
