namespace Ordovan.GameLogic.UI;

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
        mBattleShare.Owner.SetActive(report.mBrrSourceType != BattleArenaDataService.ARENA_REPORT_TYPE_CHAT && ChatPanelService.IsOpen);
    }
}
