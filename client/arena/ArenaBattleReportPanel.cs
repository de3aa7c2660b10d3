namespace Ordovan.GameLogic.UI;

/// <summary>The player's fights in the arena, the latest first.</summary>
[Layout("ArenaBattleReportPanel")]
public sealed class ArenaBattleReportPanel() : IPanel("ArenaBattleReportPanel")
{
    [Child("UIFrame/btnClose")] CButton mCloseBtn = null!;
    [Child("ReportNode/ReportScroll")] LoopVerticalScrollRect mReportScrollRect = null!;
    [Child("ReportNode/None")] SceneObject mNone = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mReportScrollRect.SetCellClass<ReportCell>();
        mReportScrollRect.On<BattleReportUnit>(ReportCell.CLICK_RECT_ITEM, static report => API.UIService.Open<ArenaBattleReportOverViewPanelService>(VarStores.Of(report)));
    }

    public void FreshReportList(List<BattleReportUnit> reports)
    {
        mNone.SetActive(reports.Count == 0);
        mReportScrollRect.SetObjectsToFill(reports);
        mReportScrollRect.RefillCells();
    }

    public override void OnDestroy()
    {
        if (UIPrefab is not null) mReportScrollRect.ClearCells(true);
        base.OnDestroy();
    }
}

/// <summary>One of these fights in full. It lies nowhere on the map, and nobody has to keep it.</summary>
[Layout("BattleReportOverView")]
public sealed class ArenaBattleReportOverViewPanel : BattleReporOverViewPanel
{
    public override void Fill(BattleReportUnit report)
    {
        base.Fill(report);
        mBtnPosition.Owner.SetActive(false);
        mbtnCollect.Owner.SetActive(false);
        // Whoever showed it has shown it to all.
        mBattleShare.Owner.SetActive(report.mBrrSourceType != BattleArenaDataService.ARENA_REPORT_TYPE_CHAT);
    }
}
