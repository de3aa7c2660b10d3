namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the report of one arena fight. The arguments are the report and, optionally, whether the player has
/// just fought it.
/// </summary>
public sealed class ArenaBattleReportOverViewPanelService : WindowService<ArenaBattleReportOverViewPanel>
{
    BattleReportUnit? mBattleReportUnit;
    BattleReportDetail? detail;
    bool fresh;

    protected override void OnStart(VarStore? varStore)
    {
        mBattleReportUnit = varStore?.GetObject(0) as BattleReportUnit;
        detail = null;
        fresh = varStore?.GetCount() > 1 && varStore.GetBool(1);
        if (mBattleReportUnit is not { } report)
            return;
        Listen(EventDefine.ArenaBattleReportItemDetailDataBack, e =>
        {
            if (e.data?.GetObject(0) is not BattleReportDetail known || known.mstrBrrColUid != report.mstrBrrColUid)
                return;
            // A report that was opened from a chat has only its ID so far. The answer contains the rest.
            (detail, mBattleReportUnit) = (known, known.BattleUnitdata);
            Fill();
        });
        Request(() => BattleArenaDataService.RequestBattleArenaReportDetail(report));
    }

    protected override void OnPanel(ArenaBattleReportOverViewPanel panel)
    {
        panel.On<BattleReportUnit>(BattleReporOverViewPanel.Share, SharePosSubPanelService.ShareReport);
        panel.On<BattleReportDetail>(BattleReporOverViewPanel.CLICK_MOVIE, battle =>
        {
            if (FightSceneService.RefuseIfTooOld(battle))
                return;
            API.UIService.Close(this);
            API.DataService.Running<BattleArenaDataService>()?.PlayReport(battle, battle.BattleUnitdata!);
        });
    }

    protected override void OnShown(ArenaBattleReportOverViewPanel panel) => Fill();

    void Fill()
    {
        if (mBattleReportUnit is null || Shown is not { } panel)
            return;
        panel.Fill(mBattleReportUnit);
        if (detail is not null)
            panel.ShowDetail(detail);
    }

    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        if (fresh)
            BattleArenaDataService.OpenNextFight();
    }
}
