using System.Numerics;
using Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// Tests of battles as a player sees them, such as the first fight, against the guard of the meadow, and one between
/// two full armies.
/// </summary>
public sealed class FightJourney : ServerJourney
{
    const int Meadow = 2;
    const int Embassy = 18;

    /// <summary>The number of a kind of battlefield that the game can also show from above.</summary>
    const int Meadows = 25;

    static RegionState State => API.DataService.Running<MainCityDataService>()!.GetRegionState(Meadow);

    /// <summary>Sets the castle to level 5, with work on the next level that is already due.</summary>
    void RaiseCastle() =>
        Server.Loop.Ask(() =>
        {
            var castle = Anna.Own<City>()
                .Single()
                .Buildings.Find(row => row.BuildingType == BuildType.BUILD_TYPE_CASTLE)!;
            castle.Level = 5;
            castle.EndTime = 1; // long ago
        });

    [Fact]
    public void The_first_army_beats_the_guard_of_the_meadow()
    {
        BeginNewRole();
        RaiseCastle();
        Newcomer.EnterCity(Player);
        Player.Until(() => State == RegionState.CANUNLOCK, "The land beside the city can't be conquered yet");
        SendTheArmyToTheGuard();

        var view = View();
        Player.Until(() => In(SceneType.FightScene), "The battle does not show");
        Watch();
        WatchTheBattleAgain();
        // The reward must wait for the end of the fight.
        Player.Until("RewardPanel");
        Player.UntilGone("RewardPanel");
        Picture("fight-home");
        Assert.True(Vector3.Distance(view, View()) < 0.1f, $"The city's view moved from {view} to {View()}");
        Assert.Equal(RegionState.UNLOCKED, State);
        Assert.NotNull(API.DataService.Running<MainCityDataService>()!.GetSBuildingInfo(Embassy));
        // The player reached a new level while watching.
        Player.Until("PlayerLvlUpPanel");
        Player.CloseAllWindows();
        Player.Until(() => !API.UIService.StateRunning<PlayerLvlUpPanelService>(), "The level-up window did not close");
        ReadAndKeepTheReport();
        LeaveBeforeTheReportsHaveLoaded();
        ReadTheResultsOfSeveralFights();
    }

    void SendTheArmyToTheGuard()
    {
        Player.Do("drag 300,400 1100,620");
        Picture("fight-guard");
        OpenTheChoiceOfAnArmy();
        // Links to other windows close the list of armies. The main screen must be there again after that.
        API.GoToTools.GoToWindow<ForceIncreasePanelService>();
        Player.Tap("ForceIncreasePanel/btnClose");
        Player.Until("MainPanel/RightBottomPart/CityButton");
        OpenTheChoiceOfAnArmy();
        // After a reconnect, only the list of armies is still visible beside the window.
        Player.Cut();
        Assert.Null(SceneView.Find("MainPanel/RightBottomPart"));
        Picture("fight-army");
        Player.ChooseArmy();
        Picture("fight-forecast");
        Player.Tap(Driver.SendButton);
        Player.Wait(2);
        Picture("fight-march");
    }

    void OpenTheChoiceOfAnArmy()
    {
        Player.Tap("CharacterHeadItem_501/UnLock/Name");
        Player.Until("UnLockRegionPanel/Area/Attack");
        Picture("fight-window");
        Player.Tap("UnLockRegionPanel/Area/Attack");
        Player.Until("ChooseArmyPanel/UI");
    }

    void WatchTheBattleAgain()
    {
        // After the battle, the report shows first, and then the city.
        Player.Until("BattleReportOverView/UIFrame/btnClose");
        Picture("fight-report");
        // The player watches the battle again immediately, and soon leaves it.
        Player.Tap("BattleReportOverView/BtnGroup/BtnReview");
        Player.Until("FightMainPanel/SubView/Back");
        Player.Wait(4);
        Picture("fight-again");
        LeaveBattle();
        CloseReport();
    }

    void ReadAndKeepTheReport()
    {
        API.UIService.Open<BattleReportPanelService>(new BattleReportPanelService.Arguments(ReportFrom.MainPanel));
        Player.Until("ReportCell/Bg");
        Picture("report-list");
        Player.Tap("ReportCell/Bg");
        Player.Until("BattleReportOverView");
        Picture("report");
        Player.Tap("BattleReportOverView/BtnGroup/BtnStatics");
        Picture("report-numbers");
        Player.Tap("BattleReportOverView/BtnGroup/BtnSwitch");
        Picture("report-story");
        Player.Tap("BattleReportOverView/BtnGroup/BtnColloct");
        Player.Until(
            () =>
                API.DataService.Running<BattleReportDataService>()!.reportPersonallyRecord.Data.Single().isCollect == 1,
            "The report was not kept"
        );
        Player.Tap("BattleReportOverView/BtnGroup/BtnReview");
        Player.Until(() => In(SceneType.FightScene), "The battle did not start again");
        Player.UntilBattleShows();
        Picture("report-again");
        LeaveBattle();
        // The player is back in the list of reports, and closes it to return to the city.
        Player.Until("ReportCell/Kept");
        Player.Tap("BattleReportPanel/UIFrame/btnClose");
        Player.Until("MainCityPanel");
        Player.Until(() => API.Role.UnreadReportAmount == 0, "The report still counts as new");
    }

    void LeaveBeforeTheReportsHaveLoaded()
    {
        API.UIService.Open<BattleReportPanelService>(new BattleReportPanelService.Arguments(ReportFrom.MainPanel));
        Player.Tap("ReportCell/Bg");
        Player.Tap("BattleReportOverView/BtnGroup/BtnReview");
        Player.UntilBattleShows();
        LeaveBattle();
        // Escape closes the list of reports, which is still loading. The player must return to the city all the same.
        Player.Do("key escape");
        Player.Until("MainCityPanel");
    }

    void ReadTheResultsOfSeveralFights()
    {
        // Open the window in which a challenge with several fights shows their results.
        var flow = API.DataService.Running<BattleReportDataService>()!.reportPersonallyRecord.Data.Single().flowId;
        API.UIService.Open<BattleDemoPanelService>(
            new BattleDemoPanelService.Arguments((int)flow, ChallengeType.CHALLENGE_FORMATION_NEW)
        );
        Player.Until("BattleDemoPanel/Battle/BattleReport");
        Picture("fight-drill");
        // If there are results of another challenge, too, they wait until the player has closed the first ones.
        API.UIService.Open<BattleDemoPanelService>(
            new BattleDemoPanelService.Arguments((int)flow, ChallengeType.CHALLENGE_FORMATION_RANK)
        );
        Player.Tap("BattleDemoPanel/BtnSure");
        Player.Until("BattleDemoRankPanel/Battle/BattleReport");
        Player.Tap("BattleDemoRankPanel/BtnSure");
        Player.UntilGone("BattleDemoPanel");
    }

    /// <summary>Returns the point in the city that the camera looks at.</summary>
    static Vector3 View() => API.Camera.MainCityCamera!.Owner.Get<RtsCamera>()!.LookAt;

    /// <summary>Watches the battle to its end, which must be the one that the server calculated.</summary>
    void Watch()
    {
        Player.UntilBattleShows();
        Picture("fight-begins");
        var battle = API.SceneService.Running<FightSceneService>()!.Shown!;
        Player.Tap("FightMainPanel/SubView/btnPause");
        Player.Wait(0.2);
        var halted = battle.Seconds;
        Player.Wait(2);
        Assert.Equal(halted, battle.Seconds);
        Player.Tap("FightTeamHeadPanel/Blue/Head");
        Player.Until("FightTeamStatePanel/Frame/Close");
        Picture("fight-team");
        Player.Tap("FightTeamStatePanel/Frame/Close");
        // Watching a battle needs no connection.
        Player.Cut();
        Assert.NotNull(SceneView.Find("FightMainPanel"));
        Player.Tap("FightMainPanel/SubView/btnPause");
        Player.Tap("FightMainPanel/SubView/btnSpeed");
        Assert.Equal(1.1f, battle.Speed);
        Hand.Hold(SceneView.Find("FightMainPanel/SubView/btnSpeed")!, 1);
        Assert.InRange(battle.Speed, 1.8f, 2.4f);
        var guard = battle.DefendTeamSoldier;
        for (var picture = 1; !battle.IsBattleEnd; picture++)
        {
            Assert.True(picture < 30, "The battle did not end");
            Player.Wait(1.5);
            if (!battle.IsBattleEnd)
                Picture($"fight-{picture:00}");
        }
        Assert.Equal((0, true), (battle.DefendTeamSoldier, guard > 0));
        Assert.Equal(
            API.SceneService.Running<FightSceneService>()!.ServerResultInfo,
            NativeToolsEx.Library.NativeGetBattleResult(battle.Handle)
        );
        Picture("fight-won");
        Player.Until("BattleResultPanel/BtnOk");
        Picture("fight-result");
        Player.Tap("BattleResultPanel/BtnOk");
    }

    /// <summary>The portraits of ten teams must not cover each other, no matter how close the teams fight.</summary>
    [Fact]
    public void Two_full_armies_fight_a_battle()
    {
        BeginNewRole();
        var great = new GreatBattle();
        var prize = new Prize();
        FightSceneService.Show(great.Detail, great.Report, ReportFrom.Report_Table, prize);
        Player.UntilBattleShows();
        var battle = API.SceneService.Running<FightSceneService>()!.Shown!;
        var heads = SceneView.Find("FightTeamHeadPanel")!;
        for (var second = 0; !battle.IsBattleEnd; second++)
        {
            Assert.True(second < 70, "The battle did not end");
            Player.Wait(1);
            SavePicture($"great-{second:00}");
            // The number of soldiers must be right even after a balloon has come down and its crew goes on by foot.
            foreach (
                var team in battle.Teams.Where(static team => !team.Actors.Exists(static figure => figure.IsFallen))
            )
            {
                var men = team.Actors.SelectMany(static figure => figure.Soldiers).ToList();
                var due = Math.Max(
                    team.Actors.Count,
                    (int)Math.Ceiling(men.Count * team.TeamSoldierCount / (double)GreatBattle.Soldiers)
                );
                Assert.Equal(due, men.Count(static man => man.IsStanding));
            }
            var shown = new List<Component>();
            heads.ListBelow(shown);
            Assert.All(shown.OfType<FightTeamHead>(), one =>
                Assert.DoesNotContain(shown.OfType<FightTeamHead>(), other =>
                    other != one && Covers(one.Position - other.Position)
                )
            );
        }
        Picture("great-end");
        Assert.Equal((FightResultType.Win, 0), (great.Report.mBrrColResult, prize.Shown));
        Player.Until("BattleResultPanel/BtnOk");
        Assert.Equal(1, prize.Shown);
        // A link from the report to another window must not leave the player on the battlefield.
        Player.Tap("BattleResultPanel/BtnOk");
        Player.Until("BattleReportOverView");
        API.GoToTools.GoToWindow<ForceIncreasePanelService>();
        Player.Until("ForceIncreasePanel");
        Assert.Equal(SceneType.MainScene, API.Scene.CurSceneType);

        // Portraits may touch, and overlap a little.
        static bool Covers(Vector2 way) =>
            Math.Abs(way.X) < FightTeamHead.Size.X * 0.8f && Math.Abs(way.Y) < FightTeamHead.Size.Y * 0.8f;
    }

    [Fact]
    public void In_the_view_from_above_the_armies_meet_diagonally()
    {
        BeginNewRole();
        API.Setting.BattleOverview45 = true;
        var great = new GreatBattle();
        great.Report.mShowSceneType = Meadows;
        FightSceneService.Show(great.Detail, great.Report, ReportFrom.Report_Table);
        Player.UntilBattleShows();
        var battle = API.SceneService.Running<FightSceneService>()!.Shown!;
        var own = MiddleOf(BATTLE_CAMP.ATTACK);
        var others = MiddleOf(BATTLE_CAMP.DEFENSE);
        Assert.True(
            own.X < others.X && own.Y < others.Y - 1,
            $"The own army stands at {own}, and the enemy at {others}"
        );
        for (var second = 0; second < 12; second += 3)
        {
            Picture($"above-{second:00}");
            Player.Wait(3);
        }
        API.Setting.BattleOverview45 = false;

        Vector2 MiddleOf(BATTLE_CAMP camp)
        {
            var places = battle.Teams.Where(team => team.Camp == camp).Select(static team => team.Middle).ToList();
            return new(places.Average(static place => place.X), places.Average(static place => place.Y));
        }
    }

    /// <summary>A reward that a feature gives to the winner.</summary>
    sealed class Prize() : CrossSceneCustomData(BattleType.BT_ARENA, "", "")
    {
        public int Shown { get; private set; }

        public override void DoSth() => Shown++;
    }
}
