/// <summary>The challenges that a city offers.</summary>
public sealed class ChallengeJourney : ServerJourney
{
    /// <summary>The time that an army needs to reach its opponent.</summary>
    static readonly TimeSpan marchTime = TimeSpan.FromSeconds(6);

    /// <summary>
    /// One army makes one trip, and the first entry of the day's record tells how far it is: its
    /// state leaves CHALLENGE_NONE on departure and returns there once the fight is settled.
    /// </summary>
    [Fact]
    public void An_army_attacks_the_camps_of_the_daily_challenge()
    {
        BeginNewRole();
        // The castle level is set on the server before the player enters the city, so the
        // challenge is already open when its window is asked for.
        BuildCastleFor(ChallengeType.CHALLENGE_FORMATION_NEW);
        Newcomer.EnterCity(Player);
        API.DataService.Running<ChallengeDataService>()!.OpenChallenge(ChallengeType.CHALLENGE_FORMATION_NEW);
        Player.Until("NewFormationChallengePanel");
        Picture("challenge");
        Player.Tap("NewFormationChallengePanel/UI/BottomInfo/Attack");
        SendArmy("challenge-army");
        // The record is fetched once and then polled through this reference. The waits below
        // therefore rely on the client updating this same object in place; a replaced record would
        // leave them reading old values.
        var today = API.DataService.Running<ChallengeDataService>()!.newFormationChallengeRecord;
        Player.Until(() => today.Data[0].ChallengeState != ChallengeState.CHALLENGE_NONE, "The army did not set out");
        // The clock jumps in two steps of marchTime, 12 seconds in all, with a real second after
        // each so that the game can act on the first jump before the next one.
        for (var i = 0; i < 2; i++)
        {
            Player.SkipTime(marchTime);
            Player.Wait(1);
        }
        // The idle state alone would prove nothing, since the entry also has it before the army
        // leaves. The wait above has seen it change, and here the count of 1 and fewer than 6
        // armies show that a camp fell.
        Player.Until(
            () => today.Data[0] is { ChallengeState: ChallengeState.CHALLENGE_NONE, ChallengeCount: 1, ArmyCount: < 6 },
            "No camp was beaten"
        );
        Picture("challenge-won");
        Player.Tap("BattleDemoPanel/BtnSure");
        Picture("challenge-after");

        WatchTheBattleAgain();
    }

    /// <summary>
    /// Needs a finished fight, because the report that it opens is the one which the attack has
    /// just produced. The windows come back in reverse order: first the list of reports, then the
    /// challenge.
    /// </summary>
    void WatchTheBattleAgain()
    {
        // After watching the battle again from its report, the player returns to the camps.
        Player.Tap("NewFormationChallengePanel/UI/BottomInfo/RightInfo/ReportButton");
        Player.Tap("ReportCell/Bg");
        Player.Tap("BattleReportOverView/BtnGroup/BtnReview");
        Player.UntilBattleShows();
        Assert.Null(SceneView.Find("NewFormationChallengePanel"));
        LeaveBattle();
        Player.Until("ReportCell/Bg");
        Player.Tap("BattleReportPanel/UIFrame/btnClose");
        Player.Until("NewFormationChallengePanel");
    }

    /// <summary>
    /// The steps build on each other. The two fights produce the reports that are replayed
    /// afterwards, and the heroes' gains are collected last, from the challenge window to which
    /// each replay returns.
    /// </summary>
    [Fact]
    public void A_won_hero_challenge_can_be_watched_and_brings_rewards()
    {
        BeginNewRole();
        SetStrength(900);
        BuildCastleFor(ChallengeType.CHALLENGE_GENERAL);
        Newcomer.EnterCity(Player);
        API.DataService.Running<ChallengeDataService>()!.OpenChallenge(ChallengeType.CHALLENGE_GENERAL);
        Player.Until("NewGeneralChallengePanel");
        Picture("hero-challenge");
        Player.Tap("BtnCountItem/PropItem/PropItem(Clone)/item/imgBg");
        Player.Until("HeroChallengeRewardPanel");
        Player.Do("key escape");
        BeatTwoOpponents();

        // The silent replay has to come first. The speaking one dates the battle to three seconds
        // ago, and with such a recent date the opponent would speak in a later replay, too.
        LeaveTheFirstBattleEarly(speaks: false);
        LeaveTheFirstBattleEarly(speaks: true);
        TakeWhatTheHeroesFound();
    }

    /// <summary>
    /// Fights twice with a single army: SendArmy runs once, and the second fight starts from the
    /// result window of the first. It ends in the challenge window, where the replays also end.
    /// </summary>
    void BeatTwoOpponents()
    {
        Player.Tap("NewGeneralChallengePanel/UI/ChallengeArea/Buttons/Attack");
        SendArmy();
        Picture("hero-challenge-march");
        Player.SkipTime(marchTime);
        Watch(speaks: true);
        // The army goes on to the next opponent, who doesn't speak.
        Player.Tap("BattleResultPanel/BtnNextStage");
        Player.UntilGone("BattleResultPanel");
        // This must not open the question about quitting, which would cover the next battle.
        Player.Do("key escape");
        // One second is skipped here instead of marchTime, as the army doesn't set out from the
        // city again. The challenge level on the client reaches 2 when the second win has arrived,
        // and only then is there a battle to watch.
        Player.SkipTime(TimeSpan.FromSeconds(1));
        Player.Until(() => API.Role.GernalChallengLevel == 2, "The second fight did not end");
        Watch(speaks: false);
        Player.Tap("BattleResultPanel/BtnOk");
        // The player is back in the window of the hero challenge.
        Player.Until("NewGeneralChallengePanel");
    }

    /// <summary>
    /// Gains come with time, so the clock jumps four hours before the preview is opened. Confirming
    /// the preview must replace it with the reward window; the check for null catches a preview
    /// that stays open behind it.
    /// </summary>
    void TakeWhatTheHeroesFound()
    {
        Player.SkipTime(TimeSpan.FromHours(4));
        Player.Wait(2);
        Player.Tap("NewGeneralChallengePanel/UI/Gift/BtnFightReward");
        Player.Until("GuaRewardPreviewPanel/BtnSure");
        Picture("hero-challenge-gains");
        Player.Tap("GuaRewardPreviewPanel/BtnSure");
        Player.Until("FullRewardPanel/RewardArea/BtnSure");
        Picture("hero-challenge-taken");
        Assert.Null(SceneView.Find("GuaRewardPreviewPanel"));
        Player.Tap("FullRewardPanel/RewardArea/BtnSure");
        Player.Tap("NewGeneralChallengePanel/UI/btnClose");
        Player.Until("MainCityPanel");
    }

    /// <summary>
    /// Opens the older window directly through the UI service, with the kind of challenge as its
    /// argument, where the other tests go through OpenChallenge. The test passes when the list of
    /// armies closes after sending; it doesn't wait for a fight.
    /// </summary>
    [Fact]
    public void The_older_challenge_window_sends_armies_to_the_hero_challenge_too()
    {
        BeginNewRole();
        BuildCastleFor(ChallengeType.CHALLENGE_GENERAL);
        Newcomer.EnterCity(Player);
        API.UIService.Open<ChallengePanelService>(VarStores.Of(ChallengeType.CHALLENGE_GENERAL));
        Player.Tap("ChallengePanel/Buttons/Attack");
        SendArmy();
    }

    /// <summary>
    /// Runs the same stage setup through two fights, one with a power of 9000 and one with a power
    /// of 1. The win must end in the reward window and the defeat in the battle report, without a
    /// battle scene to leave in between.
    /// </summary>
    [Fact]
    public void Skipped_fights_give_the_reward_at_once_and_report_a_defeat()
    {
        const int skipped = 32; // the setting "GeneralChallengeSkipLevel" must allow skipping this stage
        BeginNewRole();
        SetStrength(9000);
        BuildCastleFor(ChallengeType.CHALLENGE_GENERAL);
        // These three values place the player right before stage 32: the level reached is 31, the
        // current index is 32 and the final round is 33. Winning then raises the level from 31 to
        // 32, which the check after the first fight expects.
        Server.Loop.Ask(() =>
        {
            Anna.Role.GeneralFinalRound = skipped + 1;
            Anna.Role.GernalChallengLevel = skipped - 1;
            Anna.Role.Challenges.Find(row => row.Type == ChallengeType.CHALLENGE_GENERAL)!.CurrentIndex = skipped;
        });
        Newcomer.EnterCity(Player);
        // The switch is static, so it can be set without a running service. It is set before the
        // window opens and before either fight starts.
        ChallengeDataService.IsSkipOn = true;
        API.DataService.Running<ChallengeDataService>()!.OpenChallenge(ChallengeType.CHALLENGE_GENERAL);
        Fight();
        Player.Until("RewardPanel");
        Assert.Equal(skipped, API.Role.GernalChallengLevel);
        Player.UntilGone("RewardPanel");
        Player.SkipTime(TimeSpan.FromSeconds(20));
        Player.Wait(1);
        // The heroes are weakened after the first reward has gone, so the change can affect the
        // second fight but not the first.
        SetStrength(1);
        Fight();
        Player.Until("BattleReportOverView");
        Picture("hero-challenge-lost");

        // Expects the hero challenge window to be open. It doesn't wait for an outcome, because
        // the two calls end in different windows and each caller waits for its own.
        void Fight()
        {
            Player.Tap("NewGeneralChallengePanel/UI/ChallengeArea/Buttons/Attack");
            SendArmy();
            Player.SkipTime(marchTime);
        }
    }

    /// <summary>
    /// A challenge that ends must not disturb a player on the map or in another battle. Its result shows as soon as the
    /// player is free.
    /// </summary>
    [Fact]
    public void A_challenge_won_while_the_player_is_elsewhere_still_shows_its_reward()
    {
        BeginNewRole();
        SetStrength(9000);
        BuildCastleFor(ChallengeType.CHALLENGE_ELITE); // this challenge opens last, so the others are open, too
        // This first win is shown at once, as nothing else occupies the player. It also leaves
        // behind the battle report that the next step replays.
        Win(ChallengeType.CHALLENGE_FORMATION);
        Player.Until("RewardPanel");
        Player.UntilGone("RewardPanel");
        WinDuringAnotherBattle();
        WinWhileWriting();
    }

    /// <summary>Fights the first challenge of a kind, and waits until it is won.</summary>
    void Win(ChallengeType kind)
    {
        // Sends the first army through the data service, without the windows that SendArmy uses,
        // so it also works while a battle or another window is open.
        var army = API.DataService.Running<ArmyInfoService>()!.GetArmies()[0];
        API.DataService.Running<ChallengeDataService>()!
            .TryChallenge(army.strUID, kind, CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, army.strCityUID);
        // The order gets half a second to be carried out before the clock jumps. Time skipped
        // before the army has left would not shorten its march.
        Player.Wait(0.5);
        Player.SkipTime(marchTime);
        // A win moves the index from 1 to 2. The pattern also fails while there is no data for
        // this kind, so the wait simply goes on. A second win of the same kind would not be
        // noticed here, since the index would already be past 1.
        Player.Until(
            () => API.DataService.Running<ChallengeDataService>()!.GetChallengeData(kind) is { mCurIndex: 2 },
            "The challenge did not end"
        );
    }

    /// <summary>
    /// Keeps the player in a replay while another army wins the elite challenge. The reward may
    /// show only after the replay and its report are closed.
    /// </summary>
    void WinDuringAnotherBattle()
    {
        Player.SkipTime(TimeSpan.FromSeconds(20));
        // Single demands exactly one personal report, namely the one from the formation challenge.
        // Another fight before this step would make it throw, so this must run before any further
        // win.
        API.UIService.Open<BattleOverViewPanelService>(
            new BattleOverViewPanelService.Arguments(
                ReportFrom.Report_Table,
                API.DataService.Running<BattleReportDataService>()!
                    .GetReports(ReportSource.Personal, AttackType.All)
                    .Single()
            )
        );
        StartReplay();
        Player.UntilBattleShows();
        Win(ChallengeType.CHALLENGE_ELITE);
        Player.Wait(1);
        // The elite fight is over by now, but the scene must still hold the formation battle.
        // Comparing the report's challenge type shows whether the new result has replaced the
        // battle on screen.
        Assert.Equal(
            ChallengeType.CHALLENGE_FORMATION,
            API.SceneService.Running<FightSceneService>()!.Shown!.Report!.challengeType
        );
        LeaveBattle();
        CloseReport();
        Player.Until("RewardPanel");
        Player.UntilGone("RewardPanel");
    }

    void WinWhileWriting()
    {
        // The result must not interrupt a player who is writing something in the city.
        Newcomer.EnterCity(Player);
        API.UIService.Open<LordPanelService>();
        Player.Tap("LordPanel/Body/Info/Notice/Input");
        Player.Type("Peace");
        Win(ChallengeType.CHALLENGE_GENERAL);
        // That something doesn't happen can't be polled for, so the test gives the result a second
        // in which it could wrongly interrupt.
        Player.Wait(1);
        // The text must still be unsaved and the scene must still be the city. A result that
        // closed the window or opened the battle would break one of the two.
        Assert.True(API.UIService.HasUnsaved && In(SceneType.MainCityScene));
        // Publishing ends the unsaved state and closing the window frees the player. The reward is
        // expected only after both.
        Player.Tap("LordPanel/Body/Info/Notice/Publish");
        Player.Tap("LordPanel/Body/Info/Close");
        Player.Until("RewardPanel");
    }

    /// <summary>
    /// The castle level is raised before the connection is cut, so the login that follows already
    /// finds the challenge open and can enter the player in the season.
    /// </summary>
    [Fact]
    public void A_win_in_the_season_ranks_the_player_and_the_ranks_list_their_rewards()
    {
        BeginNewRole();
        SetStrength(9000);
        BuildCastleFor(ChallengeType.CHALLENGE_FORMATION_RANK);
        // Players join the season when they log in, and a reconnect counts as a login.
        Player.Do("cut");
        Newcomer.EnterCity(Player);
        API.DataService.Running<ChallengeDataService>()!.OpenChallenge(ChallengeType.CHALLENGE_FORMATION_RANK);
        Player.Tap("RankChallengePanel/BottomInfo/BottomRightFrame/Buttons/Attack");
        SendArmy();
        Player.SkipTime(marchTime);
        Player.Tap("BattleDemoRankPanel/BtnSure");
        // The list of ranks has to be filled before the picture is taken; its first cell is the
        // sign for that.
        Player.Until("ChaRankCell");
        Picture("rank-challenge");
        Player.Tap("BtnCountRwd/PropItem/PropItem(Clone)/item/imgBg");
        Player.Until("RankChaRewardPanel");
    }

    /// <summary>
    /// Puts the player in front of the sixth opponent, tries to attack with a forbidden formation,
    /// and then with an allowed one. The tries are compared in between, so a refused attack that
    /// costs one would be noticed.
    /// </summary>
    [Fact]
    public void A_forbidden_formation_is_reported_before_it_costs_a_try()
    {
        // This opponent in the table "RankChallenge50" forbids a formation.
        const int round = 6;
        const int army = 3032;
        const int forbidden = 2;
        const int allowed = 1;
        BeginNewRole();
        SetStrength(9000);
        BuildCastleFor(ChallengeType.CHALLENGE_FORMATION_RANK);
        Player.Do("cut");
        Server.Loop.Ask(() =>
        {
            // Single needs the season's row, which exists only after the login caused by the cut
            // above. Armies counts down: round 6 means five fewer than TotalArmies, so a total of
            // 50 would give 45.
            var season = Anna.Role.RankingChallenges.Single();
            (season.Armies, season.NPCArmyId, season.NPCGroup) = (season.TotalArmies - round + 1, army, army);
        });
        // The formation is forbidden before the player enters the city, so the list of armies
        // shows it from the start.
        LineUp(forbidden);
        Newcomer.EnterCity(Player);
        API.DataService.Running<ChallengeDataService>()!.OpenChallenge(ChallengeType.CHALLENGE_FORMATION_RANK);
        Player.Tap("RankChallengePanel/BottomInfo/BottomRightFrame/Buttons/Attack");
        Player.ChooseArmy();
        Picture("challenge-forbidden");
        Player.Tap(Driver.SendButton);
        Player.Wait(1);
        Assert.Contains(API.Text.GetSysString("Challenge_Formation"), ContentOf("ChooseArmySurePanel"));
        const int triesPerDay = 5;
        // Both numbers of the pair stand at 5, so the refused attack has used up none of the day's
        // tries.
        Assert.Equal(
            (triesPerDay, triesPerDay),
            API.DataService.Running<ChallengeDataService>()!.GetTries(ChallengeType.CHALLENGE_FORMATION_RANK)
        );
        // The formation changes on the server while the window is still open. The same button is
        // tapped again without choosing the army anew, so the window has to take over the change
        // by itself.
        LineUp(allowed);
        Player.Tap(Driver.SendButton);
        Player.Until(() => SceneView.Find("ChooseArmySurePanel") == null, "The army did not set out");

        // Changes the first army that the player owns, which must be the same one that ChooseArmy
        // picks in the window.
        void LineUp(int formation) => Server.Loop.Ask(() => Anna.Own<Army>().First().Formation = formation);
    }

    /// <summary>Sends the first army of the list, after the page with the forecast.</summary>
    void SendArmy(string picture = "")
    {
        Player.ChooseArmy();
        // An empty name means that no picture is wanted, so most callers can leave the argument
        // out.
        if (picture.Length > 0)
            Picture(picture);
        Player.Tap(Driver.SendButton);
        // The list disappears when the army is sent. Callers may skip the march time right after
        // this.
        Player.UntilGone("ChooseArmyLoopScrollItem");
    }

    /// <summary>Gives the player the castle level at which a challenge opens.</summary>
    void BuildCastleFor(ChallengeType kind) =>
        Server.Loop.Ask(() =>
            Anna.Role.MainCityLevel = GameTables.Get<ChallengeConf>().Find("ChallengeType", (int)kind)!.OpenCastleLv
        );

    /// <summary>Gives all of the player's heroes this attack and defence, and many soldiers.</summary>
    void SetStrength(float power) =>
        Server.Loop.Ask(() =>
        {
            // The 300 soldiers don't depend on the power. SetStrength(1) thus gives a large but
            // feeble army, which can still set out and then loses.
            foreach (var hero in Anna.Own<Hero>())
                (hero.Atk, hero.Def, hero.SoldierCount) = (power, power, 300);
        });

    /// <summary>Watches the first battle again, and leaves it while the leaders are still facing each other.</summary>
    /// <param name="speaks">Whether to date the battle a few seconds back. The opponent only speaks after a recent
    /// battle.</param>
    void LeaveTheFirstBattleEarly(bool speaks)
    {
        // The change is made in the server's report at index 0, while the replay below is chosen
        // by its challenge level. Both must mean the same battle, or the opponent would stay
        // silent.
        if (speaks)
            Server.Loop.Ask(() => BattleReports.Of(Anna)[0].BattleTime = Server.Clock.Now - 3);
        // Gives the new date time to reach the client, which opens its own copy of the report.
        Player.Wait(0.5);
        // The two fights left two reports. The challenge level tells them apart, and Single throws
        // if the first battle is missing or was fought more than once.
        API.UIService.Open<BattleOverViewPanelService>(
            new BattleOverViewPanelService.Arguments(
                ReportFrom.GeneralChallenge,
                API.DataService.Running<BattleReportDataService>()!
                    .GetReports(ReportSource.Personal, AttackType.All)
                    .Single(static report => report.challengeLevel == 1)
            )
        );
        StartReplay();
        if (speaks)
            HearOut("hero-challenge-again");
        // The leaders can be in the scene while the clouds still cover it. Waiting for both keeps
        // the tap on the back button from coming too early.
        Player.Until(
            () => SceneView.Find("FightMainPanel/Intro") != null && API.CommonUI.CloudLoading is { Travelling: false },
            "The leaders did not come in"
        );
        Player.Tap("FightMainPanel/SubView/Back");
        // Three seconds are enough for a battle that wrongly goes on to show itself; isStop must
        // then be set although the result is already on screen.
        Player.Wait(3);
        Assert.True(
            API.SceneService.Running<FightSceneService>()!.Shown!.isStop,
            "The battle goes on behind the last words"
        );
        if (speaks)
            HearOut("hero-challenge-enough");
        Player.Tap("BattleResultPanel/BtnOk");
        Player.Until("NewGeneralChallengePanel");
    }

    /// <summary>
    /// Follows one fight from its opening to the result window and leaves that window open, since
    /// the caller decides between the next stage and the end. A speaking opponent has a dialog
    /// before the battle and another after it, and each must be closed to get on.
    /// </summary>
    void Watch(bool speaks)
    {
        if (speaks)
            HearOut("hero-challenge-speaks");
        Player.UntilBattleShows();
        Player.Wait(6);
        Picture("hero-challenge-fight");
        Player.Tap("FightMainPanel/SubView/Back");
        if (speaks)
            HearOut("hero-challenge-beaten");
        Player.Until("BattleResultPanel/BtnOk");
        Picture("hero-challenge-won");
        // Not every win shows a reward here, so its window is waited out only if it is present.
        // Left open, it could cover the buttons that the caller taps next.
        if (SceneView.Find("RewardPanel") != null)
            Player.UntilGone("RewardPanel");
    }

    /// <summary>Watches the battle of the open report again, as soon as its details have arrived.</summary>
    void StartReplay()
    {
        const string replay = "BattleReportOverView/BtnGroup/BtnReview";
        Player.Until(replay);
        // The button appears before the report's details do. Its presence is therefore not enough,
        // and a tap before it can be pressed would be lost.
        Player.Until(static () => CanPress(replay), "The replay did not become available");
        Player.Tap(replay);
    }

    /// <summary>
    /// Waits for the dialog, takes the picture once the clouds are gone, and closes the dialog with
    /// one tap on the mask. The sign for more text must be visible at that moment.
    /// </summary>
    void HearOut(string picture)
    {
        Player.Until("CDialogPanel/FF");
        Player.Until(() => API.CommonUI.CloudLoading is { Travelling: false }, "The loading clouds did not open");
        Picture(picture);
        Assert.NotNull(SceneView.Find("CDialogPanel/FF/DialogArea/More"));
        Player.Tap("CDialogPanel/Mask");
        Player.UntilGone("CDialogPanel");
    }
}
