namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that opens after an attempt at the formation challenge or the ranked challenge, and shows the results of
/// its fights.
/// </summary>
public sealed class BattleDemoPanelService : WindowService<BattleDemoPanel>
{
    /// <param name="Flow">The flow ID that the reports of this attempt at the challenge share.</param>
    public sealed record Arguments(int Flow, ChallengeType Kind);

    /// <summary>
    /// Whether a second window of this kind waits until the first has closed. It does, because two armies can finish
    /// their challenges at the same time.
    /// </summary>
    public override bool TakesTurns => true;

    readonly ReportPersonallyRec reports = new();
    Arguments? attempt;

    int mReportFlowID => attempt?.Flow ?? 0;
    ChallengeType? mChallengeType => attempt?.Kind;

    /// <summary>The reports about the fights of the attempt.</summary>
    List<BattleReportUnit> Fights => reports.GetUnitDataByFlowId(mReportFlowID);

    protected override BattleDemoPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigher<BattleDemoPanel>(
            varStore,
            overridePrefabID: varStore?.Get<Arguments>() is { Kind: ChallengeType.CHALLENGE_FORMATION_RANK }
                ? "BattleDemoRankPanel"
                : "BattleDemoPanel"
        );

    protected override void OnStart(VarStore? varStore)
    {
        attempt = varStore?.Get<Arguments>();
        // The reports of a challenge arrive one by one, so fill the panel again with each.
        Keep(reports, ShowReports);
    }

    protected override void OnPanel(BattleDemoPanel panel)
    {
        // A reward means that the attempt is over, so close the window. After a single fight it stays open for the
        // player to look at.
        panel.On(BattleDemoPanel.AllReportsShown, () =>
        {
            if (IsRewardShown && Fights.Count > 1)
                API.UIService.Close(this);
        });
        panel.On(BattleDemoPanel.Continue, () =>
        {
            // Copy the field before closing, because closing can open the window for the next challenge, which
            // overwrites the field.
            var challenge = mChallengeType;
            API.UIService.Close(this);
            if (IsRewardShown)
                return;
            if (challenge is ChallengeType.CHALLENGE_FORMATION_NEW or ChallengeType.CHALLENGE_FORMATION_RANK)
                API.DataService.Running<ChallengeDataService>()?.OpenChallenge(challenge.Value);
        });
    }

    protected override void OnShown(BattleDemoPanel panel) => ShowReports();

    static bool IsRewardShown =>
        API.UIService.StateRunning<CommonRewardPanelService>() || API.UIService.StateRunning<FullRewardPanelService>();

    void ShowReports() => Shown?.Fill(Fights, IsRewardShown);
}
