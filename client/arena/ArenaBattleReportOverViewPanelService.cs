namespace Ordovan.GameLogic.Service;

/// <summary>The window that shows the report of one arena fight.</summary>
public sealed class ArenaBattleReportOverViewPanelService : WindowService<ArenaBattleReportOverViewPanel>
{
    /// <param name="Report">The fight's report, or one with only its ID.</param>
    /// <param name="IsNew">Whether the player has just fought it, and continues with the next fight.</param>
    public sealed record Arguments(BattleReportUnit Report, bool IsNew = false);

    BattleReportUnit? mBattleReportUnit;
    BattleReportDetail? detail;
    bool isNew;

    protected override void OnStart(VarStore? varStore)
    {
        var arguments = varStore?.Get<Arguments>();
        mBattleReportUnit = arguments?.Report;
        isNew = arguments?.IsNew == true;
        detail = null;
        if (arguments is null)
            return;
        var report = arguments.Report;
        Listen<BattleReportDetail>(EventDefine.ArenaBattleReportItemDetailDataBack, receivedDetail =>
        {
            if (receivedDetail.mstrBrrColUid != report.mstrBrrColUid)
                return;
            // A report that was opened from a chat has only its ID so far. The answer contains the rest.
            detail = receivedDetail;
            mBattleReportUnit = receivedDetail.BattleUnitdata;
            Fill();
        });
        Request(() => BattleArenaDataService.RequestFight(report));
    }

    protected override void OnPanel(ArenaBattleReportOverViewPanel panel)
    {
        panel.On<BattleReportUnit>(BattleReporOverViewPanel.Share, SharePosSubPanelService.ShareReport);
        panel.On<BattleReportDetail>(BattleReporOverViewPanel.CLICK_MOVIE, battle =>
        {
            if (FightSceneService.RefuseIfTooOld(battle))
                return;
            API.UIService.Close(this);
            FightSceneService.Show(battle, battle.BattleUnitdata!, ReportFrom.ArenaBattle);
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
        if (isNew)
            BattleArenaDataService.OpenNextFight();
    }
}
