namespace Ordovan.GameLogic.UI;

/// <summary>
/// The buttons for signing up, fighting and collecting the prize, as the opening hours allow, with the results of the
/// day.
/// </summary>
[Layout("BattleArenaPanel", "BottomInfo/BottomRightFrame")]
public sealed class ArenaGate
{
    [Child("btnSignUp")]
    CButton mSignUpBtn = null!;

    [Child("btnSignUp/Text")]
    CText mSignUpBtnTxt = null!;

    [Child("btnSignUp/txtTime")]
    CText ArenaSignText = null!;

    [Child("btnStartBattle")]
    CButton mBeginBattleBtn = null!;

    [Child("btnStartBattle/Text")]
    CText mBeginBattleTxt = null!;

    [Child("btnStartBattle/txtTime")]
    CText ArenaTime = null!;

    [Child("btnGetReward")]
    CButton mGetRewardBtn = null!;

    [Child("btnGetReward/Text")]
    CText mGetRewardTxt = null!;

    [Child("btnGetReward/Score")]
    CText mScoreTxt = null!;

    [Child("AfterBattle/BattleResult")]
    CText mBattleResultTxt = null!;

    [Child("AfterBattle/CountTime")]
    CText mBattleCountTimeTxt = null!;

    readonly bool showsDetails;

    /// <param name="showsDetails">Whether to show countdowns, and to offer signing up for tomorrow after today's
    /// fights.</param>
    public ArenaGate(SceneObject root, bool showsDetails)
    {
        this.showsDetails = showsDetails;
        Layouts.Bind(this, root);
        mSignUpBtn.Clicked.Add(static () => API.UIService.Open<BattleArenaSignUpPanelService>());
        mBeginBattleBtn.Clicked.Add(static () => API.UIService.Open<BattleArenaStartPanelService>());
        mGetRewardBtn.Clicked.Add(() =>
            SingleRequest.Send(
                mGetRewardBtn.Owner,
                static () => API.DataService.Running<BattleArenaDataService>()?.OwnRanking?.Prize,
                BattleArenaDataService.TakePrize
            )
        );
    }

    /// <param name="ranking">The player's standing; null until the server has sent it.</param>
    public void Show(ArenaRanking? ranking)
    {
        var phase = BattleArenaDataService.GetPhase(out var secondsUntilChange, out var secondsUntilOpening);
        var step =
            !showsDetails && phase == BattleTimeState.Closed ? ArenaStep.None : BattleArenaDataService.CurrentStep;
        ShowButtons(step);
        mGetRewardBtn.Owner.SetActive(BattleArenaDataService.CanTakePrize(ranking));
        ShowCountdowns(
            step,
            phase is BattleTimeState.Open or BattleTimeState.Judging
                ? ("UI_BattleArena_Closes", secondsUntilChange)
                : ("BattleArenaPanel007", secondsUntilOpening) // "The gates open in {0}"
        );
        ShowResults(ranking);
    }

    void ShowButtons(ArenaStep step)
    {
        mSignUpBtn.Owner.SetActive(step is ArenaStep.SignUp or ArenaStep.WaitForResults);
        mSignUpBtn.Interactable = step == ArenaStep.SignUp;
        mSignUpBtnTxt.text = API.Text.GetUIString(
            step == ArenaStep.WaitForResults
                ? "BattleArenaPanel005" // "The judges are counting"
                : "BattleArenaPanel004" // "Sign up"
        );
        mBeginBattleBtn.Owner.SetActive(step is ArenaStep.Fight or ArenaStep.WaitForOpening);
        mBeginBattleBtn.Interactable = step == ArenaStep.Fight;
        mBeginBattleTxt.text = API.Text.GetUIString(
            step == ArenaStep.Fight ? "UI_BattleArena_34" : "UI_BattleArena_Waits" // "Fight"
        );
    }

    void ShowCountdowns(ArenaStep step, (string Text, long Seconds) countdown)
    {
        foreach (var label in new CText[] { ArenaSignText, ArenaTime })
        {
            label.Owner.SetActive(showsDetails && step != ArenaStep.WaitForResults);
            if (showsDetails)
                Countdown.Start(label, GameTime.GetServerTimestamp + countdown.Seconds, onChange: remainingSeconds =>
                    label.text = API.Text.GetUIString(countdown.Text, Countdown.Write(remainingSeconds))
                );
        }
    }

    void ShowResults(ArenaRanking? ranking)
    {
        // Show today's score only after today's fights. Before them the prize is from an earlier day, whose score is no
        // longer known.
        var hasScore = API.Role.ArenaTodayState == BattleState.Finished;
        mScoreTxt.Owner.SetActive(hasScore);
        mScoreTxt.text = API.Text.GetUIString("BattleArenaPanel021", ranking?.PointsToday ?? 0); // "Today {0} points"
        // Without a score below it, the button's text is in the middle.
        mGetRewardTxt.Box.OffsetMin = mGetRewardTxt.Box.OffsetMin with { Y = hasScore ? mScoreTxt.Box.Size.Y : 0 };
        mBattleResultTxt.text = API.Text.GetUIString(
            "UI_BattleArena_41", // "{0} won, {1} lost, {2} drawn"
            API.Role.ArenaTodayVictoryCount,
            API.Role.ArenaTodayFailureCount,
            API.Role.ArenaTodayDrawCount
        );
        if (BattleArenaDataService.Hours is { } hours)
            mBattleCountTimeTxt.text = API.Text.GetUIString(
                "UI_BattleArena_42", // "Fights from {0} to {1}, prizes from {2} on"
                TimeOfDay(hours.Opens),
                TimeOfDay(hours.Closes),
                TimeOfDay(hours.ResultsReady)
            );

        static string TimeOfDay(int seconds) => TimeSpan.FromSeconds(seconds).ToString("hh\\:mm");
    }
}
