/// <summary>Tests of the contests of an era, and of the window that shows while the world gets a new map.</summary>
public sealed class ContestJourney : ServerJourney
{
    const string Page = "AllianceActivityPanel/Page/";

    /// <summary>
    /// Gives an empty text while the object or its label is missing, so that waits can ask before
    /// the page exists.
    /// </summary>
    static string Text(string path) => SceneView.Find(path)?.Get<CText>()?.text ?? "";

    /// <summary>
    /// Finds the entry by the label that the player sees, so callers must pass the translated text
    /// and not its key. The page's title repeats that label, which shows when the page has changed.
    /// </summary>
    void OpenContest(string name)
    {
        Hand.Tap(
            CellsOf<ActivityMenuLoopScrollItem>("AllianceActivityPanel/LeftArea/ActivityScroll")
                .Single(entry => entry.GetChild<CText>("BtnActivity/Text")!.text == name)
                .GetChild("BtnActivity")!
        );
        Player.Until(() => Text(Page + "TitleTxt") == name, "The contest's page did not open");
    }

    [Fact]
    public void Ranks_in_an_eras_contests_bring_prizes()
    {
        BeginNewRole();
        // Bert must have a role before he can found the rival alliance below.
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Server.Loop.Ask(() =>
        {
            var rival = Server.Player("Bert");
            Server.FoundAlliance("Owls", "Anna").Level = 2;
            // Level 4 keeps the Foxes ahead of the Owls throughout. The Owls therefore show level
            // 2 and rank 2 at first, and still rank 2 after they rise to level 3.
            Alliances.Found(rival, "Foxes", "FOX", Server.Clock.Now).Level = 4;
            // This is the 70 that the page of the second contest must show.
            Anna.Role.ExploitTotal = 70L;
        });
        UntilMemberOf("Owls");
        ReadTheRanks();
        ReceiveThePrizesInTheNextEra();
    }

    void ReadTheRanks()
    {
        Player.Tap("AllianceActivityButton");
        Player.Until(
            static () => ShownNumbers() is ["2", "2", "2"],
            "The page does not show the alliance's level and ranks"
        );
        Server.Clock.Advance(1);
        // Changed on the server while the window is open, so the new number can only appear if the
        // client updates the page by itself.
        Server.Loop.Ask(() => Alliances.Named(Server.World, "Owls")!.Level = 3);
        Player.Until(
            static () => ShownNumbers() is ["3", "2", "2"],
            "The open window does not show the alliance's new level"
        );
        Picture("contest-alliances");
        OpenContest(API.Text.GetUIString("AllianceActivityScrollItem2"));
        Assert.Equal(["70"], ShownNumbers());
        Picture("contest-lords");
        // Asks the server and not the client, which proves that the news of the visit has arrived
        // there.
        Player.Until(
            () => Server.Loop.Ask(() => Anna.Role.Contests.All(static contest => !contest.RedPoint)),
            "The contests are still marked as new"
        );
    }

    void ReceiveThePrizesInTheNextEra()
    {
        // The window stays open during the jump, so it has to follow the change of era without
        // being opened again.
        Server.Clock.Advance(7 * Day);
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
        // Compares number, order and contents: there must be exactly two letters, with prize 12
        // before prize 21.
        Assert.Equal([Prize(12), Prize(21)], letters);
        API.UIService.Back();
        API.UIService.Open<MailPanelService>();
        Player.Wait(2);
        Picture("contest-letter");
    }

    /// <summary>
    /// Takes the expected gifts from the game's own tables, so a changed reward doesn't break the
    /// test, but a prize number that is missing from the table does.
    /// </summary>
    static List<Drop> Prize(int prize) =>
        Rewards.Of(GameTables.Get<AllianceActivityTaskConfig>().Find(prize)!.RewardID);

    /// <summary>
    /// Returns the numbers in the order of the list's entries, or an empty array while the page is
    /// not there, so that a wait simply tries again.
    /// </summary>
    static string[] ShownNumbers() =>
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
        BeginEra(EraIndex.ERA_INDEX_HEGEMONY2);
        BeginNewRole();
        Player.Until(
            static () =>
                SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null && API.Role.NewWorldChat,
            "The world did not open"
        );
        API.UIService.Open<AllianceActivityPanelService>();
        Player.Until("AllianceActivityTaskScrollItem");
        Picture("contest-last");
        OpenContest(API.Text.GetUIString("AllianceActivityScrollItem14"));
        Picture("contest-advice");
        Assert.Contains("75", Text(Page + "Tale/Text"));
        API.UIService.Back();

        Server.Loop.Ask(() =>
        {
            var role = Anna.Role;
            // The curtain ends 20 after the server's present time, soon enough for the test to see
            // it rise.
            role.BlackCurTain = Server.Clock.Now + 20;
            role.BlackType = 1; // a new map is being drawn
        });
        Player.Until("PlayModeCell");
        Picture("contest-waiting");
        // The question whether to quit must not suggest anything that leads behind the curtain.
        Player.Do("key escape");
        Player.Tap("QQMessagePanel/FF/No");
        // The curtain must also rise on time after a reconnect.
        Player.Cut();
        // Must be checked before the wait below, which would also succeed if the reconnect had
        // wrongly removed the curtain at once.
        Assert.NotNull(SceneView.Find("WaitforClearMapPanel"));
        Player.UntilGone("WaitforClearMapPanel");
    }
}
