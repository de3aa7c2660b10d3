/*
 * Looks up kept reports by battle UID or flow ID, and passes a freshly added one, with its win
 * count filled in, to the main panel if that is running.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The player's battle reports. On the world map a new one is shown at once.</summary>
public sealed class BattleReportDataService : RecordService<ReportPersonallyRec, BaseReportData>
{
    const int FreshSeconds = 3;

    public ReportPersonallyRec reportPersonallyRecord => Kept;

    public BattleReportUnit? GetBattleReportUnitByUID(string battleUID) => Kept.GetUnitDataByBattleUID(battleUID);
    public List<BattleReportUnit> GetReportUnitDataByFlowID(int flowID) => Kept.GetUnitDataByFlowId(flowID);

    protected override void OnChange(RecordMode mode, BaseReportData? item)
    {
        // An added report goes on at an age of 3 seconds by server time, but not at 4, so old
        // battles are not announced as new.
        if (mode != RecordMode.ADD || item is null || GameTime.GetServerTimestamp - item.battleTime > FreshSeconds) return;
        var report = item.ReportUnitData;
        // Counts the wins among rows with the same flowId: two wins and a loss give 2.
        report.mWinCount = Rows.Count(other => other.flowId == item.flowId && other.resultType == FightResultType.Win);
        if (API.Scene.CurSceneType == SceneType.MainScene) API.UIService.Running<MainPanelService>()?.ShowLastReport(report);
    }
}
