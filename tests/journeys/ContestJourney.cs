/// <summary>Tests of the contests of an era, and of the window that shows while the world gets a new map.</summary>
public sealed class ContestJourney : ServerJourney
{
    const string Page = "AllianceActivityPanel/Page/";

    static string Text(string path) => SceneView.Find(path)?.Get<CText>()?.text ?? "";

    void Choose(string name)
    {
        Hand.Tap(
            SceneView
                .Find("AllianceActivityPanel/LeftArea/ActivityScroll")!
                .Get<LoopVerticalScrollRect>()!
                .GetAllScrollBase<ActivityMenuLoopScrollItem>()
                .Single(entry => entry.GetChild<CText>("BtnActivity/Text")!.text == name)
                .GetChild("BtnActivity")!
        );
        Player.Until(() => Text(Page + "TitleTxt") == name, "The contest's page did not open");
    }

    [Fact]
    public void Ranks_in_an_eras_contests_bring_prizes()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Server.Loop.Ask(() =>
        {
            var rival = Server.Player("Bert");
            Alliances.Found(Anna, "Owls", "OWL", Server.Clock.Now).Level = 2;
            Alliances.Found(rival, "Foxes", "FOX", Server.Clock.Now).Level = 4;
            Anna.Role.ExploitTotal = 70L;
        });
        Player.Until(
            static () => API.Role.GuildName == "Owls",
            "The client was not told about the player's new alliance"
        );
        ReadTheRanks();
        ReceiveThePrizesInTheNextEra();
    }

    void ReadTheRanks()
    {
        Player.Tap("AllianceActivityButton");
        Player.Until(static () => Facts() is ["2", "2", "2"], "The page does not show the alliance's level and ranks");
        Server.Clock.Advance(1);
        Server.Loop.Ask(() => Alliances.Named(Server.World, "Owls")!.Level = 3);
        Player.Until(static () => Facts() is ["3", "2", "2"], "The open window does not show the alliance's new level");
        Picture("contest-alliances");
        Choose(API.Text.GetUIString("AllianceActivityScrollItem2"));
        Assert.Equal(["70"], Facts());
        Picture("contest-lords");
        Player.Until(
            () => Server.Loop.Ask(() => Anna.Role.Contests.All(static contest => !contest.RedPoint)),
            "The contests are still marked as new"
        );
    }

    void ReceiveThePrizesInTheNextEra()
    {
        Server.Clock.Advance(7 * 86_400);
        Player.Until(
            static () => Text(Page + "TitleTxt") == API.Text.GetUIString("AllianceActivityScrollItem3"),
            "The open window does not show the new era"
        );
        Picture("contest-next");
        var letters = Server.Loop.Ask(() =>
            Mails
                .Box(Anna)
                .Where(static mail => mail.Title is "AllianceActivityScrollItem1" or "AllianceActivityScrollItem2")
                .Select(Mails.Gifts)
                .ToList()
        );
        Assert.Equal([Prize(12), Prize(21)], letters);
        API.UIService.Back();
        API.UIService.Open<MailPanelService>();
        Player.Wait(2);
        Picture("contest-letter");
    }

    static List<Drop> Prize(int prize) =>
        Rewards.Of(GameTables.Get<AllianceActivityTaskConfig>().Find(prize)!.RewardID);

    static string[] Facts() =>
        [
            .. SceneView
                .Find(Page + "Side/UIScroll")
                ?.Get<LoopVerticalScrollRect>()
                ?.GetAllScrollBase<AllianceActivityDetailScrollItem>()
                .Select(static fact => fact.GetChild<CText>("Num")!.text)
                ?? [],
        ];

    [Fact]
    public void Players_wait_in_a_window_while_the_world_gets_a_new_map()
    {
        Server.Loop.Ask(() => Eras.Begin(Server.World, 6, Server.Clock.Now));
        BeginNewRole();
        Player.Until(
            static () =>
                SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null && API.Role.NewWorldChat,
            "The world did not open"
        );
        API.UIService.Open<AllianceActivityPanelService>();
        Player.Until("AllianceActivityTaskScrollItem");
        Picture("contest-last");
        Choose(API.Text.GetUIString("AllianceActivityScrollItem14"));
        Picture("contest-advice");
        Assert.Contains("75", Text(Page + "Tale/Text"));
        API.UIService.Back();

        Server.Loop.Ask(() =>
        {
            var role = Anna.Role;
            (role.BlackCurTain, role.BlackType) = (Server.Clock.Now + 5, 1);
        });
        Player.Until("PlayModeCell");
        Picture("contest-waiting");
        Player.UntilGone("WaitforClearMapPanel");
    }
}
