namespace Ordovan.GameLogic.UI;

/// <summary>The window with the reserves of all cities, and above them the totals of all armies.</summary>
[Layout("SoliderSourcePanel")]
public sealed class SoliderSourcePanel : IPanel
{
    const float LeaderWidth = 236;
    const float Gap = 12;
    const float MaxWidth = 1232;

    [Child("UIFrame/CloseBtn")]
    CButton mCloseBtn = null!;

    [Child("TopInfo")]
    SceneObject mTopInfo = null!;

    [Child("TopInfo/Corp/Btn")]
    CButton mCostCropTipBtn = null!;

    [Child("SourcePart/Scroll")]
    LoopVerticalScrollRect loopScrollRect = null!;

    [Child("Leaders")]
    LoopHorizontalScrollRect mLeaders = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mCostCropTipBtn.Clicked.Add(static () => API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_CosumingCropTip")));
        loopScrollRect.SetCellClass<SoliderSourceCellItem>();
        mLeaders.SetCellClass<ArmyGeneralInfo>();
        mLeaders.On<ArmyInfo>(ArmyGeneralInfo.OnClickHero, ArmyPanelService.Edit);
        for (var eventId = SoliderSourceCellItem.JUMPTO; eventId <= SoliderSourceCellItem.DISSOLVE; eventId++)
            Forward(loopScrollRect, eventId);
    }

    /// <param name="firstIndex">The index of the city to scroll to; -1 to stay at the current position.</param>
    public void ShowCities(List<RedifInfo> cities, int firstIndex)
    {
        loopScrollRect.SetObjectsToFill(cities);
        if (firstIndex < 0)
            loopScrollRect.RefillCells();
        else
            loopScrollRect.GoTo(firstIndex);
    }

    /// <summary>Updates the values. The cities keep their order while the window is open.</summary>
    public void FreshPanel(ArmyTotals totals)
    {
        loopScrollRect.RefreshCells();
        // Show the leaders of all armies, because the reserves are there to refill these armies.
        var leaders = API.DataService.Running<ArmyInfoService>()?.GetArmies() ?? [];
        // Shrink the list to its rows, so that a few leaders appear in the middle.
        mLeaders.Box.Size = mLeaders.Box.Size with
        {
            X = Math.Clamp(leaders.Count * (LeaderWidth + Gap) - Gap, 0, MaxWidth),
        };
        mLeaders.SetObjectsToFill(leaders);
        mLeaders.RefreshCells();
        totals.Show(mTopInfo);
    }
}
