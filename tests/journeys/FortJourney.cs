/// <summary>A player builds a fort for the alliance, a neighbour moves in, and both march from there.</summary>
public sealed class FortJourney : ServerJourney
{
    /// <summary>
    /// The client's picture of the map. The tests wait on it to see what the player would see,
    /// while Forts, Armies and Alliances are asked through Server.Loop.Ask for what the server
    /// holds.
    /// </summary>
    static WorldMapManager Map => WorldMapManager.Instance;

    /// <summary>Opens the card of a tile, and clicks a command there.</summary>
    void Order(TileCommand command, IntVector2 place, string picture)
    {
        // The tap only opens the card. The button must be there before the picture is taken and
        // the command is clicked, so the wait can't be moved behind them.
        Player.TapTile(place.x, place.y);
        Player.Until(Driver.CommandButton(command));
        Picture(picture);
        Player.TapCommand(command);
    }

    /// <summary>Founds an alliance that is able to build. Anna leads it, and Bert is a member.</summary>
    TestClient FoundAlliance()
    {
        // The role must exist before Bert is settled, because he is placed in the region where
        // that role was born. That makes him a neighbour.
        BeginNewRole();
        var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Server.Loop.Ask(() =>
        {
            var owls = Server.FoundAlliance("Owls", "Anna");
            // Bert joins by a direct change on the server, without an application or an answer by
            // the leader.
            Alliances.Join(owls, Server.Player("Bert"), Server.Clock.Now);
            (owls.Orders, owls.Level) = (40, 3);
            Anna.GiveResources(50_000);
            return owls;
        });
        // The alliance was made on the server, so the client only hears of it afterwards. Callers
        // can rely on the membership being known when this method returns.
        UntilMemberOf("Owls");
        // The caller owns this client and disposes it at the end of its test.
        return bert;
    }

    /// <summary>Orders the first kind of building that is allowed at the place.</summary>
    void OrderBuilding(IntVector2 place, string picture)
    {
        // The name is the start of four pictures. With "fort" they are fort-site, fort-kinds,
        // fort-needs and fort-name.
        Order(TileCommand.BuildFortHere, place, $"{picture}-site");
        Player.Until("AllianceBuildLoopScrollItem/BG");
        Picture($"{picture}-kinds");
        // Nothing here checks which kind stands first in the list. A test that needs a certain
        // kind must choose a suitable place and then check what was built, as the one at sea does.
        Hand.Tap(
            CellsOf<AllianceBuildLoopScrollItem>("AllianceBuildPanel/UI/ShowList/ScrollRect").First().GetChild("BG")!
        );
        Player.Until("AllianceBuildUPanel/CanLevel/BuildBtn");
        Picture($"{picture}-needs");
        Player.Tap("AllianceBuildUPanel/CanLevel/BuildBtn");
        Picture($"{picture}-name");
        Player.Tap("AllianceBuildUPanel/Sure/Sure");
        // This proves only that both windows are gone. Whether the site has reached the map is
        // left to the caller.
        Player.Until(
            () => SceneView.Find("AllianceBuildUPanel") == null && SceneView.Find("AllianceBuildPanel") == null,
            "The windows did not close after the order"
        );
    }

    [Fact]
    public void At_sea_an_alliance_builds_a_fort_of_its_own_kind()
    {
        using var bert = FoundAlliance();
        var home = API.Role.MainCityPos;
        var realm = Server.Places.Realm!;
        const int step = 20;
        const int edge = AreaGrid.MapSize / step;
        // Looks at every twentieth tile in both directions, nearest to home first. The outermost
        // rows are left out, so the two tiles around a site can't lie beyond the map. Sorting
        // comes before the check of the ground, so the ground is only examined until the first
        // site fits. Without such a site, First throws.
        var place = (
            from x in Enumerable.Range(1, edge - 1)
            from y in Enumerable.Range(1, edge - 1)
            let site = new IntVector2(step * x, step * y)
            orderby IntVector2.Distance(home, site)
            where
                TilesAround((site.x, site.y), radius: 2)
                    .All(tile => RealmPage.GroundAt(realm, tile.X, tile.Y) == Ground.DeepSea)
            select site
        ).First();
        // The site can lie far from home, in a province that the player has not explored, so its
        // fog is lifted before the tile is shown and tapped.
        LiftFog(Server.Places.AreaAt(place.x, place.y).Province);
        Player.ShowTile(place.x, place.y);
        OrderBuilding(place, "seafort");
        // A missing building doesn't match the pattern either, so this waits for the site to
        // appear and checks its kind at once.
        Player.Until(
            () => Map.WorldBuild.GetBuildInfo(place.x, place.y) is { CityType: CityType.CONF_CITY_TYPE_SEA_FORT },
            "The building site does not show"
        );
        // No army helps with this fort, so the whole building time is skipped in one go. Level 1
        // is the sign that it is complete.
        Player.SkipTime(TimeSpan.FromMinutes(200));
        Player.Until(() => Map.WorldBuild.GetBuildInfo(place.x, place.y) is { Level: 1 }, "The fort was not completed");
        Order(TileCommand.ViewFort, place, "seafort-done");
        Player.Until("AllianceFortMain/BtnLog");
        Picture("seafort-within");
        Player.CloseAllWindows();
        API.UIService.Open<FortUpgradePanelService>(new FortUpgradePanelService.Arguments(place, "Gull's nest"));
        // While any part of the window or its texture is missing, the name is null and the wait
        // goes on.
        Player.Until(
            static () =>
                SceneView.Find("FortUpgradePanel/Left/Land/View")?.Get<CRawImage>()?.Texture?.Name == "DepthSea",
            "The fort does not stand on water in the window for upgrades"
        );
        Picture("seafort-upgrade");
        Player.CloseAllWindows();

        // At this level, the alliance can't have a second one.
        API.UIService.Open<AllianceBuildUPanelSvr>(
            new AllianceBuildUPanelSvr.Arguments(place, CityType.CONF_CITY_TYPE_SEA_FORT, IsNew: true)
        );
        // The order can still be clicked, and the refusal comes as a line of text afterwards.
        Player.Tap("AllianceBuildUPanel/CanLevel/BuildBtn");
        Player.Until(
            static () => Shows("SystemTipsPanel/Lines", "can't have any more of these"),
            "The player was not told that the alliance has enough of these forts"
        );
    }

    [Fact]
    public void An_officer_starts_the_effect_of_a_war_fort_and_pulls_it_down()
    {
        using var bert = FoundAlliance();
        var home = API.Role.MainCityPos;
        // Five tiles from home on both axes: a city at (100, 100) gets its fort at (105, 105).
        var place = new IntVector2(home.x + 5, home.y + 5);
        Server.Loop.Ask(() =>
            Server.AddFort(Alliances.Of(Anna)!, place.x, place.y, kind: CityType.CONF_CITY_TYPE_WAR_FORT)
        );
        // The fort was put into the server's world without an order from this client, so the
        // client asks for the surroundings again.
        Map.RequestAround(home.x, home.y);
        Player.Until(
            () => Map.WorldBuild.GetBuildInfo(place.x, place.y) is not null,
            "The fort does not show on the map"
        );
        API.UIService.Open<WarFortSelPanelService>(place);
        // The first row is the heading of the effects for level 1.
        Player.TapCell("WarFortSelPanel/CondScroll", 1, "Detail/BtnSel");
        // Asks the server and not the window, so the test passes only when the effect has really
        // begun there.
        Player.Until(
            () =>
                Server.Loop.Ask(() =>
                    WarEffects.LastEffect(Forts.At(Server.World, place.x, place.y)!, WarEffectSource.WarFort)
                        is not null
                ),
            "The effect did not begin"
        );

        API.UIService.Close<WarFortSelPanelService>();
        API.DataService.Running<AllianceService>()!.OpenWindow();
        Player.Until("AlliancePanel/Main");
        API.UIService.Open<AllianceCityPanelService>();
        Player.Until("AllianceCityCell/BtnDelete");
        Player.Tap("AllianceCityCell/BtnDelete");
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        Player.Tap("MessagePanel/hideNode/Bg/Yes");
        // The alliance has only this one fort, so no cell at all may remain in the list.
        Player.Until(() => SceneView.Find("AllianceCityCell") is null, "The list still shows the fort");
    }

    [Fact]
    public void A_fort_is_built_and_armies_march_from_it_together()
    {
        using var bert = FoundAlliance();
        Player.Wait(2);
        var home = API.Role.MainCityPos;
        // Applies the rule for building sites to the tiles that the client knows, and takes the
        // first one without a reason for refusal.
        var place = TilesAround((home.x, home.y))
            .Select(static tile => new IntVector2(tile.X, tile.Y))
            .First(static tile => BuildSite.FortRefusal(tile.x, tile.y, WorldMapManager.GetSiteTile) is null);
        Player.ShowTile(place.x, place.y);

        // The steps depend on each other. Armies can only move into a finished fort, soldiers are
        // bought for an army inside it, and the march needs both armies there. MoveIn also leaves
        // the fort's window open, and ReadAboutNewGoods reads from it and closes it.
        BuildTheFort(place);
        MoveIn(place);
        BuySoldiers(place);
        ReadAboutNewGoods(place);
        RaiseTheFort(place);
        MarchTogether(home);

        // Goods can also be sent to a friend's city.
        var (friendX, friendY) = Server.HomeOf("Bert");
        API.GoToTools.GoToTile(new(friendX, friendY), touch: true);
        // Only the offer of the command is checked. No goods are sent.
        Player.Until(Driver.CommandButton(TileCommand.CarryGoods));
        GuardTheFortInWar(place);
    }

    void BuildTheFort(IntVector2 place)
    {
        OrderBuilding(place, "fort");
        Player.Wait(2);
        Picture("fort-begun");

        Order(TileCommand.HelpBuildFort, place, "fort-help");
        Player.SendArmy();
        // A short skip first, so that the picture is taken before the fort is complete. The two
        // hours below then finish it.
        Player.SkipTime(TimeSpan.FromMinutes(2));
        Player.Wait(3);
        Picture("fort-work");
        Player.SkipTime(TimeSpan.FromHours(2));
        Player.Until(() => Map.WorldBuild.GetBuildInfo(place.x, place.y) is { Level: 1 }, "The fort was not completed");
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Player.Wait(2);
    }

    /// <summary>Moves the player's army and Bert's into the fort.</summary>
    void MoveIn(IntVector2 place)
    {
        Order(TileCommand.MoveIn, place, "fort-done");
        Player.SendArmy();
        // Bert has no windows to click in, so the server moves his army. Single demands that he
        // leads exactly one.
        Server.Loop.Ask(() =>
        {
            var lord = Server.Player("Bert");
            Forts.MoveIn(lord, Armies.Led(lord).Single(), Forts.At(Server.World, place.x, place.y)!);
        });
        Player.SkipTime(TimeSpan.FromMinutes(10));
        // This count is 1 although Bert's army is inside too, while the fort's window must list
        // both.
        Player.Until(
            () => API.DataService.Running<ArmyInfoService>()!.GetFortArmyCount(place.x, place.y) == 1,
            "The army did not move into the fort"
        );
        Order(TileCommand.ViewFort, place, "fort-tile");
        Player.Until(() => CountArmies() == 2, "The armies in the fort don't show");
        Assert.Null(SceneView.Find("RedeployPanel"));
        Picture("fort-within");
    }

    void BuySoldiers(IntVector2 place)
    {
        // Soldiers in a fort cost contribution points. The player is offered as many as they can pay for.
        var army = Server.Loop.Ask(() =>
        {
            var fort = Forts.At(Server.World, place.x, place.y)!;
            var mine = Armies.Led(Anna).Single();
            // Leaves 399 free places with each hero. Together with 900 reserves of each class,
            // this makes the 2 contribution points the limit of what is offered.
            foreach (var hero in Armies.HeroesOf(Anna, mine))
                (hero.SoldierCount, hero.SoldierCountMax) = (1, 400);
            // The heroes were changed directly, so the army's totals must be brought up to date
            // before the client asks for them.
            Armies.UpdateTotals(Anna, mine);
            Anna.Role.Contribution = 2;
            foreach (var soldierClass in Recruits.Classes)
                Forts.Add(fort, Recruits.ReserveOf(soldierClass), 900);
            return mine.Uid;
        });
        API.UIService.Open<RecruitPanelService>(new RecruitPanelService.Arguments("", army));
        Player.Until("RecruitPanel/UI/Items/Item1");
        Picture("fort-recruits");
        Player.Tap("RecruitPanel/UI/btnSureRecruit");
        // Reaching exactly 0 shows that the purchase happened and that the offer used up all
        // points.
        Player.Until(() => Server.Loop.Ask(() => Anna.Role.Contribution) == 0, "No soldiers were bought");
        Player.Tap("RecruitPanel/UI/Close");
    }

    void ReadAboutNewGoods(IntVector2 place)
    {
        // The goods arrive while the fort's window is open, so the number must change there
        // without opening it again.
        Server.Loop.Ask(() => Forts.Add(Forts.At(Server.World, place.x, place.y)!, Purse.Kinds, 77));
        Player.Until(static () => Shows("AllianceFortMain/TopInfo", "77"), "Goods that others brought don't show");
        Player.Tap("AllianceFortMain/BtnLog");
        Player.Until("AlliaLogCell");
        Picture("fort-log");
        Player.CloseAllWindows();
    }

    void RaiseTheFort(IntVector2 place)
    {
        // The fort can also be raised from the alliance's page, without going over the map.
        API.DataService.Running<AllianceService>()!.OpenWindow();
        Player.Tap("AlliancePanel/Main/Btns/BtnGroup/BtnDomain");
        Player.Tap("AllianceCityPanel/CityDecs/BtnRaise");
        Player.Until("FortUpgradePanel/CanLevel/CButton");
        Picture("fort-raise");
        Player.Tap("FortUpgradePanel/CanLevel/CButton");
        Player.Until(
            static () => Shows("SystemTipsPanel/Lines", "Armies can carry them there"),
            "The player was not told how to fill the fort's stores"
        );
        // The work ends while the window is open. The window must then show the next price before the next level can be
        // ordered.
        Server.Loop.Ask(() => Forts.At(Server.World, place.x, place.y)!.WorkEnds = Server.Clock.Now + 5);
        // The running work must be seen first. Otherwise the next wait could succeed before the
        // client has heard of the work at all.
        Player.Until(static () => UpgradeShows("CanLevel/CButton", "Stop"), "The work doesn't show");
        Player.Until(static () => !UpgradeShows("CanLevel/CButton", "Stop"), "The work has no end");
        // There is no wait here: the new level and the next price must already show when the
        // button stops saying "Stop".
        Assert.True(UpgradeShows("NameLevel", "level 2") && UpgradeShows("CanLevel/LoopScrollRect", "/ 50k"));
        Player.CloseAllWindows();
    }

    void MarchTogether(IntVector2 home)
    {
        // Tiles with a building are left out, since the new fort may stand beside the city. Of the
        // remaining fields, the one with the lowest level is attacked.
        var field = FieldsAmong(TilesBesideCity((home.x, home.y)))
            .Where(static tile => Map.WorldBuild.GetBuildInfo(tile.dataX, tile.dataY) is null)
            .MinBy(static tile => tile.resLevel)!;
        API.UIService.Open<ChooseFortPanelService>(
            new ChooseFortPanelService.Arguments(new(field.dataX, field.dataY), MarchType.PURPOSE_TYPE_FIGHT, "Field")
        );
        Player.Until("FortItemCell/BaseFort/Fort/Component/imgFrame");
        // After a reconnect, only the list of armies is still visible beside the window.
        Player.Cut();
        Assert.Null(SceneView.Find("MainPanel/RightBottomPart"));
        Picture("fort-choose");
        // The cell is tapped after the connection was cut, so the window must still work then.
        Player.Tap("FortItemCell/BaseFort/Fort/Component/imgFrame");
        Player.Until("ChooseFortSurePanel/UI/SurePanel/BtnSureChuZheng");
        Picture("fort-sure");
        Player.Tap("ChooseFortSurePanel/UI/SurePanel/BtnSureChuZheng");
        // Counts the marches of all players in the world. Anna gives the only order, so 2 means
        // that Bert's army went along.
        Player.Until(
            () => Server.Loop.Ask(() => Server.World.Players.Sum(static player => player.Role.Marches.Count)) == 2,
            "The armies did not march together"
        );
        Player.Until(
            () => SceneView.Find("ChooseFortSurePanel") == null && SceneView.Find("ChooseFortPanel") == null,
            "The windows did not close"
        );
        Picture("fort-march");
    }

    void GuardTheFortInWar(IntVector2 place)
    {
        // In the era of war, armies can guard the fort, and all who live nearby can defend it together.
        BeginEra(EraIndex.ERA_INDEX_KINGDOM);
        Server.Loop.Ask(() => Anna.Role.Level = 20);
        // The era was changed on the server. The client asks for it again, and the tile is touched
        // only when the new era is known.
        API.DataService.Running<WorldTrendDataService>()!.QueryTrendInfo();
        Player.Until(
            static () => API.DataService.Running<WorldTrendDataService>()!.CurAgeId == EraIndex.ERA_INDEX_KINGDOM,
            "The era did not begin"
        );
        API.GoToTools.GoToTile(place, touch: true);
        Player.Until(Driver.CommandButton(TileCommand.Watch));
        Player.Until(Driver.CommandButton(TileCommand.DefendTogether));
        Picture("fort-in-war");
    }

    static bool UpgradeShows(string part, string text) => Shows("FortUpgradePanel/" + part, text);

    static int CountArmies() =>
        PartsOf<AllianceFortArmyLoopScrollItem>("AllianceFortMain/Army/LoopVerticalScrollRect").Count;
}
