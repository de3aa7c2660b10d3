using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.UI;

/// <summary>The challenges that a city offers.</summary>
public sealed class ChallengeJourney : ServerJourney
{
    [Fact]
    public void An_army_attacks_the_camps_of_the_daily_challenge()
    {
        BeginNewRole();
        Server.Loop.Ask(() => Server.World.Players.Single().Thing["MainCityLevel"] = 2);
        Newcomer.EnterCity(Player);
        API.DataService.Get<ChallengeDataService>()!.OpenChallenge(ChallengeDataService.CHALLENGE_FORMATION_NEW);
        Player.Until("NewFormationChallengePanel");
        Player.Wait(2);
        Picture("challenge");
        Player.Tap("NewFormationChallengePanel/UI/BottomInfo/Attack");
        SendArmy("challenge-army");
        var today = API.DataService.Get<ChallengeDataService>()!.newFormationChallengeRecord;
        Player.Until(() => today.Data[0].ChallengeState != ChallengeState.CHALLENGE_NONE, "The army did not set out");
        for (var i = 0; i < 2; i++)
        {
            Player.SkipTime(6);
            Player.Wait(1);
        }
        Player.Until(
            () => today.Data[0] is { ChallengeState: ChallengeState.CHALLENGE_NONE, ChallengeCount: 1, ArmyCount: < 6 },
            "No camp was beaten"
        );
        Player.Wait(2);
        Picture("challenge-won");
        Player.Tap("BattleDemoPanel/BtnSure");
        Player.Wait(1);
        Picture("challenge-after");

        // After watching the battle again from its report, the player returns to the camps.
        Player.Tap("NewFormationChallengePanel/UI/BottomInfo/RightInfo/ReportButton");
        Player.Until("ReportCell/Bg");
        Player.Tap("ReportCell/Bg");
        Player.Until("BattleReportOverView/BtnGroup/BtnReview");
        Player.Tap("BattleReportOverView/BtnGroup/BtnReview");
        Player.Until("FightMainPanel/SubView/Back");
        Player.Until(() => API.CommonUI.CloudLoading is { Travelling: false }, "The loading clouds did not open");
        Assert.Null(SceneView.Find("NewFormationChallengePanel"));
        LeaveBattle();
        Player.Until("ReportCell/Bg");
        Player.Tap("BattleReportPanel/UIFrame/btnClose");
        Player.Until("NewFormationChallengePanel");
    }

    [Fact]
    public void The_player_beats_a_famous_hero_watches_it_and_takes_what_his_own_heroes_found()
    {
        BeginNewRole();
        Strengthen(900);
        Server.Loop.Ask(() => Server.World.Players.Single().Thing["MainCityLevel"] = 2);
        Newcomer.EnterCity(Player);
        API.DataService.Get<ChallengeDataService>()!.OpenChallenge(ChallengeDataService.CHALLENGE_GENERAL);
        Player.Until("NewGeneralChallengePanel");
        Player.Wait(1.5);
        Picture("hero-challenge");
        Player.Tap("BtnCountItem/PropItem/PropItem(Clone)/item/imgBg");
        Player.Until("HeroChallengeRewardPanel");
        Player.Wait(0.5);
        Player.Do("key escape");
        Player.Wait(0.5);
        Player.Tap("NewGeneralChallengePanel/UI/ChallengeArea/Buttons/Attack");
        SendArmy();
        Player.Wait(0.5);
        Picture("hero-challenge-march");
        Player.SkipTime(6);
        Watch(speaks: true);
        // The army goes on to the next opponent, who doesn't speak.
        Player.Tap("BattleResultPanel/BtnNextStage");
        Player.Until(() => SceneView.Find("BattleResultPanel") == null, "The result window did not close");
        Player.SkipTime(1);
        Player.Until(() => API.Role.GernalChallengLevel == 2, "The second fight did not end");
        Watch(speaks: false);
        Player.Tap("BattleResultPanel/BtnOk");
        // The player is back in the window of the hero challenge.
        Player.Until("NewGeneralChallengePanel");
        Player.Wait(1);
        SeeEnoughOfTheFirst(speaks: false);
        SeeEnoughOfTheFirst(speaks: true);
        Player.SkipTime(4 * 3600);
        Player.Wait(2);
        Player.Tap("NewGeneralChallengePanel/UI/Gift/BtnFightReward");
        Player.Until("GuaRewardPreviewPanel/BtnSure");
        Player.Wait(1);
        Picture("hero-challenge-gains");
        Player.Tap("GuaRewardPreviewPanel/BtnSure");
        Player.Until("FullRewardPanel/RewardArea/BtnSure");
        Player.Wait(1);
        Picture("hero-challenge-taken");
        Assert.Null(SceneView.Find("GuaRewardPreviewPanel"));
        Player.Tap("FullRewardPanel/RewardArea/BtnSure");
        Player.Wait(1);
        Player.Tap("NewGeneralChallengePanel/UI/btnClose");
        Player.Until("MainCityPanel");
    }

    [Fact]
    public void Skipped_fights_give_the_reward_at_once_and_report_a_defeat()
    {
        const int skipped = 32;
        BeginNewRole();
        Strengthen(9000);
        Server.Loop.Ask(() =>
        {
            var anna = Server.World.Players.Single();
            (anna.Thing["MainCityLevel"], anna.Thing["GeneralFinalRound"], anna.Thing["GernalChallengLevel"]) = (
                2,
                300,
                skipped - 1
            );
            return anna.Thing.Table("challenge_rec").RowBy("type", ChallengeDataService.CHALLENGE_GENERAL)![
                "current index"
            ] = skipped;
        });
        Newcomer.EnterCity(Player);
        ChallengeDataService.SkipsFights = true;
        API.DataService.Get<ChallengeDataService>()!.OpenChallenge(ChallengeDataService.CHALLENGE_GENERAL);
        Fight();
        Player.Until("RewardPanel");
        Assert.Equal(skipped, API.Role.GernalChallengLevel);
        Player.Until(() => SceneView.Find("RewardPanel") == null, "The reward window did not close");
        Player.SkipTime(20);
        Player.Wait(1);
        Strengthen(1);
        Fight();
        Player.Until("BattleReportOverView");
        Player.Wait(1);
        Picture("hero-challenge-lost");

        void Fight()
        {
            Player.Until("NewGeneralChallengePanel");
            Player.Wait(1.5);
            Player.Tap("NewGeneralChallengePanel/UI/ChallengeArea/Buttons/Attack");
            SendArmy();
            Player.SkipTime(6);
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
        Strengthen(9000);
        Server.Loop.Ask(() => Server.World.Players.Single().Thing["MainCityLevel"] = 8);
        Win(ChallengeDataService.CHALLENGE_FORMATION);
        Player.Until("RewardPanel");
        Player.Until(() => SceneView.Find("RewardPanel") == null, "The reward window did not close");
        Player.SkipTime(20);
        API.UIService.Open<BattleOverViewPanelService>(
            new BattleOverViewPanelService.Arguments(
                new FightTurnSceneData(),
                API.DataService.Get<BattleReportDataService>()!.GetReports(BattleReportDataService.Personal, 0).Single()
            )
        );
        Player.Until(
            () => SceneView.Find("BattleReportOverView/BtnGroup/BtnReview")?.Get<CButton>()!.Interactable == true,
            "The replay did not become available"
        );
        Player.Tap("BattleReportOverView/BtnGroup/BtnReview");
        Player.Until("FightMainPanel/SubView/Back");
        Player.Until(() => API.CommonUI.CloudLoading is { Travelling: false }, "The loading clouds did not open");
        Win(ChallengeDataService.CHALLENGE_ELITE);
        Player.Wait(1);
        Assert.Equal(
            ChallengeType.CHALLENGE_FORMATION,
            API.SceneService.Get<FightSceneService>()!.Shown!.Report!.challengeType
        );
        LeaveBattle();
        CloseReport();
        Player.Until("RewardPanel");
        Player.Until(() => SceneView.Find("RewardPanel") == null, "The reward window did not close");

        // The result must not interrupt a player who is writing something in the city, either.
        Newcomer.EnterCity(Player);
        API.UIService.Open<LordPanelService>();
        Player.Until("LordPanel");
        Player.Wait(0.6);
        Player.Tap("LordPanel/Body/Info/Notice/Input");
        Player.Type("Peace");
        Win(ChallengeDataService.CHALLENGE_GENERAL);
        Player.Wait(1);
        Assert.True(API.UIService.HasUnsaved && API.Scene.CurSceneType == SceneType.MainCityScene);
        Player.Tap("LordPanel/Body/Info/Notice/Publish");
        Player.Wait(0.5);
        Player.Tap("LordPanel/Body/Info/Close");
        Player.Until("RewardPanel");

        void Win(int kind)
        {
            var army = API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID()[0];
            API.DataService.Get<ChallengeDataService>()!
                .TryChallenge(army.strUID, kind, CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, army.strCityUID);
            Player.Wait(0.5);
            Player.SkipTime(6);
            Player.Until(
                () => API.DataService.Get<ChallengeDataService>()!.GetChallengeData(kind) is { mCurIndex: 2 },
                "The challenge did not end"
            );
        }
    }

    [Fact]
    public void A_win_in_the_season_ranks_the_player_and_the_ranks_list_their_rewards()
    {
        BeginNewRole();
        Strengthen(9000);
        Server.Loop.Ask(() => Server.World.Players.Single().Thing["MainCityLevel"] = 6);
        // Players join the season when they log in, and a reconnect counts as a login.
        Player.Do("cut");
        Newcomer.EnterCity(Player);
        API.DataService.Get<ChallengeDataService>()!.OpenChallenge(ChallengeDataService.CHALLENGE_FORMATION_RANK);
        Player.Until("RankChallengePanel");
        Player.Wait(1);
        Player.Tap("RankChallengePanel/BottomInfo/BottomRightFrame/Buttons/Attack");
        SendArmy();
        Player.SkipTime(6);
        Player.Until("BattleDemoRankPanel/BtnSure");
        Player.Wait(1);
        Player.Tap("BattleDemoRankPanel/BtnSure");
        Player.Until("ChaRankCell");
        Player.Wait(1);
        Picture("rank-challenge");
        Player.Tap("BtnCountRwd/PropItem/PropItem(Clone)/item/imgBg");
        Player.Until("RankChaRewardPanel");
    }

    [Fact]
    public void A_forbidden_formation_is_reported_before_it_costs_a_try()
    {
        const int round = 6;
        const int army = 3032;
        const int forbidden = 2;
        const int allowed = 1;
        BeginNewRole();
        Strengthen(9000);
        Server.Loop.Ask(() => Server.World.Players.Single().Thing["MainCityLevel"] = 6);
        Player.Do("cut");
        Server.Loop.Ask(() =>
        {
            var season = Server.World.Players.Single().Thing.Table("challenge_rec_rank").Rows.Single();
            (season["armies"], season["NPC army id"], season["NPC group"]) = (
                season.Int("total armies") - round + 1,
                army,
                army
            );
        });
        LineUp(forbidden);
        Newcomer.EnterCity(Player);
        API.DataService.Get<ChallengeDataService>()!.OpenChallenge(ChallengeDataService.CHALLENGE_FORMATION_RANK);
        Player.Until("RankChallengePanel");
        Player.Wait(1);
        Player.Tap("RankChallengePanel/BottomInfo/BottomRightFrame/Buttons/Attack");
        Player.Until("ChooseArmyLoopScrollItem/Click");
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until(March);
        Player.Wait(0.5);
        Picture("challenge-forbidden");
        Player.Tap(March);
        Player.Wait(1);
        Assert.Contains(
            API.Text.GetSysString("Challenge_Formation"),
            SceneView.Tree(SceneView.Find("ChooseArmySurePanel")!)
        );
        Assert.Equal(
            (5, 5),
            API.DataService.Get<ChallengeDataService>()!.GetAttempts(ChallengeDataService.CHALLENGE_FORMATION_RANK)
        );
        LineUp(allowed);
        Player.Wait(1);
        Player.Tap(March);
        Player.Until(() => SceneView.Find("ChooseArmySurePanel") == null, "The army did not set out");

        void LineUp(int formation) =>
            Server.Loop.Ask(() =>
                Server.World.Players.Single().Own(global::Common.Schema.ArmyOwner).First()["Formation"] = formation
            );
    }

    const string March = "ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng";

    /// <summary>Sends the first army of the list, after the page with the forecast.</summary>
    void SendArmy(string picture = "")
    {
        Player.Until("ChooseArmyLoopScrollItem/Click");
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Until(March);
        Player.Wait(0.5);
        if (picture.Length > 0)
            Picture(picture);
        Player.Tap(March);
        Player.Until(() => SceneView.Find("ChooseArmyLoopScrollItem") == null, "The list of armies did not close");
    }

    void Strengthen(float power) =>
        Server.Loop.Ask(() =>
        {
            foreach (var hero in Server.World.Players.Single().Own(global::Common.Schema.HeroOwner))
                (hero["Atk"], hero["Def"], hero["SoldierCount"]) = (power, power, 300);
        });

    /// <summary>Watches the first battle again, and leaves it while the leaders are still facing each other.</summary>
    /// <param name="speaks">Whether to date the battle a few seconds back. The opponent only speaks after a recent
    /// battle.</param>
    void SeeEnoughOfTheFirst(bool speaks)
    {
        if (speaks)
            Server.Loop.Ask(() =>
                BattleReports.Of(Server.World.Players.Single())[0]["battle time"] = Server.Clock.Now - 3
            );
        Player.Wait(0.5);
        API.UIService.Open<BattleOverViewPanelService>(
            new BattleOverViewPanelService.Arguments(
                FightTurnSceneData.OfChallenge(
                    FightTurnSceneData.OpenType.GeneralChallenge,
                    FightTurnSceneData.ReportFrom.GeneralChallenge
                ),
                API.DataService.Get<BattleReportDataService>()!
                    .GetReports(BattleReportDataService.Personal, 0)
                    .Single(static report => report.challengeLevel == 1)
            )
        );
        Player.Until(
            () => SceneView.Find("BattleReportOverView/BtnGroup/BtnReview")?.Get<CButton>()!.Interactable == true,
            "The replay did not become available"
        );
        Player.Tap("BattleReportOverView/BtnGroup/BtnReview");
        if (speaks)
            HearOut("hero-challenge-again");
        Player.Until(
            () => SceneView.Find("FightMainPanel/Intro") != null && API.CommonUI.CloudLoading is { Travelling: false },
            "The leaders did not come in"
        );
        Player.Tap("FightMainPanel/SubView/Back");
        Player.Wait(3);
        Assert.True(
            API.SceneService.Get<FightSceneService>()!.Shown!.isStop,
            "The battle goes on behind the last words"
        );
        if (speaks)
            HearOut("hero-challenge-enough");
        Player.Until("BattleResultPanel/BtnOk");
        Player.Tap("BattleResultPanel/BtnOk");
        Player.Until("NewGeneralChallengePanel");
    }

    void Watch(bool speaks)
    {
        if (speaks)
            HearOut("hero-challenge-speaks");
        Player.Until("FightMainPanel/SubView/Back");
        Player.Until(() => API.CommonUI.CloudLoading is { Travelling: false }, "The loading clouds did not open");
        Player.Wait(6);
        Picture("hero-challenge-fight");
        Player.Tap("FightMainPanel/SubView/Back");
        if (speaks)
            HearOut("hero-challenge-beaten");
        Player.Until("BattleResultPanel/BtnOk");
        Player.Wait(1);
        Picture("hero-challenge-won");
        if (SceneView.Find("RewardPanel") != null)
            Player.Until(() => SceneView.Find("RewardPanel") == null, "The reward window did not close");
    }

    void HearOut(string picture)
    {
        Player.Until("CDialogPanel/FF");
        Player.Until(() => API.CommonUI.CloudLoading is { Travelling: false }, "The loading clouds did not open");
        Player.Wait(1);
        Picture(picture);
        Assert.NotNull(SceneView.Find("CDialogPanel/FF/DialogArea/More"));
        Player.Tap("CDialogPanel/Mask");
        Player.Until(() => SceneView.Find("CDialogPanel") == null, "The dialog did not close");
    }
}
