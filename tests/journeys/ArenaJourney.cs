using Common;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.UI;
using Server.Features;
using Server.World;

/// <summary>Tests the arena over two days: signing up, fighting, and taking the rewards.</summary>
public sealed class ArenaJourney : ServerJourney
{
    const string Page = "OperationActivityPanel/BattleArena/Frame";
    const string Ring = "BattleArenaPanel/BottomInfo/BottomRightFrame";
    const string Start = "BattleArenaStartPanel";
    const int ArenaPage = 19;

    Server.World.Player Of(string name) => Server.World.PlayerNamed(name)!;

    /// <summary>Fills all armies of a player, and sets the strength of the heroes.</summary>
    void Arm(string name, float strength) =>
        Server.Loop.Ask(() =>
        {
            foreach (var hero in Of(name).Own(Schema.HeroOwner))
                (hero["Atk"], hero["Def"], hero["SoldierCount"]) = (strength, strength, hero["SoldierCountMax"]);
            foreach (var army in Armies.Led(Of(name)))
                Armies.UpdateTotals(Of(name), army);
        });

    void SignUp(string name) =>
        Server.Loop.Ask(() =>
        {
            Arena.ReplaceEntries(Of(name), Armies.Led(Of(name)).Select(static army => army.Uid));
            (Of(name).Thing["ArenaRegion"], Of(name).Thing["ArenaTodayStatus"]) = (1, (int)BattleState.State2);
        });

    void CloseAll()
    {
        while (API.UIService.Back())
            Player.Wait(0.5);
    }

    [Fact]
    public void The_player_signs_up_beats_another_and_takes_his_prize_in_the_evening()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Arm("Anna", 900);
        Arm("Bert", 90);
        SignUp("Bert");
        Player.Wait(1);

        API.UIService.Open<OperationActivityService>(VarStores.Of(ArenaPage));
        Player.Until(Page + "/MiddleFrame/btnSignUp");
        Player.Wait(1);
        Picture("arena-page");
        Player.Tap(Page + "/MiddleFrame/btnSignUp");
        Player.Until("ArenaSignArmyItemCell");
        Player.Wait(1);
        // The player's only army is preselected.
        Picture("arena-sign-up");
        Player.Tap("BattleArenaSignUpPanel/BtnSure");
        Player.Until(() => SceneView.Find("BattleArenaSignUpPanel") == null, "The sign-up window did not close");
        Player.Until(Page + "/MiddleFrame/btnStartBattle");
        Player.Wait(0.5);
        Player.Tap(Page + "/MiddleFrame/btnStartBattle");
        Player.Until(Start + "/AemySelect/EnemyScroll");
        Player.Wait(1);
        Player.Tap("98,200");
        Player.Wait(0.5);
        Picture("arena-chosen");
        Player.Tap(Start + "/Info/btnStartBattle");
        Player.Until("FightMainPanel/SubView/Back");
        Player.Until(() => API.CommonUI.CloudLoading is { Travelling: false }, "The loading clouds did not open");
        Player.Wait(1);
        Picture("arena-fight");
        // Even after a reconnect, leaving the fight leads back to the arena.
        Player.Cut();
        Player.Tap("FightMainPanel/SubView/Back");
        Player.Until("BattleResultPanel/BtnOk");
        Player.Wait(1);
        Player.Tap("BattleResultPanel/BtnOk");
        // The first victory of a day is rewarded.
        Player.Until("FullRewardPanel/RewardArea/BtnSure");
        Player.Wait(1);
        Player.Tap("FullRewardPanel/RewardArea/BtnSure");
        // The player is back in the arena, with new opponents to choose from.
        Player.Until(Start + "/AemySelect/EnemyScroll");
        Player.Wait(2);
        Picture("arena-next");
        Assert.Equal((1, 1), (API.Role.ArenaTodayVictoryCount, API.Role.ArenaTodayChallengeCount));
        CloseAll();

        // The arena closes for the day while its window is open. The player can then take a prize there.
        API.UIService.Open<BattleArenaPanelService>();
        Player.Until("BattleArenaScrollItem");
        Player.SkipTime(11 * 3600 + 15 * 60);
        Player.Until(Ring + "/btnGetReward");
        Player.Wait(1.5);
        Picture("arena-prize");
        Player.Tap(Ring + "/btnGetReward");
        Player.Until(
            () => SceneView.Find(Ring + "/btnGetReward") is not { Active: true },
            "The prize button is still there"
        );
        Player.Wait(3);
        // Sign up for tomorrow's fights.
        Player.Tap(Ring + "/btnSignUp");
        Player.Until("ArenaSignArmyItemCell");
        Player.Wait(1);
        Player.Tap("ArenaSignArmyItemCell");
        // The player has deselected the army. After a reconnect the armies arrive a moment later, and this one must
        // still be deselected.
        API.DataService.Get<ArmyInfoService>()!.ArmyList.Clear();
        API.UIService.Get<BattleArenaSignUpPanelService>()!.OnChangeArmy();
        Player.Cut();
        Assert.Null(SceneView.Find("ArenaSignArmyItemCell/SelectedState"));
        Player.Tap("ArenaSignArmyItemCell");
        Player.Tap("BattleArenaSignUpPanel/BtnSure");
        Player.Until(Ring + "/btnStartBattle");
        Player.Wait(1);
        Picture("arena-evening");
    }

    [Fact]
    public void Arena_fights_can_be_skipped_and_the_window_closes_with_the_arena()
    {
        BeginNewRole();
        Arm("Anna", 900);
        SignUp("Anna");
        Server.Loop.Ask(() => Of("Anna").Thing["ArenaRegion"] = 2);
        Player.Wait(1);
        API.UIService.Open<BattleArenaStartPanelService>();
        Player.Until(Start + "/Info/Troggle");
        Player.Wait(1);
        Player.Tap(Start + "/Info/Troggle");
        Player.Tap("98,200");
        Player.Wait(0.5);
        Player.Tap(Start + "/Info/btnStartBattle");
        Player.Until("BattleReportOverView/Armies");
        Player.Until("FullRewardPanel/RewardArea/BtnSure");
        Player.Wait(1);
        Player.Tap("FullRewardPanel/RewardArea/BtnSure");
        Player.Wait(1);
        Picture("arena-report");
        Player.Tap("BattleReportOverView/UIFrame/btnClose");
        Player.Until(Start + "/AemySelect/EnemyScroll");
        Player.Wait(1);
        Player.Tap(Start + "/Info/btnReport");
        Player.Until("ReportCell/Bg");
        Player.Wait(1);
        Picture("arena-reports");
        CloseAll();
        var uid = Server.Loop.Ask(() => Of("Anna").Thing.Table("arena_report_rec").Rows.Single().Text("battle uid"));
        StaysTrue(
            "BattleReportOverView",
            () =>
                API.UIService.Open<ArenaBattleReportOverViewPanelService>(
                    new ArenaBattleReportOverViewPanelService.Arguments(new BattleReportUnit { mstrBrrColUid = uid })
                ),
            static () => { }
        );

        // When no soldiers are left, the window offers a card that refills them. The player taps it, and then the start
        // button.
        Server.Loop.Ask(() =>
        {
            var anna = Of("Anna");
            foreach (var place in Enumerable.Range(Armies.Chief, Armies.PlacesOfCity))
                anna.Thing.Table(Arena.Entries).Rows.Single()[$"soldiers {place}"] = 0;
            return anna.Thing["ArenaScorePoint"] = 100;
        });
        API.UIService.Open<BattleArenaStartPanelService>();
        Player.Until(Start + "/AemySelect/EnemyScroll");
        Player.Wait(1);
        Picture("arena-worn");
        Player.Tap("1176,200");
        Player.Wait(0.5);
        Picture("arena-refill");
        Player.Tap(Start + "/Info/btnStartBattle");
        Player.Until(
            () => Server.Loop.Ask(() => Of("Anna").Thing.Int("ArenaRefills")) == 1,
            "The soldiers were not refilled"
        );
        CloseAll();

        // The arena closes before the next fight.
        API.UIService.Open<BattleArenaStartPanelService>();
        Player.Until(Start + "/AemySelect/EnemyScroll");
        Player.SkipTime(11 * 3600);
        Player.Until("MessagePanel/hideNode/Bg/Close");
        Player.Wait(1);
        Picture("arena-closed");
        Player.Tap("MessagePanel/hideNode/Bg/Close");
        Player.Until(() => SceneView.Find(Start) == null, "The window of a closed arena stays open");

        // After midnight, the page of activities leads to the next day's fights.
        Player.SkipTime(2 * 3600);
        API.UIService.Open<OperationActivityService>(VarStores.Of(ArenaPage));
        Player.Until(Page + "/MiddleFrame/btnSignUp");
        Player.Wait(1);
        Player.Tap(Page + "/MiddleFrame/btnSignUp");
        Player.Until("ArenaSignArmyItemCell");
        Player.Wait(1);
        Player.Tap("BattleArenaSignUpPanel/BtnSure");
        Player.Until(Page + "/MiddleFrame/btnStartBattle");
    }
}
