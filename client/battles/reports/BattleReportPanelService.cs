namespace Ordovan.GameLogic.Service;

/// <summary>The list of recent battles and kept ones. A click on a battle opens its full report.</summary>
public sealed class BattleReportPanelService : WindowService<BattleReportPanel>
{
    /// <param name="IsAfterBattle">Whether the player has just watched a battle of the list.</param>
    public sealed record Arguments(ReportFrom From, bool IsAfterBattle = false);

    /// <summary>
    /// The list, the filter and the report that the player looked at last. The window opens with them again when the
    /// player has watched a battle.
    /// </summary>
    static (ReportSource Source, AttackType Filter, string TopReport) lastView = OwnReports;

    /// <summary>The view of the player's own reports, with the newest at the top.</summary>
    static (ReportSource Source, AttackType Filter, string TopReport) OwnReports =>
        (ReportSource.Personal, AttackType.All, "");

    static BattleReportPanelService() => StaticState.OnReset(static () => lastView = OwnReports);

    ReportFrom origin;

    static BattleReportDataService? Data => API.DataService.Running<BattleReportDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        var arguments = varStore?.Get<Arguments>();
        origin = arguments?.From ?? default;
        // After a battle, show what the player looked at before. Otherwise the list depends on what opened the window.
        if (arguments is not { IsAfterBattle: true })
            lastView = origin switch
            {
                ReportFrom.AliBattle => (ReportSource.Alliance, AttackType.All, ""),
                // Unread reports are always the player's own. If there are none, open the last list again.
                ReportFrom.MainPanel when API.Role.UnreadReportAmount == 0 => lastView with { TopReport = "" },
                _ => OwnReports,
            };
        Follow(RolePropertyManager.GUILDNAME, OnAllianceChanged, now: true);
        Data?.ExtendUnread();
        Listen(EventDefine.Reports_Received, _ => ShowReports());
        Listen(EventDefine.SubReports_Received, _ => ShowReports());
        Request(static () => Data?.SendRequstSimpleReport(ReportSource.Kept));
        RequestOften(RequestAllianceReports);
    }

    protected override void OnPanel(BattleReportPanel panel)
    {
        panel.On<ReportSource, AttackType>(BattleReportPanel.ChooseType, (source, filter) =>
        {
            lastView = (source, filter, "");
            RequestAllianceReports();
            ShowReports();
            panel.GoTo("");
        });
        panel.On<BattleReportUnit>(BattleReportPanel.CLICK_OPEN_OVERVIEW, report =>
        {
            lastView.TopReport = panel.TopReport;
            API.UIService.Open<BattleOverViewPanelService>(new BattleOverViewPanelService.Arguments(origin, report));
        });
        panel.On<BattleReportUnit>(BattleReportPanel.CLICK_ITEM_SUBARROW, report =>
        {
            Data?.SwitchArrowState(report);
            ShowReports();
        });
        panel.On<BattleReportUnit>(BattleReportPanel.GoThere, report =>
        {
            API.UIService.Close(this);
            API.GoToTools.GoToTile(report.mBrrColPosX, report.mBrrColPosY);
        });
    }

    protected override void OnShown(BattleReportPanel panel)
    {
        panel.Choose(lastView.Source, lastView.Filter);
        ShowReports();
        panel.GoTo(lastView.TopReport);
    }

    /// <summary>
    /// Switches from the alliance's battles to the player's own when the player has left the alliance.
    /// </summary>
    void OnAllianceChanged()
    {
        if (lastView.Source == ReportSource.Alliance && API.Role.GuildName.Length == 0)
            lastView.Source = ReportSource.Personal;
        if (Shown is not { } panel)
            return;
        panel.Choose(lastView.Source, lastView.Filter);
        ShowReports();
        RequestAllianceReports();
    }

    /// <summary>Requests the alliance's battles again, because new ones happen while the window is open.</summary>
    static void RequestAllianceReports()
    {
        if (lastView.Source == ReportSource.Alliance)
            Data?.SendRequstSimpleReport(ReportSource.Alliance);
    }

    void ShowReports() => Shown?.Fill(Data?.GetReports(lastView.Source, lastView.Filter) ?? []);

    /// <summary>Marks all reports as read when the window closes.</summary>
    protected override void OnDestroy()
    {
        if (API.Role.UnreadReportAmount > 0)
            Data?.SendReportRead();
    }

    /// <summary>Returns to where the player was before the battle, if they come from one.</summary>
    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        Data?.ClearAllExtendState();
        FightSceneService.Leave();
    }
}
