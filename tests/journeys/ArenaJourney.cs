using Common;
using Ordovan.GameLogic.UI;
using Server.Features;
using Server.World;

/// <summary>A day in the arena.</summary>
public sealed class ArenaJourney : ServerJourney
{
    const string Page = "OperationActivityPanel/BattleArena/Frame", Ring = "BattleArenaPanel/BottomInfo/BottomRightFrame", Start = "BattleArenaStartPanel";
    const int ArenaPage = 19;

    Server.World.Player Of(string name) => Server.World.PlayerNamed(name)!;

    /// <summary>All armies of a player are at full strength, and his heroes as strong as this.</summary>
    void Arm(string name, float strength) => Server.Loop.Ask(() =>
    {
        foreach (var hero in Of(name).Own(Schema.HeroOwner)) (hero["Atk"], hero["Def"], hero["SoldierCount"]) = (strength, strength, hero["SoldierCountMax"]);
        foreach (var army in Armies.Led(Of(name))) Armies.Recount(Of(name), army);
        return 0;
    });

    [Fact]
    public void The_player_signs_up_beats_another_reads_of_it_and_takes_his_prize()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Arm("Anna", 900);
        Arm("Bert", 90);
        bert.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ARENA_CHALLENGE, 0, 1, Server.Loop.Ask(() => Armies.Led(Of("Bert")).Single().Uid));
        Player.Wait(1);

        API.UIService.Open<OperationActivityService>(VarStores.Of(ArenaPage));
        Player.Until(Page + "/MiddleFrame/btnSignUp");
        Player.Wait(1);
        Picture("arena-page");
        Player.Tap(Page + "/MiddleFrame/btnSignUp");
        Player.Until("ArenaSignArmyItemCell");
        Player.Wait(1);
        Player.Tap("ArenaSignArmyItemCell");
        Player.Wait(0.5);
        Picture("arena-sign-up");
        Player.Tap("BattleArenaSignUpPanel/BtnSure");
        Player.Until(() => SceneView.Find("BattleArenaSignUpPanel") == null, "The choice stays open");
        Player.Until(Page + "/MiddleFrame/btnStartBattle");
        Player.Wait(0.5);
        Player.Tap(Page + "/MiddleFrame/btnStartBattle");
        Player.Until(Start + "/AemySelect/EnemyScroll");
        Player.Wait(1);
        Picture("arena-opponents");
        Player.Tap("98,200");
        Player.Wait(0.5);
        Picture("arena-chosen");
        Player.Tap(Start + "/Info/btnStartBattle");
        Player.Until("FightMainPanel/SubView/Back");
        Player.Until(() => API.CommonUI.CloudLoading is { Travelling: false }, "The clouds stay");
        Player.Wait(1);
        Picture("arena-fight");
        Player.Tap("FightMainPanel/SubView/Back");
        Player.Until("BattleResultPanel/BtnOk");
        Player.Wait(1);
        Picture("arena-won");
        while (SceneView.Find("FullRewardPanel") != null && API.UIService.Back()) Player.Wait(0.5);
        Player.Tap("BattleResultPanel/BtnOk");
        // Back among the next opponents.
        Player.Until(Start + "/AemySelect/EnemyScroll");
        Player.Wait(2);
        Picture("arena-next");
        Assert.Equal((1, 1), (API.Role.ArenaTodayVictoryCount, API.Role.ArenaTodayChallengeCount));
        Player.Tap(Start + "/Info/btnReport");
        Player.Until("ReportCell/Bg");
        Player.Wait(1);
        Picture("arena-reports");
        Player.Tap("ReportCell/Bg");
        Player.Until("BattleReportOverView/Armies");
        Player.Wait(1.5);
        Picture("arena-report");
        while (API.UIService.Back()) Player.Wait(0.5);
        foreach (var window in (string[])["BattleArenaPanel", "BattleArenaStagePanel", "ShopArenaPanel"])
        {
            API.UIService.Open(window);
            Player.Until(window);
            Player.Wait(1.5);
            Picture("arena-" + window);
            while (API.UIService.Back()) Player.Wait(0.5);
        }
        // The judges have reckoned.
        Player.Later(11 * 3600 + 15 * 60);
        Player.Wait(2);
        API.UIService.Open<BattleArenaPanelService>();
        Player.Until(Ring + "/btnGetReward");
        Player.Wait(1.5);
        Picture("arena-prize");
        Player.Tap(Ring + "/btnGetReward");
        Player.Wait(1);
        Picture("arena-taken");
        Player.Wait(3);
        Picture("arena-evening");
    }
}
