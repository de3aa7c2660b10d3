namespace Ordovan.GameLogic.Service;

/// <summary>Tells what a building is for.</summary>
public sealed class BuildDetailsPanelService : WindowService<BuildDetailsPanel>
{
    int mBuildType, mBuildID, shownLevel;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 1) (mBuildType, mBuildID) = (varStore.GetInt(0), varStore.GetInt(1));
        Listen(EventDefine.BuildingRecord_Change, e =>
        {
            if (MainCityDataService.IsShown(e)) API.NextFrame.Next(ShowLevel);
        });
        AtEnd(() => API.NextFrame?.Remove(ShowLevel));
    }

    protected override BuildDetailsPanel? ShowPanel(VarStore? varStore)
    {
        if (BuildingWindows.Data is not { } data || MainCitySceneService.Shown?.buildingHelper.GetBuildUnit(mBuildID) is not { } unit) return null;
        return Helper.GUI.ShowPanel<BuildDetailsPanel>(Details(data, unit.GetLevel()));
    }

    VarStore Details(MainCityDataService data, int level)
    {
        shownLevel = level;
        return VarStores.Of(data.GetBuildInfo(mBuildType), data.detailFactory.Create(mBuildType, level), Math.Max(1, level));
    }

    /// <summary>The building may have risen meanwhile.</summary>
    void ShowLevel(VarStore? _)
    {
        if (Shown is { } panel && BuildingWindows.Data is { } data && data.GetSBuildingInfo(mBuildID) is { } building && building.mBuildLevel != shownLevel)
            panel.Fill(Details(data, building.mBuildLevel));
    }

    protected override void OnPanel(BuildDetailsPanel panel) =>
        panel.AddEventListener(BuildDetailsPanel.CanleBuild, _ => BuildingWindows.AskToCancel(mBuildType, mBuildID));
}
