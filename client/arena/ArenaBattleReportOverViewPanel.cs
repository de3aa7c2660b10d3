namespace Ordovan.GameLogic.UI;

/// <summary>
/// The full report of an arena fight. Such a fight has no place on the map, and its report can't be saved, so the
/// buttons for both are hidden.
/// </summary>
[Layout("BattleReportOverView")]
public sealed class ArenaBattleReportOverViewPanel : BattleReporOverViewPanel
{
    public override void Fill(BattleReportUnit report)
    {
        base.Fill(report);
        mBtnPosition.Owner.SetActive(false);
        mbtnCollect.Owner.SetActive(false);
        // A report that was opened from a chat has already been shared.
        mBattleShare.Owner.SetActive(report.ArenaSource != ArenaReportSource.Chat && ChatPanelService.IsOpen);
    }
}
