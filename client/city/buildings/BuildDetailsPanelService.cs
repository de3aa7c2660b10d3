namespace Ordovan.GameLogic.Service;

/// <summary>Tells what a building is for.</summary>
public sealed class BuildDetailsPanelService : WindowService<BuildDetailsPanel>
{
    int mBuildType, mBuildID;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 1) (mBuildType, mBuildID) = (varStore.GetInt(0), varStore.GetInt(1));
    }

    protected override BuildDetailsPanel? ShowPanel(VarStore? varStore)
    {
        if (BuildingWindows.Data is not { } data || MainCitySceneService.Shown?.buildingHelper.GetBuildUnit(mBuildID) is not { } unit) return null;
        var level = unit.GetLevel();
        var details = data.detailFactory.Create(mBuildType, level);
        return Helper.GUI.ShowPanel<BuildDetailsPanel>(VarStores.Of(data.GetBuildInfo(mBuildType), unit, details, Math.Max(1, level)));
    }

    protected override void OnPanel(BuildDetailsPanel panel) =>
        panel.AddEventListener(BuildDetailsPanel.CanleBuild, _ => BuildingWindows.AskToCancel(mBuildType, mBuildID));
}
