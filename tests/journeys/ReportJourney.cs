/*
 * Checks how battle reports are listed, named, opened, kept and replayed. The fights are run
 * directly on the server with Encounter, without a march across the map, and the tests wait for
 * the client's unread count or its list before they look at a window. FightGuards makes one report
 * out of several fights, FightForPlaces one for each place, and LetBertFight one for an ally. The
 * helpers of the series test build on each other's windows and must run in the order in which they
 * are called.
 */
using Ordovan.GameLogic.Net;
using Server.Features;

/// <summary>The reports of past battles.</summary>
public sealed class ReportJourney : ServerJourney
{
    /// <summary>
    /// Serves both as the number of opponents in a march and as the number of cells expected when
    /// its report is unfolded.
    /// </summary>
    const int Guards = 4;

    /// <summary>An army that guards a region of the city.</summary>
    static NpcArmyConf Guard => GameTables.Get<NpcArmyConf>().Find(501)!;

    /// <summary>
    /// Counts the cells that the open panel shows at this moment, so a folded march counts as 1 and
    /// an unfolded one as 4.
    /// </summary>
    static int ListedReports => PartsOf<ReportCell>("BattleReportPanel").Count;

    /// <summary>Fights several guards one after the other, so that fewer soldiers are left after each fight.</summary>
    void FightGuards() =>
        Server.Loop.Ask(() =>
        {
            // The raised values let the army survive all the fights in a row; a defeat would end
            // the series early and leave fewer cells than the tests expect.
            foreach (var hero in Anna.Own<Hero>())
                (hero.Atk, hero.Def) = (900f, 900f);
            var prize = new BattlePrize(
                BattleType.BT_GRID,
                Armies.Led(Anna).Single().ReturnX + 5,
                Armies.Led(Anna).Single().ReturnZ,
                CityType.CONF_CITY_TYPE_BLOCK,
                3,
                ""
            );
            // The four opponents belong to a single encounter, which is why the client receives
            // one report. The outcome is set by the function at the end, which copies the prize
            // with the result of an occupied place.
            return new Encounter(Server, Anna, Armies.Led(Anna).Single(), prize).Fight(
                [.. Enumerable.Repeat(0, Guards).Select(static _ => Opponent.Guard(Guard, null))],
                () => prize with { AttackResult = AttackResult.BATTLE_REPORT_IS_OCCUPY }
            );
        });

    static void OpenList(ReportFrom origin) =>
        API.UIService.Open<BattleReportPanelService>(new BattleReportPanelService.Arguments(origin));

    [Fact]
    public void Reports_call_each_place_as_the_map_does()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var home = API.Role.MainCityPos;
        // Runs as one step on the server's loop, and returns the places so that the client's names
        // can be compared with them.
        var prizes = Server.Loop.Ask(() => FightForPlaces(home));
        Player.Until(() => API.Role.UnreadReportAmount == prizes.Length, "The reports did not arrive");
        var reports = API
            .DataService.Running<BattleReportDataService>()!
            .GetReports(ReportSource.Personal, AttackType.All);
        foreach (var prize in prizes)
        {
            // Touching the tile opens the map's own window, whose title is the expected name. For
            // a title T at (120,85), the report must say "T (120,85)".
            API.GoToTools.GoToTile(prize.X, prize.Y, touch: true);
            Player.Until("RedeployPanel/UI/SubGo/Title/level");
            Assert.Equal(
                $"{TextOf("RedeployPanel/UI/SubGo/Title/level")} ({prize.X},{prize.Y})",
                reports.Single(report => (report.mBrrColPosX, report.mBrrColPosY) == (prize.X, prize.Y)).GetPlaceText()
            );
            // Without this, the next wait would find the old window at once and compare the title
            // of the previous place.
            Player.CloseAllWindows();
        }
        API.UIService.Open<BattleReportPanelService>();
        Player.Until("ReportCell/Bg");
        Picture("report-places");
        Player.Tap("ReportCell/Bg");
        Player.Until("BattleReportOverView");
        Picture("report-place");
    }

    /// <summary>Lets Anna fight for a field, a fort and three cities near her own. Returns these places.</summary>
    BattlePrize[] FightForPlaces(IntVector2 home)
    {
        const int distance = 100;
        var lord = Server.Player("Bert");
        // The list is filled before anything is taken, so the first town stays in it after Bert
        // becomes its owner. At least two free towns must lie within 100 tiles in each direction,
        // or the indexes below throw.
        var towns = Server
            .Places.LandmarksIn(home.x - distance, home.y - distance, home.x + distance, home.y + distance)
            .Where(place =>
                place.Kind <= (int)CityType.CONF_CITY_TYPE_C_1 && Cities.At(Server, place.X, place.Y)!.Owner is null
            )
            .ToList();
        // Gives one town an owner and leaves the second free, so that together with Bert's home
        // three different kinds of city are fought for.
        Cities.Take(Server, lord, Cities.At(Server, towns[0].X, towns[0].Y)!);
        // Must come before the fort, which needs the alliance of its founder.
        Alliances.Found(lord, "Foxes", "FOX", Server.Clock.Now);
        var fort = Server.AddFort(Alliances.Of(lord)!, home.x + 5, home.y + 5, name: "Watch");
        // Searches column by column for a tile with a resource and no city. For a home at
        // (100,100) it looks at x from 108 to 137 and y from 91 to 109, beginning with (108,91)
        // and (108,92). First throws if none fits.
        var field = (
            from x in Enumerable.Range(home.x + 8, 30)
            from y in Enumerable.Range(home.y - 9, 19)
            select (x, y)
        ).First(tile =>
            Server.Places.ResourceAt(tile.x, tile.y).Kind is > 0 and <= Purse.Kinds
            && Cities.At(Server, tile.x, tile.y) is null
        );
        var cities = new[] { (towns[0].X, towns[0].Y), (towns[1].X, towns[1].Y), Cities.HomeOf(lord)!.Value }.Select(
            place => BattlePrize.City(Cities.At(Server, place.Item1, place.Item2)!)
        );
        BattlePrize[] prizes =
        [
            BattlePrize.Field(field, Fields.At(Server, field.x, field.y)!),
            BattlePrize.Fort(fort),
            .. cities,
        ];
        // No opponents are passed and each prize is returned unchanged, so every place yields
        // exactly one report. Five places give the unread count of 5 that the test waits for.
        foreach (var prize in prizes)
            new Encounter(Server, Anna, Armies.Led(Anna).Single(), prize).Fight([], () => prize);
        return prizes;
    }

    [Fact]
    public void Battles_of_allies_come_into_the_open_list()
    {
        BeginNewRole();
        using var bert = CreateAlly();
        // The list is opened before the battle, and must be seen empty, so that the later cell can
        // only have come in while it was open.
        OpenList(ReportFrom.AliBattle);
        Player.Until("BattleReportPanel/ReportNode");
        Assert.Equal(0, ListedReports);
        LetBertFight();
        Player.Until(() => ListedReports == 1, "The ally's battle is not listed");
        Picture("reports-allies");
    }

    /// <summary>
    /// A report that is opened from the chat has no button for keeping it. In the list of allies' battles, the same
    /// report must have one.
    /// </summary>
    [Fact]
    public void An_allys_battle_can_be_kept_even_if_a_chat_has_shown_it_first()
    {
        const string keep = "BattleReportOverView/BtnGroup/BtnColloct";
        BeginNewRole();
        using var bert = CreateAlly();
        LetBertFight();
        // Builds what a chat would hand to the window: just the ids and the source, without the
        // contents of the battle, which the window has to load. Single requires that Bert has
        // fought exactly once.
        var card = Server.Loop.Ask(() =>
        {
            var lord = Server.Player("Bert");
            var battle = lord.Own<SavedBattle>().Single();
            battle.Shared = true;
            return new BattleReportUnit
            {
                mstrBrrColUid = battle.SavedBattleUid,
                playerID = lord.Uid,
                mBrrSourceType = (int)ReportSource.Chat,
            };
        });
        API.UIService.Open<BattleOverViewPanelService>(
            new BattleOverViewPanelService.Arguments(ReportFrom.World_Chat, card)
        );
        Read();
        Assert.Null(SceneView.Find(keep));
        Player.Tap("BattleReportOverView/UIFrame/btnClose");
        OpenList(ReportFrom.AliBattle);
        Player.Tap("ReportCell/Bg");
        Read();
        // Proves that the row of buttons is there for this source before the button for keeping is
        // tapped.
        Assert.NotNull(SceneView.Find("BattleReportOverView/BtnGroup/BattleShare"));
        Player.Tap(keep);
        Player.Until(
            () =>
                API.DataService.Running<BattleReportDataService>()!.GetReports(ReportSource.Kept, AttackType.All).Count
                == 1,
            "The report was not kept"
        );

        // The order matters: the loading sign is also absent while the window is not open yet, so
        // waiting for that alone would succeed too early.
        void Read()
        {
            Player.Until("BattleReportOverView/BtnGroup/BtnSwitch");
            Player.Until(() => SceneView.Find("BattleReportOverView/Loading") == null, "The report did not load");
        }
    }

    /// <summary>Creates Bert, another player in the alliance of this one.</summary>
    TestClient CreateAlly()
    {
        var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Server.Loop.Ask(() =>
        {
            var lord = Server.Player("Bert");
            // Founding returns the alliance that Anna then joins, so Bert leads it and both are
            // members when the step ends.
            Alliances.Join(Alliances.Found(lord, "Foxes", "FOX", Server.Clock.Now), Anna, Server.Clock.Now);
        });
        Player.Until(() => API.Role.GuildName.Length > 0, "The client was not told about the player's new alliance");
        return bert;
    }

    /// <summary>
    /// One guard is enough here, because the tests need a single saved battle of Bert's and don't
    /// look at how it went.
    /// </summary>
    void LetBertFight() =>
        Server.Loop.Ask(() =>
        {
            var lord = Server.Player("Bert");
            var prize = new BattlePrize(BattleType.BT_GRID, 5, 6, CityType.CONF_CITY_TYPE_BLOCK, 3, "");
            return new Encounter(Server, lord, Armies.Led(lord).Single(), prize).Fight(
                [Opponent.Guard(Guard, null)],
                () => prize
            );
        });

    [Fact]
    public void A_report_tells_of_a_talent_and_opens_its_card()
    {
        BeginNewRole();
        Server.Loop.Ask(() =>
            Armies
                .HeroesOf(Anna, Armies.Led(Anna).Single())
                .First()
                .TalentBooks.Add(new() { TalentBookId = "TalentBook301" })
        );
        // This talent only helps in building, so the report must not mention it.
        Server.Loop.Ask(() =>
            Armies
                .HeroesOf(Anna, Armies.Led(Anna).Single())
                .First()
                .TalentBooks.Add(new() { TalentBookId = "TalentBook303" })
        );
        Server.Loop.Ask(() => Armies.HeroesOf(Anna, Armies.Led(Anna).Single()).First().Level = 15);
        FightGuards();
        // The count is 1 although four guards were fought, since the whole march is one report.
        Player.Until(() => API.Role.UnreadReportAmount == 1, "The report did not arrive");
        OpenList(ReportFrom.MainPanel);
        Player.Tap("ReportCell/Bg");
        Player.Tap("BattleReportOverView/BtnGroup/BtnSwitch");
        Picture("report-talent");
        var story = SceneView.Find("BattleReportOverView/Story/Content/TextParent")!.Get<ImageText>()!;
        // The guards' level is far below the hero's, so the hero gains less experience.
        Assert.Contains(API.Text.GetUIString("BattleReportLevelInterval", 12, Wording.Decimal(0.7)), story.Text);
        // Assert.Single also covers the second book: if the report mentioned it, there would be
        // two links and the test would fail. Raising the event stands for a click on the talent's
        // name in the text.
        story.onHrefClick.Raise(Assert.Single(story.Links).name, story);
        Player.Until("ItemDetailPanel");
        Picture("report-talent-card");
    }

    [Fact]
    public void A_march_that_met_many_is_one_report_and_each_of_its_fights_can_be_watched()
    {
        BeginNewRole();
        FightGuards();
        Player.Until(() => API.Role.UnreadReportAmount == 1, "The march did not arrive as a single report");
        OpenList(ReportFrom.MainPanel);
        // The latest report is unfolded when the list opens.
        Player.Until(() => ListedReports == Guards, "The earlier fights do not show");
        Picture("reports-series");
        // The first tap folds the list from four cells to one, the second unfolds it again. The
        // number of cells is the only sign of the state that the test reads.
        Player.Tap("ReportCell/subItem");
        Player.Until(() => ListedReports == 1, "The march did not fold");
        Picture("reports-folded");
        Player.Tap("ReportCell/subItem");
        Player.Until(() => ListedReports == Guards, "The march did not unfold");

        KeepAndWatchFirstFight();
        SeeKeptFight();
        SeeLastList();
    }

    void KeepAndWatchFirstFight()
    {
        // The newest fight is at the top, so the last cell holds the first one. It has to be read
        // while the list is unfolded.
        var firstFight = PartsOf<ReportCell>("BattleReportPanel")[^1];
        var (uid, soldiersLeft) = firstFight.GetData() is BattleReportUnit report
            ? (report.mstrBrrColUid, report.Own.SoldiersAfter)
            : default;
        // Raised on this very cell, because all four share the name ReportCell and a tap by name
        // could not tell them apart.
        firstFight.eventDispatcher!.Raise(ReportCell.CLICK_RECT_ITEM, firstFight.GetData());
        Player.Until("BattleReportOverView/BtnGroup/BtnColloct");
        Picture("reports-first");
        Player.Tap("BattleReportOverView/BtnGroup/BtnColloct");
        // The pattern demands exactly one kept report, and its id shows that the single fight was
        // kept and not another one of the march.
        Player.Until(
            () =>
                API.DataService.Running<BattleReportDataService>()!.GetReports(ReportSource.Kept, AttackType.All)
                    is [var kept]
                && kept.mstrBrrColUid == uid,
            "The fight was not kept"
        );
        Player.Tap("BattleReportOverView/BtnGroup/BtnReview");
        Player.UntilBattleShows();
        Player.Until(() => API.SceneService.Running<FightSceneService>()!.Shown!.IsBattleEnd, "The battle did not end");
        // The replay must end with the number of soldiers that the report gives after the first
        // fight. Since the losses add up over the series, a replay of a later fight would give
        // itself away.
        Assert.Equal(soldiersLeft, API.SceneService.Running<FightSceneService>()!.Shown!.AttackTeamSoldier);
        Player.Tap("BattleResultPanel/BtnOk");
    }

    void SeeKeptFight()
    {
        // The player is back in the list, which is still unfolded.
        Player.Until(() => ListedReports == Guards, "The list is folded");
        Player.Tap("BattleReportPanel/ReportNode/ChooseType/Colloct");
        Player.Until(() => ListedReports == 1, "The kept fight is not in its list");
        Picture("reports-kept");
    }

    void SeeLastList()
    {
        // The same list opens the next time, unless there are new reports.
        Player.Tap("ReportCell/location");
        // The list must be gone and the map at rest, with no loading screen and no travelling
        // clouds, before the window can be opened again.
        Player.Until(
            static () =>
                SceneView.Find("BattleReportPanel") is null
                && SceneView.Find("MainPanel") is not null
                && SceneView.Find("LoadingPanel") is null
                && API.CommonUI.CloudLoading is { Travelling: false },
            "The list did not close"
        );
        Assert.Equal([(int)ReportSource.Kept], ReopenList());
        Player.Tap("BattleReportPanel/UIFrame/btnClose");
        FightGuards();
        // A count of 1 also shows that the earlier report is no longer unread.
        Player.Until(() => API.Role.UnreadReportAmount == 1, "The new report did not arrive");
        Assert.Equal([(int)ReportSource.Personal], ReopenList());
    }

    /// <summary>Opens the window again, and returns which of its lists shows.</summary>
    IEnumerable<int> ReopenList()
    {
        OpenList(ReportFrom.MainPanel);
        Player.Until("ReportCell");
        // Returns the indexes of the selected toggles. The callers compare them with numbers of
        // ReportSource, so the order of the toggles has to match that enum.
        return SceneView.Find("BattleReportPanel/ReportNode/ChooseType")!.Get<CToggleGroup>()!.GetSelectedIndex();
    }
}
