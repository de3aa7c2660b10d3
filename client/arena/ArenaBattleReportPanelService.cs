namespace Ordovan.GameLogic.Service;

/// <summary>The service for the list of the player's arena fights.</summary>
public sealed class ArenaBattleReportPanelService : WindowService<ArenaBattleReportPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.ArenaReportListBack, e =>
        {
            if (e.data?.GetObject(0) is List<BattleReportUnit> reports)
                Shown?.FreshReportList(reports);
        });
        Request(BattleArenaDataService.RequestBattleArenaReportList);
    }
}
