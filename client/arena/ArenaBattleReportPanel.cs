/*
 * Fills a scroll list with the fight reports that its service passes to FreshReportList when the
 * server's list arrives, and opens the report overview window for the entry whose cell raises
 * CLICK_RECT_ITEM.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The player's fights in the arena, the latest first.</summary>
[Layout("ArenaBattleReportPanel")]
public sealed class ArenaBattleReportPanel : IPanel
{
    [Child("UIFrame/btnClose")]
    CButton mCloseBtn = null!;

    [Child("ReportNode/ReportScroll")]
    LoopVerticalScrollRect mReportScrollRect = null!;

    [Child("ReportNode/None")]
    SceneObject mNone = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mReportScrollRect.SetCellClass<ReportCell>();
        mReportScrollRect.On<BattleReportUnit>(ReportCell.CLICK_RECT_ITEM, static report =>
            API.UIService.Open<ArenaBattleReportOverViewPanelService>(
                new ArenaBattleReportOverViewPanelService.Arguments(report)
            )
        );
    }

    public void FreshReportList(List<BattleReportUnit> reports)
    {
        // The None object shows only for an empty list; one report is enough to hide it.
        mNone.SetActive(reports.Count == 0);
        mReportScrollRect.Renew(reports);
    }
}
