namespace Ordovan.GameLogic.Service;

/// <summary>The window that shows one battle in full.</summary>
public sealed partial class BattleOverViewPanelService : WindowService<BattleReporOverViewPanel>
{
    /// <param name="Report">The battle's report, or one with only its ID.</param>
    public sealed record Arguments(ReportFrom From, BattleReportUnit Report);

    ReportFrom origin;
    BattleReportUnit? report;
    BattleReportDetail? detail;

    protected override void OnStart(VarStore? varStore)
    {
        report = null;
        if (varStore?.Get<Arguments>() is not { } arguments)
            return;
        (origin, report) = arguments;
        var reports = API.DataService.Running<BattleReportDataService>();
        // The caller may know only the battle's ID. Use the complete report if there is one.
        report = reports?.GetBattleReportUnitByUID(report.mstrBrrColUid) ?? report;
        Listen<BattleReportDetail>(EventDefine.ReportDetail_Received, receivedDetail =>
        {
            if (receivedDetail.mstrBrrColUid != report.mstrBrrColUid)
                return;
            // A shared battle brings its own report, which doesn't contain the ID of the player to whom it belongs.
            var owner = report.playerID;
            detail = receivedDetail;
            report = receivedDetail.BattleUnitdata ?? report;
            report.playerID = owner;
            ShowReport();
        });
        Listen<string, bool>(EventDefine.Report_Collected, (battle, isCollected) =>
        {
            if (battle != report.mstrBrrColUid)
                return;
            report.IsKept = isCollected;
            Shown?.ShowCollectText(isCollected);
        });
        Request(() => reports?.SendRequstReportDetail(report));
    }

    protected override void OnPanel(BattleReporOverViewPanel panel)
    {
        panel.On<int, int>(BattleReporOverViewPanel.GoThere, (x, y) =>
        {
            API.UIService.Close<BattleReportPanelService>();
            API.UIService.Close(this);
            API.GoToTools.GoToTile(x, y);
        });
        panel.On<BattleReportUnit>(BattleReporOverViewPanel.Collect, summary =>
            API.DataService.Running<BattleReportDataService>()?.SendReportCollect(summary)
        );
        panel.On<BattleReportUnit>(BattleReporOverViewPanel.Share, summary =>
        {
            if (summary.IsPlaceHidden)
                API.CommonUI.ShowSystemText(API.Text.GetUIString(IslandHours.Forbidden));
            else if (detail is not null && CanBeWatched(detail))
                SharePosSubPanelService.ShareReport(summary);
            else
                API.CommonUI.ShowSystemText(API.Text.GetSysString("UINoArmy002")); // "This fight cannot be shared…"
        });
        panel.On<BattleReportDetail>(BattleReporOverViewPanel.CLICK_MOVIE, Watch);
    }

    protected override void OnShown(BattleReporOverViewPanel panel) => ShowReport();

    void ShowReport()
    {
        if (report is null || Shown is not { } panel)
            return;
        panel.Fill(report);
        if (detail is not null)
            panel.ShowDetail(detail);
    }

    static bool CanBeWatched(BattleReportDetail battle) =>
        battle is { attack_json.Length: > 0, defend_json.Length: > 0, result_info.Length: > 0 };

    void Watch(BattleReportDetail battle)
    {
        if (report is null)
            return;
        if (!CanBeWatched(battle))
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UINoArmy001")); // "This fight cannot be replayed any…"
            return;
        }
        if (FightSceneService.RefuseIfTooOld(battle))
            return;
        if (API.Scene.CurSceneType == SceneType.FightScene)
        {
            API.UIService.Close<BattleReportPanelService>();
            API.UIService.Close(this);
        }
        FightSceneService.Show(battle, report, origin);
    }

    /// <summary>Returns to where the player was before the battle, if they come from one.</summary>
    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        if (!API.UIService.StateRunning<BattleReportPanelService>())
            FightSceneService.Leave();
    }
}
