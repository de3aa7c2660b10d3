/*
 * Draws two lower sections of the arena window and fills horizontal reward lists. ArenaStanding
 * and ArenaGate bind their controls to a scene root in the constructor, and from then on the owner
 * calls Show whenever the data changes. ArenaStanding works from the grade and score it is given,
 * while ArenaGate also reads the opening hours, the current offer and today's results from
 * BattleArenaDataService and API.Role. Neither keeps the data it was shown, so the display is only
 * as fresh as the last Show, apart from the running countdowns.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The player's grade and score, and what is missing for the next grade. Two windows use it.</summary>
[Layout("BattleArenaPanel", "BottomInfo/BottomLeftFrame")]
public sealed class ArenaStanding
{
    [Child("CurStage/imgCurStage")]
    CImage mImgCurStage = null!;

    [Child("CurStage/imgStage/Text")]
    CText mImgStageText = null!;

    [Child("txtCurrentScore")]
    CText mTxtCurScore = null!;

    [Child("txtNextStage")]
    CText mTxtNextStage = null!;

    [Child("NextStage/imgCurStage")]
    CImage mImgNextStage = null!;

    [Child("NextStage/imgStage/Text")]
    CText mImgNextStageText = null!;

    [Child("NextStage/Cap")]
    CText mNextStageCap = null!;

    public ArenaStanding(SceneObject root) => Layouts.Bind(this, root);

    public void Show(int grade, int score)
    {
        // Null when the grade table has no row for the following grade. The emblem then falls back
        // to the highest grade's, and both captions use the same text.
        var next = ArenaGrade.Of(grade + 1);
        var nextSign = ArenaGrade.Sign(next?.AGrade ?? ArenaGrade.Highest);
        mImgCurStage.ChangeSprite(ArenaGrade.Sign(grade));
        mImgStageText.text = API.Text.GetUIString(ArenaGrade.Sign(grade));
        mTxtCurScore.text = API.Text.GetUIString("UI_BattleArena_04", score);
        mImgNextStage.ChangeSprite(nextSign);
        mImgNextStageText.text = API.Text.GetUIString(nextSign);
        mNextStageCap.text = API.Text.GetUIString(next is null ? "BattleArenaPanel012" : "UI_BattleArena_NextGrade");
        // The cases are tried in order: no next grade, a next grade that still waits for an era,
        // then the points missing. With a BaseScore of 1200, a score of 950 gives 250; a score of
        // 1300 gives 0 because the difference is never shown as negative.
        mTxtNextStage.text =
            next is null ? API.Text.GetUIString("BattleArenaPanel012")
            : ArenaGrade.GetUnlockEra(next.AGrade) is { } era ? API.Text.GetUIString("UI_BattleArenaEraLimit", era)
            : API.Text.GetUIString("UI_BattleArena_03", Math.Max(0, next.BaseScore - score));
    }
}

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
        // Binding has to come before the click handlers are added, because the button fields are
        // null until then.
        Layouts.Bind(this, root);
        mSignUpBtn.Clicked.Add(static () => API.UIService.Open<BattleArenaSignUpPanelService>());
        mBeginBattleBtn.Clicked.Add(static () => API.UIService.Open<BattleArenaStartPanelService>());
        // The prize is passed as a function that looks up the running service, so it is read from
        // current data and not fixed when the gate is built. It yields null while there is no
        // service or no ranking.
        mGetRewardBtn.Clicked.Add(() =>
            Spending.Send(
                mGetRewardBtn.Owner,
                static () => API.DataService.Running<BattleArenaDataService>()?.GetArenaRankData()?.RewardID,
                BattleArenaDataService.RequestBattleArenaGetReward
            )
        );
    }

    /// <param name="own">The player's standing; null until the server has sent it.</param>
    public void Show(ArenaRankData? own)
    {
        var time = BattleArenaDataService.GetCurrArenaBattleTimeState(out var left, out var opening);
        // ArenaOffer.None hides both the sign-up and the fight button. Without details that is
        // forced in State4, whatever the service offers.
        var offer = !showsDetails && time == BattleTimeState.State4 ? ArenaOffer.None : BattleArenaDataService.Offer;
        // During Settles the button stays visible but can't be clicked, and only its text changes.
        // The fight button below does the same for Waits.
        mSignUpBtn.Owner.SetActive(offer is ArenaOffer.SignUp or ArenaOffer.Settles);
        mSignUpBtn.Interactable = offer == ArenaOffer.SignUp;
        mSignUpBtnTxt.text = API.Text.GetUIString(
            offer == ArenaOffer.Settles ? "BattleArenaPanel005" : "BattleArenaPanel004"
        );
        mBeginBattleBtn.Owner.SetActive(offer is ArenaOffer.Fight or ArenaOffer.Waits);
        mBeginBattleBtn.Interactable = offer == ArenaOffer.Fight;
        mBeginBattleTxt.text = API.Text.GetUIString(
            offer == ArenaOffer.Fight ? "UI_BattleArena_34" : "UI_BattleArena_Waits"
        );
        // Both values are seconds from now: until the change in State2 and State3, until the
        // opening in the other states.
        var (text, seconds) = time is BattleTimeState.State2 or BattleTimeState.State3
            ? ("UI_BattleArena_Closes", left)
            : ("BattleArenaPanel007", opening);
        // Each pass has its own loop variable, so each countdown callback writes to its own label.
        // Both labels get the same countdown, since either button may be the visible one.
        foreach (var shown in new CText[] { ArenaSignText, ArenaTime })
        {
            shown.Owner.SetActive(showsDetails && offer != ArenaOffer.Settles);
            if (showsDetails)
                Countdown.Start(shown, GameTime.GetServerTimestamp + seconds, onChange: rest =>
                    shown.text = API.Text.GetUIString(text, Countdown.Write(rest))
                );
        }
        // A missing standing compares as false, so the button stays hidden until the server has
        // answered. It is also hidden during Settles, even if there is a prize.
        mGetRewardBtn.Owner.SetActive(own?.Breceived == true && offer != ArenaOffer.Settles);
        // Show today's score only after today's fights. Before them the prize is from an earlier day, whose score is no
        // longer known.
        mScoreTxt.text =
            API.Role.ArenaTodayState == (int)BattleState.State3
                ? API.Text.GetUIString("BattleArenaPanel021", own?.TodayScore ?? 0)
                : "";
        mBattleResultTxt.text = API.Text.GetUIString(
            "UI_BattleArena_41",
            API.Role.ArenaTodayVictoryCount,
            API.Role.ArenaTodayFailureCount,
            API.Role.ArenaTodayDrawCount
        );
        // The pattern needs exactly three parts separated by semicolons. With any other number the
        // label keeps its previous text.
        if (API.Text.GetGameConfigString(ArenaHours.Setting).Split(';') is [var opens, var closes, var resultsReady])
            mBattleCountTimeTxt.text = API.Text.GetUIString(
                "UI_BattleArena_42",
                WithoutSeconds(opens),
                WithoutSeconds(closes),
                WithoutSeconds(resultsReady)
            );

        // Cuts the last three characters, so "09:30:00" becomes "09:30". Texts of three characters
        // or fewer are returned whole.
        static string WithoutSeconds(string time) => time.Length > 3 ? time[..^3] : time;
    }
}

/// <summary>A helper for horizontal lists of rewards.</summary>
static class ArenaPrizes
{
    /// <summary>
    /// Turns the reward ids into cell data and hands it to the list before refilling, so that the
    /// cells are built from the new rewards.
    /// </summary>
    public static void Show(LoopHorizontalScrollRect list, List<string> rewards)
    {
        list.SetObjectsToFill(AwardItemCellDataModel.GetAwardItemCellData(rewards, null, combineItemNum: true));
        list.RefillCells();
    }
}
