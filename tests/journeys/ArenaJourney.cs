using Ordovan.GameLogic.Net;
using Server.Features;

/// <summary>Tests the arena over two days: signing up, fighting, and taking the rewards.</summary>
public sealed class ArenaJourney : ServerJourney
{
    const string Page = "OperationActivityPanel/BattleArena/Frame/MiddleFrame";
    const string ArenaWindow = "BattleArenaPanel/BottomInfo/BottomRightFrame";
    const string FightWindow = "BattleArenaStartPanel";
    const string Opponents = FightWindow + "/AemySelect/EnemyScroll";
    const string TakeReward = "FullRewardPanel/RewardArea/BtnSure";

    [Fact]
    public void A_player_signs_up_wins_a_fight_and_takes_the_evenings_prize()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Arm("Anna", strength: 900);
        Arm("Bert", strength: 90);
        SignUp("Bert");
        Player.Wait(1);

        SignUpOnTheActivityPage();
        Player.Tap(Page + "/btnStartBattle");
        WinAFight();
        Assert.Equal((1, 1), (API.Role.ArenaTodayVictoryCount, API.Role.ArenaTodayChallengeCount));
        Player.CloseAllWindows();
        TakeThePrizeInTheEvening();
        SignUpForTomorrow();
    }

    [Fact]
    public void Fights_can_be_skipped_and_the_window_closes_with_the_arena()
    {
        BeginNewRole();
        Arm("Anna", strength: 900);
        SignUp("Anna");
        const int secondGrade = 2;
        ChangeWorld(() => Anna.Role.ArenaRegion = secondGrade);

        SkipAFight();
        ReadTheReportAgain();
        RefillTheSoldiers();

        // The arena closes before the next fight.
        API.UIService.Open<BattleArenaStartPanelService>();
        Player.Until(Opponents);
        Player.SkipTime(TimeSpan.FromHours(11));
        Player.Until("MessagePanel/hideNode/Bg/Close");
        Picture("arena-closed");
        Player.AnswerMessage("Close");
        Player.UntilGone(FightWindow);

        // After midnight, the page of activities leads to the next day's fights.
        Player.SkipTime(TimeSpan.FromHours(2));
        SignUpOnTheActivityPage();
        Player.Until(Page + "/btnStartBattle");
    }

    // ---------- the world on the server

    /// <summary>Fills all armies of a player, and sets the strength of the heroes.</summary>
    void Arm(string name, float strength) =>
        Server.Loop.Ask(() =>
        {
            foreach (var hero in Server.Player(name).Own<Hero>())
                (hero.Atk, hero.Def, hero.SoldierCount) = (strength, strength, hero.SoldierCountMax);
            foreach (var army in Armies.Led(Server.Player(name)))
                Armies.UpdateTotals(Server.Player(name), army);
        });

    void SignUp(string name) =>
        Server.Loop.Ask(() =>
        {
            const int lowestGrade = 1;
            Arena.ReplaceEntries(Server.Player(name), Armies.Led(Server.Player(name)).Select(static army => army.Uid));
            Server.Player(name).Role.ArenaRegion = lowestGrade;
            Server.Player(name).Role.ArenaTodayStatus = BattleState.SignedUp;
        });

    // ---------- steps of the player

    void SignUpOnTheActivityPage()
    {
        API.UIService.Open<OperationActivityService>(new OperationActivityService.Arguments(ActivityKind.Arena));
        Player.Until(Page + "/btnSignUp");
        Picture("arena-page");
        Player.Tap(Page + "/btnSignUp");
        // The player's only army is preselected.
        Player.Until("ArenaSignArmyItemCell");
        Picture("arena-sign-up");
        Player.Tap("BattleArenaSignUpPanel/BtnSure");
        Player.UntilGone("BattleArenaSignUpPanel");
    }

    /// <summary>Fights the first opponent, and ends in the arena with new opponents to choose from.</summary>
    void WinAFight()
    {
        Player.TapCell(Opponents, 0);
        Picture("arena-chosen");
        Player.Tap(FightWindow + "/Info/btnStartBattle");
        Player.UntilBattleShows();
        Picture("arena-fight");
        // Even after a reconnect, leaving the fight leads back to the arena.
        Player.Cut();
        LeaveBattle();
        // The first victory of a day is rewarded.
        Player.Tap(TakeReward);
        Player.Until(Opponents);
        Picture("arena-next");
    }

    /// <summary>
    /// Waits in the arena's window until the arena closes, and takes the prize that then appears there.
    /// </summary>
    void TakeThePrizeInTheEvening()
    {
        API.UIService.Open<BattleArenaPanelService>();
        Player.Until("BattleArenaScrollItem");
        Player.SkipTime(TimeSpan.FromHours(11, 15));
        Player.Until(ArenaWindow + "/btnGetReward");
        Picture("arena-prize");
        Player.Tap(ArenaWindow + "/btnGetReward");
        Player.UntilGone(ArenaWindow + "/btnGetReward");
    }

    void SignUpForTomorrow()
    {
        Player.UntilGone("RewardPanel");
        Player.Tap(ArenaWindow + "/btnSignUp");
        Player.Tap("ArenaSignArmyItemCell");
        // The player has deselected the army. After a reconnect the armies arrive a moment later, and this one must
        // still be deselected.
        API.DataService.Running<ArmyInfoService>()!.ArmyList.Clear();
        API.UIService.Running<BattleArenaSignUpPanelService>()!.OnChangeArmy();
        Player.Cut();
        Assert.Null(SceneView.Find("ArenaSignArmyItemCell/SelectedState"));
        Player.Tap("ArenaSignArmyItemCell");
        Player.Tap("BattleArenaSignUpPanel/BtnSure");
        Player.Until(ArenaWindow + "/btnStartBattle");
        Picture("arena-evening");
    }

    void SkipAFight()
    {
        API.UIService.Open<BattleArenaStartPanelService>();
        Player.Tap(FightWindow + "/Info/Troggle");
        Player.TapCell(Opponents, 0);
        Player.Tap(FightWindow + "/Info/btnStartBattle");
        Player.Until("BattleReportOverView/Armies");
        Player.Tap(TakeReward);
        Picture("arena-report");
        CloseReport();
    }

    /// <summary>Looks at the list of reports, and reconnects while the report of the only fight is open.</summary>
    void ReadTheReportAgain()
    {
        Player.Until(Opponents);
        Player.Tap(FightWindow + "/Info/btnReport");
        Player.Until("ReportCell/Bg");
        Picture("arena-reports");
        Player.CloseAllWindows();
        var uid = Server.Loop.Ask(() => Anna.Role.ArenaReports.Single().BattleUid);
        StaysTrue("BattleReportOverView", () =>
            API.UIService.Open<ArenaBattleReportOverViewPanelService>(
                new ArenaBattleReportOverViewPanelService.Arguments(new BattleReportUnit { mstrBrrColUid = uid })
            )
        );
    }

    /// <summary>When no soldiers are left, the last card among the opponents refills them.</summary>
    void RefillTheSoldiers()
    {
        Server.Loop.Ask(() =>
        {
            foreach (var place in Enumerable.Range(ArmyRules.Leader, ArmyRules.MaxHeroes))
                Anna.Role.ArenaArmies.Single()[$"soldiers {place}"] = 0;
            Anna.Role.ArenaScorePoint = 100;
        });
        API.UIService.Open<BattleArenaStartPanelService>();
        Player.Until(Opponents);
        Picture("arena-worn");
        Player.TapCell(Opponents, ^1);
        Picture("arena-refill");
        Player.Tap(FightWindow + "/Info/btnStartBattle");
        Player.Until(() => Server.Loop.Ask(() => Anna.Role.ArenaRefills) == 1, "The soldiers were not refilled");
        Player.CloseAllWindows();
    }
}
