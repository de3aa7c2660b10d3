namespace Ordovan.GameLogic.Service;

/// <summary>Tells a drill of several fights as soon as it was fought. The arguments are the number that its reports share, and the kind of drill.</summary>
public sealed class BattleDemoPanelService : WindowService<BattleDemoPanel>
{
    /// <summary>Two armies may come back from drills at once.</summary>
    public override bool TakesTurns => true;

    readonly ReportPersonallyRec reports = new();
    int mReportFlowID;
    ChallengeType mChallengeType;

    protected override BattleDemoPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigher<BattleDemoPanel>(varStore,
            overridePrefabID: (ChallengeType)(varStore?.GetInt(1) ?? 0) == ChallengeType.CHALLENGE_FORMATION_RANK ? "BattleDemoRankPanel" : "BattleDemoPanel");

    protected override void OnStart(VarStore? varStore)
    {
        (mReportFlowID, mChallengeType) = (varStore?.GetInt(0) ?? 0, (ChallengeType)(varStore?.GetInt(1) ?? 0));
        // The reports of a drill come one by one.
        Keep(reports, Fill);
    }

    protected override void OnPanel(BattleDemoPanel panel)
    {
        // A reward says that the drill is over; a single fight is still worth a look.
        panel.On(BattleDemoPanel.AllTold, _ =>
        {
            if (Rewarded && reports.GetUnitDataByFlowId(mReportFlowID).Count > 1) API.UIService.Close(this);
        });
        panel.On(BattleDemoPanel.Continue, _ =>
        {
            // The next drill may be told at once.
            var told = mChallengeType;
            API.UIService.Close(this);
            if (Rewarded) return;
            if (told is ChallengeType.CHALLENGE_FORMATION_NEW or ChallengeType.CHALLENGE_FORMATION_RANK)
                API.DataService.Running<ChallengeDataService>()?.OpenChallenge((int)told);
        });
    }

    protected override void OnShown(BattleDemoPanel panel) => Fill();

    static bool Rewarded => API.UIService.StateRunning<CommonRewardPanelService>() || API.UIService.StateRunning<FullRewardPanelService>();

    void Fill() => Shown?.Fill(reports.GetUnitDataByFlowId(mReportFlowID), Rewarded);
}
