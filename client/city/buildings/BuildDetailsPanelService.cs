/*
 * Shows one building's details and keeps them current while the window is open. OnStart stores the
 * building's kind and plot, which the later lookups need, and subscribes to changes. ShowPanel
 * creates the first content; after that, events lead to UpdateLevel or UpdateCancelButton, which
 * read the current state again.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that shows what a building is for and what each level brings. Argument: the <see cref="BuildingOnPlot"/>.
/// </summary>
public sealed class BuildDetailsPanelService : WindowService<BuildDetailsPanel>
{
    int mBuildType;
    int mBuildID;
    int shownLevel;

    /// <summary>
    /// Looked up anew on each use, so it is null while no city is shown.
    /// </summary>
    BuildUnit? Unit => MainCitySceneService.Shown?.buildingHelper.GetBuildUnit(mBuildID);

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<BuildingOnPlot>() is { } building)
            (mBuildType, mBuildID) = building;
        var updateLevel = OncePerFrame(UpdateLevel);
        Listen(EventDefine.BuildingRecord_Change, e =>
        {
            if (MainCityDataService.IsShown(e))
                updateLevel();
        });
        // The event's value is ignored: a change in another building only repeats the same result
        // here.
        Listen(EventDefine.OnBuildState_Change, _ => UpdateCancelButton());
    }

    protected override BuildDetailsPanel? ShowPanel(VarStore? varStore)
    {
        if (BuildingWindows.Data is not { } data || Unit is not { } unit)
            return null;
        shownLevel = unit.GetLevel();
        return Helper.GUI.ShowPanel<BuildDetailsPanel>(VarStores.Of(CreateContent(data, shownLevel)));
    }

    ShownBuilding CreateContent(MainCityDataService data, int level) =>
        new(data.GetBuildInfo(mBuildType), data.detailFactory.Create(mBuildType, level), level);

    /// <summary>
    /// Updates the window if the building has a new level. Closes it if the building is gone because its construction
    /// was cancelled.
    /// </summary>
    void UpdateLevel()
    {
        if (Shown is not { } panel || BuildingWindows.Data is not { } data)
            return;
        if (data.GetSBuildingInfo(mBuildID) is not { } building)
        {
            // A missing record alone does not close the window; the unit must be gone from the
            // scene too.
            if (Unit is null)
                API.UIService.Close(this);
        }
        else if (building.mBuildLevel != shownLevel)
        {
            // With level 3 shown, a record at level 4 refills the panel once; further changes at
            // level 4 do nothing.
            shownLevel = building.mBuildLevel;
            panel.Fill(CreateContent(data, shownLevel));
        }
    }

    protected override void OnPanel(BuildDetailsPanel panel) => panel.On(BuildDetailsPanel.CanleBuild, AskToCancel);

    void AskToCancel()
    {
        // Tests Upgrading first, as UpdateCancelButton does, so that the click matches the
        // button's text.
        if (Unit is { Upgrading: true })
            BuildingWindows.AskToCancel(mBuildType, mBuildID);
        else
            BuildingWindows.AskToStopTraining(mBuildType);
    }

    protected override void OnShown(BuildDetailsPanel panel) => UpdateCancelButton();

    /// <summary>
    /// While Upgrading is true and cancelling is switched off, the last case applies, even if
    /// Recruiting is also true.
    /// </summary>
    void UpdateCancelButton() =>
        Shown?.ShowCancelButton(
            Unit switch
            {
                { Upgrading: true } when API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_CANCEL) =>
                    "UIEstate_Stop",
                { Upgrading: false, Recruiting: true } => "BuildFunc_CancelRecruit",
                _ => "",
            }
        );
}
