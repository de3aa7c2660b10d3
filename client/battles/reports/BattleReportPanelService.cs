namespace Ordovan.GameLogic.Service;

/// <summary>Battles that were fought lately, or that the player keeps. A tap on one tells the whole of it.</summary>
public sealed class BattleReportPanelService : WindowService<BattleReportPanel>
{
    /// <summary>The list and the report that the player looked at last. He finds them again when he has watched a battle from there.</summary>
    static (int Source, int AttackType, string Top) last = (BattleReportDataService.Personal, 0, "");

    static BattleReportPanelService() => StaticState.OnReset(static () => last = (BattleReportDataService.Personal, 0, ""));

    FightTurnSceneData? mFightTurnSceneData;

    static BattleReportDataService? Data => API.DataService.Running<BattleReportDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        mFightTurnSceneData = varStore?.GetObject(0) as FightTurnSceneData;
        // Whoever comes from a battle brings its report, and goes on where he was.
        if (varStore?.GetObject(1) is not BattleReportUnit)
            last = mFightTurnSceneData?.mReportFrom switch
            {
                FightTurnSceneData.ReportFrom.AliBattle => (BattleReportDataService.Alliance, 0, ""),
                // What is new is his own.
                FightTurnSceneData.ReportFrom.MainPanel when API.Role.UnreadReportAmount == 0 => last with { Top = "" },
                _ => (BattleReportDataService.Personal, 0, ""),
            };
        Follow(RolePropertyManager.GUILDNAME, FollowAlliance, now: true);
        Data?.ExtendUnread();
        Listen(EventDefine.Reports_Received, _ => Fill());
        Listen(EventDefine.SubReports_Received, _ => Fill());
        Request(static () => Data?.SendRequstSimpleReport(BattleReportDataService.Collected));
        RequestOften(AskAllies);
    }

    protected override void OnPanel(BattleReportPanel panel)
    {
        panel.On(BattleReportPanel.ChooseType, chosen =>
        {
            last = (chosen.GetInt(0), chosen.GetInt(1), "");
            AskAllies();
            Fill();
            panel.GoTo("");
        });
        panel.On<BattleReportUnit>(BattleReportPanel.CLICK_OPEN_OVERVIEW, report =>
        {
            last.Top = panel.Top;
            API.UIService.Open<BattleOverViewPanelService>(VarStores.Of(mFightTurnSceneData, report));
        });
        panel.On<BattleReportUnit>(BattleReportPanel.CLICK_ITEM_SUBARROW, report =>
        {
            Data?.SwitchArrowState(report);
            Fill();
        });
        panel.On<BattleReportUnit>(BattleReportPanel.GoThere, report =>
        {
            API.UIService.Close(this);
            API.GoToTools.GoToTile(report.mBrrColPosX, report.mBrrColPosY);
        });
    }

    protected override void OnShown(BattleReportPanel panel)
    {
        panel.Choose(last.Source, last.AttackType);
        Fill();
        panel.GoTo(last.Top);
    }

    /// <summary>Without allies nobody reads of their battles.</summary>
    void FollowAlliance()
    {
        if (last.Source == BattleReportDataService.Alliance && API.Role.GuildName.Length == 0) last.Source = BattleReportDataService.Personal;
        if (Shown is not { } panel) return;
        panel.Choose(last.Source, last.AttackType);
        Fill();
        AskAllies();
    }

    /// <summary>They fight while the player reads.</summary>
    static void AskAllies()
    {
        if (last.Source == BattleReportDataService.Alliance) Data?.SendRequstSimpleReport(BattleReportDataService.Alliance);
    }

    void Fill() => Shown?.Fill(Data?.GetReports(last.Source, last.AttackType) ?? []);

    /// <summary>What stood in the list counts as read, whichever way the player leaves it.</summary>
    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        if (API.Role.UnreadReportAmount > 0) Data?.SendReportRead();
        return true;
    }

    /// <summary>From the battlefield it leads back to where the player came from.</summary>
    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        Data?.ClearAllExtendState();
        FightTurnSceneData.LeaveFight(mFightTurnSceneData);
    }
}
