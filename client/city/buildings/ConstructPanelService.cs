namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player choose what to build on a plot that allows several kinds.
/// </summary>
public sealed class ConstructPanelService : WindowService<ConstructPanel>
{
    public sealed record Arguments(int Plot);

    /// <summary>The number of the plot to build on.</summary>
    int mBlankID;

    protected override void OnStart(VarStore? varStore) => mBlankID = varStore?.Get<Arguments>()?.Plot ?? 0;

    protected override ConstructPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<ConstructPanel>(VarStores.Of(BuildingWindows.Data?.GetInnerCityChunkInfo(mBlankID)));

    protected override void OnPanel(ConstructPanel panel) => panel.On(ConstructPanel.SureConstruct, OnSureConstruct);

    /// <summary>
    /// Opens the conversation or the window for the chosen building, or says that the city can't have more of this
    /// kind.
    /// </summary>
    public void OnSureConstruct()
    {
        if (Shown?.GetCurSelect() is not { } chosen)
            return;
        if (chosen.mCurCount >= chosen.mMaxCount)
        {
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString(
                    BuildingRules.HasAllOfKind,
                    API.Text.GetUIString(chosen.strItemName),
                    chosen.mMaxCount
                )
            );
            API.UIService.Close(this);
            return;
        }
        if (BuildingWindows.OpenConstruction(chosen.mIndex, mBlankID))
            API.UIService.Close(this);
    }
}
