namespace Ordovan.GameLogic.Service;

/// <summary>The service for the list of the player's arena fights.</summary>
public sealed class ArenaBattleReportPanelService : WindowService<ArenaBattleReportPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen<List<BattleReportUnit>>(EventDefine.ArenaReportListBack, reports => Shown?.FreshReportList(reports));
        Request(BattleArenaDataService.RequestReports);
    }
}
