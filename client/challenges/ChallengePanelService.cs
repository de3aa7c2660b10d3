namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window of the older formation challenge and of the elite challenge. The argument is the kind. <see
/// cref="NewGeneralChallengePanelService"/> shows the hero challenge.
/// </summary>
public sealed class ChallengePanelService : WindowService<ChallengePanel>
{
    readonly ChallengeRecord challenges = new();
    ChallengeType kind;

    static ChallengeDataService? Data => API.DataService.Running<ChallengeDataService>();

    ChallengeData? State => challenges.GetChallengeData(kind);
    ChallengeStage? Stage => State is { } state ? Data?.GetStage(state) : null;

    /// <summary>How many more times the player can fight today.</summary>
    int Tries => Data?.GetChallengeConfInfo(kind)?.GetTriesLeft(State?.ChallengeCount ?? 0) ?? 0;

    protected override void OnStart(VarStore? varStore)
    {
        kind = varStore?.GetCount() > 0 ? varStore.Get<ChallengeType>() : ChallengeType.CHALLENGE_FORMATION;
        Keep(challenges, Refresh);
    }

    protected override void OnPanel(ChallengePanel panel)
    {
        panel.On(ChallengePanel.Attack, TryChallenge);
        panel.On(ChallengePanel.ClickSkip, Skip);
    }

    protected override void OnShown(ChallengePanel panel) => Refresh();

    void Refresh()
    {
        if (Data?.GetChallengeConfInfo(kind) is { } terms && Stage is { } stage)
            Shown?.Fill(terms, stage, Tries, GetObstacle(stage));
    }

    string? GetObstacle(ChallengeStage stage) =>
        ChallengeDataService.GetObstacle(
            stage.HasEnemies,
            // The hero challenge has no limit per day, so its DailyCount is 0.
            kind == ChallengeType.CHALLENGE_GENERAL
                ? 1
                : Tries,
            State!.ChallengeState
        );

    /// <summary>Lets the player choose an army, which is then sent to the challenge.</summary>
    void TryChallenge()
    {
        if (Stage is not { } stage)
            return;
        if (GetObstacle(stage) is { } reason)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(reason));
        else if (ChallengeDataService.TryChooseArmy(kind, stage))
            API.UIService.Close(this);
    }

    void Skip()
    {
        if (Tries == 0)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(ChallengeRules.NoTriesLeft));
        else if (Stage is null or { IsFirst: true })
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UISkip_First"));
        else
            SingleRequest.Ask(
                "UIChallenge_SkipOne",
                API.Text.GetUIString("UISkipNotice"),
                () => State?.ChallengeCount,
                () => Data?.TrySkipChallenge(kind)
            );
    }
}
