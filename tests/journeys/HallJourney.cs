using Ordovan.GameLogic.RedPoint;
using Ordovan.GameLogic.Xml.Serializer;

/// <summary>The pages of the partner's game hall. No player of this build sees them, so a test opens them, with a membership made up for it.</summary>
public sealed class HallJourney : ServerJourney
{
    const string Rows = "FF/Scroll/Content/HallGiftCell";

    public HallJourney() : base(new LocalServer(new() { Places = Game.RunningGame.Places(), StandingTime = Noon, InHall = true })) { }

    [Fact]
    public void Members_take_each_gift_once()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            var role = Server.World.PlayerNamed("Anna")!.Thing;
            role["BJ_Type"] = role["BJ_Level"] = 2;
            role["Level"] = 10;
            return role;
        });
        // The new level is celebrated first.
        Player.Until("PlayerLvlUpPanel");
        Player.Wait(1);
        while (API.UIService.Back()) Player.Wait(0.3);

        API.UIService.Open<BDWelfarePanelService>();
        Player.Until("BlueDiamondWelfarePanel/" + Rows);
        Player.Wait(1);
        Picture("hall-members");
        TakeAll("BlueDiamondWelfarePanel", "Welcome", RedPointType.BD_Noob, 1);
        // The gift of the year is for those who pay by the year.
        TakeAll("BlueDiamondWelfarePanel", "Daily", RedPointType.BD_DiaryGift, 2);
        Picture("hall-daily");
        TakeAll("BlueDiamondWelfarePanel", "Levels", RedPointType.BD_UpgradeGift, 1);
        while (API.UIService.Back()) Player.Wait(0.3);

        StaysTrue("QQWelfarePanel", static () => API.UIService.Open<QQWelfarePanelService>(), static () => { });
        API.UIService.Open<QQWelfarePanelService>();
        Player.Until("QQWelfarePanel/" + Rows);
        Player.Wait(1);
        TakeAll("QQWelfarePanel", "Welcome", RedPointType.QQDT_Noob, 1);
        TakeAll("QQWelfarePanel", "Daily", RedPointType.QQDT_DiaryGift, 1);
        TakeAll("QQWelfarePanel", "Levels", RedPointType.QQDT_UpgradeGift, 1);
        while (API.UIService.Back()) Player.Wait(0.3);

        Player.Later(24 * 3600);
        Player.Until(() => API.RedPoint.GetRedResult(RedPointType.BD_DiaryGift) && API.RedPoint.GetRedResult(RedPointType.QQDT_DiaryGift),
            "the next day brings nothing");
        Assert.False(API.RedPoint.GetRedResult(RedPointType.BD_Noob));
    }

    void TakeAll(string window, string page, RedPointType point, int count)
    {
        Player.Tap($"{window}/FF/Menu/{page}");
        Player.Wait(0.5);
        Assert.True(API.RedPoint.GetRedResult(point), $"{point} is off");
        for (var taken = 0; taken < count; taken++)
        {
            var buttons = new List<CButton>();
            SceneView.Find(window + "/FF/Scroll")!.ListBelow(buttons, inactiveToo: false);
            Hand.Tap(buttons.First(static button => button.Owner.Name == "BtnGet" && button.Interactable).Owner);
            Player.Until("RewardPanel");
            Player.Until(static () => SceneView.Find("RewardPanel") is null, "the reward does not fly away");
        }
        Player.Until(() => !API.RedPoint.GetRedResult(point), $"{point} stays on");
    }

    [Fact]
    public void Who_leaves_reads_what_is_still_worth_doing()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role");
        API.UIService.Open<QQMessagePanelService>();
        Player.Until("QQMessagePanel/FF/No");
        Player.Wait(0.6);
        Player.Tap("QQMessagePanel/FF/No");
        Player.Until(static () => SceneView.Find("QQMessagePanel") is null, "it stays");

        API.UIService.Open<QQExitPanelService>();
        Player.Until("QQExitPanel/FF/Scroll/Content/QQTaskItemCell");
        Player.Wait(0.8);
        Picture("hall-exit");
        Player.Tap("QQExitPanel/FF/Scroll/Content/QQTaskItemCell/GoBtn");
        Player.Until("SevenDayTaskPanel");
        Assert.Null(SceneView.Find("QQExitPanel"));
    }

    [Fact]
    public void Who_leaves_in_the_middle_of_a_lesson_can_answer()
    {
        Newcomer.Arrive(Player, guided: true);
        Player.Until("DialoguePanel/Mask");
        API.UIService.Open<QQExitPanelService>();
        Player.Until("QQExitPanel/FF/No");
        Player.Wait(0.6);
        Picture("hall-exit-lesson");
        Player.Tap("QQExitPanel/FF/No");
        Player.Until(static () => SceneView.Find("QQExitPanel") is null, "it stays");
    }

    [Fact]
    public void Who_leaves_is_shown_land_that_his_army_wins()
    {
        BeginNewRole();
        Assert.Equal(1, LevelShownTo(0));
        Assert.InRange(LevelShownTo(3000), 5, 10);
    }

    /// <param name="soldiers">So many follow each of his heroes.</param>
    int LevelShownTo(int soldiers)
    {
        Server.Loop.Ask(() =>
        {
            var player = Server.World.PlayerNamed("Anna")!;
            foreach (var hero in player.Own(Schema.HeroOwner)) hero["SoldierCount"] = soldiers;
            return true;
        });
        Player.Until(() => API.DataService.Get<GeneralInfoService>()!.GetGenerals().TrueForAll(hero => hero.nCurSoldiers == soldiers),
            "His soldiers stay away");
        API.UIService.Open<QQExitPanelService>();
        Player.Until("QQExitPanel/FF/Scroll/Content/QQTaskItemCell");
        Player.Wait(0.8);
        var cells = SceneView.Find("QQExitPanel/FF/Scroll")!.Get<LoopVerticalScrollRect>()!.GetAllScrollBase<QQTaskItemCell>();
        Hand.Tap(cells.First(static cell => cell.GetData() is DQQTaskInfo { TaskName: "UI_Hall_Land" }).GetChild("GoBtn")!);
        Player.Until("RedeployPanel");
        var (map, at) = (WorldMapManager.Instance, WorldMapManager.Instance.CurDataCoord);
        while (API.UIService.Back()) Player.Wait(0.3);
        return map.GetTileByDataCoord(at.x, at.y)!.resLevel;
    }
}
