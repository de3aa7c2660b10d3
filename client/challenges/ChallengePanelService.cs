namespace Ordovan.GameLogic.Service;

/// <summary>The current stage of a challenge, as the window shows it.</summary>
/// <param name="Stage">The number of the stage. After the last stage has been won, it is still shown.</param>
/// <param name="Message">The text key of the enemy's message.</param>
/// <param name="Ground">The terrain number of the battlefield.</param>
/// <param name="Tries">The tries left today.</param>
/// <param name="Obstacle">The text key of the reason why no army can fight here now; null when one can.</param>
public sealed record ChallengeStage(
    DChallengeConfInfo Terms,
    int Stage,
    string Message,
    string Reward,
    int Ground,
    NpcArmy Army,
    int Tries,
    string? Obstacle
);

/// <summary>
/// The window of the older formation challenge and of the elite challenge. The argument is the kind. It can also show
/// the hero challenge, but players see that one in <see cref="NewGeneralChallengePanelService"/>.
/// </summary>
public sealed class ChallengePanelService : WindowService<ChallengePanel>
{
    readonly ChallengeRecord challenges = new();
    ChallengeType kind;

    static ChallengeDataService? Data => API.DataService.Running<ChallengeDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        kind = varStore?.GetCount() > 0 ? varStore.Get<ChallengeType>() : ChallengeType.CHALLENGE_FORMATION;
        Keep(challenges, Refresh);
        Follow(RolePropertyManager.GENERALREWARDSTATUS, Refresh);
    }

    protected override void OnPanel(ChallengePanel panel)
    {
        panel.On(ChallengePanel.Attack, TryChallenge);
        panel.On(ChallengePanel.ClickSkip, Skip);
        panel.On(ChallengePanel.ClickReward, static () => API.UIService.Open<HeroChallengeRewardPanelService>());
        panel.On(ChallengePanel.ClickRank, static () => API.UIService.Open<ChallengeRankPanelService>());
    }

    protected override void OnShown(ChallengePanel panel) => Refresh();

    void Refresh()
    {
        if (GetStage() is { } stage)
            Shown?.Fill(stage);
    }

    ChallengeStage? GetStage()
    {
        if (
            challenges.GetChallengeData(kind) is not { } state
            || Data is not { } data
            || data.GetChallengeConfInfo(kind) is not { } terms
        )
            return null;
        var isFinished = GetRow(state.mCurIndex) is null;
        var shownStage = isFinished ? state.mCurIndex - 1 : state.mCurIndex;
        if (GetRow(shownStage) is not { } shownRow || NpcArmies.Find(shownRow.Npc) is not { } army)
            return null;
        var tries = Math.Max(0, terms.DailyCount - state.ChallengeCount);
        return new(
            terms,
            shownStage,
            shownRow.Message,
            shownRow.Reward,
            shownRow.Ground,
            army,
            tries,
            ChallengeDataService.GetObstacle(
                !isFinished,
                kind == ChallengeType.CHALLENGE_GENERAL ? 1 : tries,
                state.ChallengeState
            )
        );

        (int Npc, string Message, string Reward, int Ground)? GetRow(int stage) =>
            kind switch
            {
                ChallengeType.CHALLENGE_FORMATION => data.GetFormationChallengeInfo(stage) is { } row
                    ? (row.NpcID, row.ShowMessage, row.Reward, row.Terrian)
                    : null,
                ChallengeType.CHALLENGE_ELITE => data.GetEliteChallengeInfo(stage) is { } row
                    ? (row.NpcID, row.ShowMessage, row.Reward, row.Terrian)
                    : null,
                _ => data.GetGeneralChallengeInfo(stage) is { } row
                    ? (row.NpcID, row.ShowMessage, row.Reward, row.Terrian)
                    : null,
            };
    }

    void TryChallenge()
    {
        if (GetStage() is not { } stage)
            return;
        if (stage.Obstacle is { } reason)
        {
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(reason));
            return;
        }
        if (kind == ChallengeType.CHALLENGE_GENERAL && !ChallengeDataService.CastleAllows(stage.Stage))
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UIChallenge001")); // "Upgrade your castle to open…"
            return;
        }
        ChallengeDataService.ChooseArmy(kind, stage.Army);
        API.UIService.Close(this);
    }

    void Skip()
    {
        if (GetStage() is not { Tries: > 0 } stage)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UIChallenge002")); // "You have no tries left today."
        else if (stage.Stage < 2)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UISkip_First"));
        else
            SingleRequest.Ask(
                API.Text.GetUIString("UISkipNotice"),
                () => challenges.GetChallengeData(kind)?.ChallengeCount,
                () => Data?.TrySkipChallenge(kind)
            );
    }
}
