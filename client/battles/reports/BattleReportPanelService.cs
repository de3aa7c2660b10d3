namespace Ordovan.GameLogic.Service;

/// <summary>All battles that the player has fought lately. A tap on one tells the whole of it.</summary>
public sealed class BattleReportPanelService : WindowService<BattleReportPanel>
{
    readonly ReportPersonallyRec reports = new();
    FightTurnSceneData? mFightTurnSceneData;

    static BattleReportDataService? Data => API.DataService.Running<BattleReportDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        mFightTurnSceneData = varStore?.GetObject(0) as FightTurnSceneData;
        Keep(reports, Fill);
        Listen(EventDefine.Reports_Received, _ => Fill());
        if (API.Role.GuildName.Length > 0) Request(static () => Data?.SendRequstSimpleReport());
    }

    protected override void OnPanel(BattleReportPanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ => Fill());
        panel.On(BattleReportPanel.ChooseType, _ => Fill());
        panel.On<BattleReportUnit>(BattleReportPanel.CLICK_OPEN_OVERVIEW, report => API.UIService.Open<BattleOverViewPanelService>(VarStores.Of(mFightTurnSceneData, report)));
        panel.On<BattleReportUnit>(BattleReportPanel.GoThere, report =>
        {
            API.UIService.Close(this);
            API.GoToTools.GoToTile(report.mBrrColPosX, report.mBrrColPosY);
        });
    }

    void Fill()
    {
        if (Shown is not { } panel) return;
        IEnumerable<BattleReportUnit> all = panel.Shows == BattleReportPanel.Source.Alliance ? Data?.AllianceReports ?? [] : reports.Data.Select(static row => row.ReportUnitData);
        panel.Fill([.. all.Where(report => panel.Shows != BattleReportPanel.Source.Kept || report.mBrrColIsCollect == 1).OrderByDescending(static report => report.mBrrColDate)]);
    }

    /// <summary>What stood in the list counts as read. From the battlefield it leads back to where the player came from.</summary>
    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        if (API.Role.UnreadReportAmount > 0) Data?.SendReportRead();
        FightTurnSceneData.LeaveFight(mFightTurnSceneData);
    }
}
