using Common;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.World;
using Ordovan.Lanuch.SystemText;
using Server.Features;

/// <summary>A player looks at what lies around the city.</summary>
public sealed class TileJourney : ServerJourney
{
    const string Panel = "RedeployPanel/UI/SubGo/";

    static WorldMapManager Map => WorldMapManager.Instance;

    static string Text(string part) => SceneView.Find(Panel + part)!.Get<CText>()!.text;

    static bool Offers(int command) => SceneView.Find($"{Panel}btns/Button_{command}") != null;

    void Tap(int x, int y)
    {
        Player.TapTile(x, y);
        Player.Until("RedeployPanel");
    }

    [Fact]
    public void Each_tile_tells_what_it_is_and_what_can_be_ordered()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        Tap(home.x, home.y);
        Picture("tile-city");
        Assert.Contains("Anna", SceneView.Tree(SceneView.Find("RedeployPanel")!));
        // While nothing changes on the tile, its card has no reason to ask the server about it again.
        var asked = Helper.worldTileCache.mTileQueryDic.Values.Max();
        Player.Wait(5);
        Assert.Equal(asked, Helper.worldTileCache.mTileQueryDic.Values.Max());

        var fields = (
            from x in Enumerable.Range(-5, 11)
            from y in Enumerable.Range(-5, 11)
            let tile = Map.GetTileByDataCoord(home.x + x, home.y + y)
            where tile.resId is > 0 and <= Purse.Kinds && Math.Max(Math.Abs(x), Math.Abs(y)) > 2
            orderby x * x + y * y
            select tile
        ).ToList();
        Tap(fields[0].dataX, fields[0].dataY);
        Picture("tile-field");
        Assert.Contains($"{fields[0].dataX}", Text("Title/pos"));

        // When the player takes the field, the open card offers to give it up, and then to keep it after all.
        Server.Loop.Ask(() => Fields.Take(Server, Server.World.Players.Single(), fields[0].dataX, fields[0].dataY));
        Player.Until(
            () => Offers(23) && SceneView.Tree(SceneView.Find("RedeployPanel")!).Contains("Anna"),
            "The card does not show that the field is the player's"
        );
        Picture("tile-own");
        Player.Tap(Panel + "btns/Button_23");
        Player.Until(() => Offers(24), "The field is not being given up");
        Player.Until(() => SceneObject.Find("Countdown") != null, "The map has no countdown for the field");
        API.UIService.Close<RedeployPanelService>();
        Picture("tile-leaving");
        Tap(fields[0].dataX, fields[0].dataY);
        // The second half of a double-click must not give the field up again.
        Hand.TapTwice(SceneView.Find(Panel + "btns/Button_24")!);
        Player.Until(() => Offers(23), "The field is still being given up");
        Player.Until(() => SceneObject.Find("Countdown") == null, "The map still has a countdown for the field");
        Assert.True(Offers(23));

        Player.OpenTile(fields[1].dataX, fields[1].dataY);
        Player.Until("RedeployPanel");
        Player.Until(() => Text("Title/pos").Contains($"{fields[1].dataX}"), "The card did not move to the new field");
        Player.Tap(Panel + "btns/Button_10");
        Player.Until("ChooseArmyPanel");
        Assert.Null(SceneView.Find("RedeployPanel"));
        Player.CloseAllWindows();

        // The player saves the place, finds it in the list, and deletes it.
        Tap(fields[0].dataX, fields[0].dataY);
        Player.Tap(Panel + "BtnCollect");
        Player.Until("CollectPosSubPanel");
        SceneView.Find("CollectPosSubPanel/Notice/InputField")!.Get<CInputField>()!.Text = "By the river";
        Player.Tap("CollectPosSubPanel/BtnEnsure");
        Player.Until(() => SceneView.Find("CollectPosSubPanel") == null, "The place was not saved");
        API.UIService.Open<CollectPosPanelService>();
        Player.Until(
            () => SceneView.Find("CollectPosPanel") is { } list && SceneView.Tree(list).Contains("By the river"),
            "The place is not in the list"
        );
        Player.Tap("PositionScroll/Content/CollectPosCell/BtnGo");
        Player.Until("RedeployPanel");
        Assert.Contains($"{fields[0].dataX}", Text("Title/pos"));
        API.UIService.Open<CollectPosPanelService>();
        Player.Until("CollectPosPanel");
        Player.Tap("PositionScroll/Content/CollectPosCell/BtnDelete");
        Player.Until(() => API.DataService.Running<CollectPosService>()!.Datas.Count == 0, "The place was not deleted");
    }

    /// <summary>A tap on any place shows what it is and whose, and the commands that make sense there.</summary>
    [Fact]
    public void Every_kind_of_place_tells_what_it_is()
    {
        const int capital = 8;
        const int bridge = 17;
        const int port = 18;
        const int far = 3500;
        const int vassal = 3;
        const int station = 3;
        const int attack = 10;
        const int truce = 25;
        const int gains = 28;
        const int build = 1;
        const int search = 59;
        const int salvage = 60;
        BeginNewRole();
        var home = API.Role.MainCityPos;
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var cora = TestClient.Settled(Server, "Cora", API.Role.BornRegion);
        var places = Server.Loop.Ask(() =>
        {
            var anna = Server.World.PlayerNamed("Anna")!;
            var now = Server.Clock.Now;
            var owls = Alliances.Found(anna, "Owls", "OWL", now);
            Alliances.Join(owls, Server.World.PlayerNamed("Cora")!, now);
            var fields = (
                from x in Enumerable.Range(-9, 19)
                from y in Enumerable.Range(-9, 19)
                where x * x + y * y > 9
                orderby x * x + y * y
                let at = (X: home.x + x, Y: home.y + y)
                where Server.Places.ResourceAt(at.X, at.Y).Kind is > 0 and <= Purse.Kinds
                select at
            )
                .Take(2)
                .ToList();
            Fields.Take(Server, Server.World.PlayerNamed("Bert")!, fields[0].X, fields[0].Y);
            Fields.Take(Server, Server.World.PlayerNamed("Cora")!, fields[1].X, fields[1].Y);
            var landmarks = Server
                .Places.LandmarksIn(home.x - far, home.y - far, home.x + far, home.y + far)
                .OrderBy(place => Math.Abs(place.X - home.x) + Math.Abs(place.Y - home.y))
                .ToList();
            var realm = Server.Places.Realm!;
            var pier = Of(port)[0];
            var crossed = Of(bridge);
            Cities.Take(Server, anna, Cities.At(Server, crossed[0].X, crossed[0].Y)!);
            FamousCities.NoteAttack(
                Server.World,
                Cities.At(Server, Of(capital)[0].X, Of(capital)[0].Y)!,
                Server.World.PlayerNamed("Cora")!,
                now
            );
            List<((int X, int Y) At, string[] Says, int[] Offers)> all =
            [
                (fields[0], ["Bert", "Guards"], [attack]),
                (fields[1], ["Cora", "Owls"], [station]),
                (CityOf("Bert"), ["Bert", "500 / 500"], [attack]),
                (CityOf("Cora"), ["Cora", "Owls"], [station, truce]),
                (crossed[0], ["Bridge", "Owls", "both banks"], [station]),
                (crossed[1], ["Bridge", "Held by nobody", "Guards"], [attack]),
                (pier, ["Harbour", "put to sea"], []),
                (
                    Of(capital)[0],
                    ["No alliance", "Guards", "a fort of your alliance", "for each member", "First at the walls"],
                    [gains]
                ),
                (
                    Near(pier, (x, y) => Server.Places.LandAt(x, y) is { Ground: Ground.DeepSea }),
                    ["Open sea"],
                    [salvage]
                ),
                // Sea along a coast, in an area that counts as land.
                (
                    Near(pier, (x, y) =>
                        Math.Abs(x - pier.X) > 4
                        && Server.Places.GroundAt(x, y) == Ground.DeepSea
                        && Server.Places.LandAt(x, y) is not { Ground: Ground.DeepSea }
                    ),
                    ["Open sea"],
                    [salvage]
                ),
                (
                    Near(crossed[0], (x, y) =>
                        realm.AreaAt(x, y) == Realm.River && Math.Abs(x - crossed[0].X) + Math.Abs(y - crossed[0].Y) > 6
                    ),
                    ["River"],
                    []
                ),
                (
                    Near((home.x, home.y), (x, y) =>
                        Math.Abs(x - home.x) > 4 && realm.IsDry(x, y) && Server.Places.ResourceAt(x, y).Kind == 0
                    ),
                    ["Wilderness"],
                    [search, build]
                ),
                ((2, home.y), ["Open sea"], []),
            ];
            foreach (
                var province in all.Select(place => Server.Places.AreaAt(place.At.X, place.At.Y).Province).Distinct()
            )
                anna.Thing.Table("unlock_fog_rec").Add(("type", 0), ("area id", province));
            return all;

            List<(int X, int Y)> Of(int kind) =>
                [.. landmarks.Where(place => place.Kind == kind).Select(static place => (place.X, place.Y))];
            (int, int) CityOf(string name) =>
                Server.World.PlayerNamed(name)!.Thing.Table("city_rec").Rows[0] is var city
                    ? (city.Int("x"), city.Int("y"))
                    : default;
            static (int, int) Near((int X, int Y) at, Func<int, int, bool> wanted) =>
                (
                    from x in Enumerable.Range(-30, 61)
                    from y in Enumerable.Range(-30, 61)
                    orderby x * x + y * y
                    where wanted(at.X + x, at.Y + y)
                    select (at.X + x, at.Y + y)
                ).First();
        });
        Player.Wait(2);
        foreach (var (at, says, offers) in places)
        {
            Player.CloseAllWindows();
            Player.OpenTile(at.X, at.Y);
            Player.Until("RedeployPanel");
            var card = SceneView.Tree(SceneView.Find("RedeployPanel")!);
            Assert.True(
                says.All(card.Contains) && offers.All(Offers),
                $"{at} does not say {string.Join(", ", says)} or offer {string.Join(", ", offers)}: {card}"
            );
            Picture($"place-{says[0]}-{at.X}");
        }

        // The card also shows how the place's alliance stands to the player's own.
        Server.Loop.Ask(() => Server.FoundAlliance("Foxes", "Bert"));
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, new WideText("Foxes"), vassal);
        Player.Wait(1);
        bert.Refusal(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, "Owls");
        Player.OpenTile(places[0].At.X, places[0].At.Y);
        Player.Until(
            static () => SceneView.Find("RedeployPanel") is { } card && SceneView.Tree(card).Contains("Foxes (Vassal)"),
            "The card does not show the vassal"
        );
        Picture("place-vassal");

        // After a change of alliance, friends and enemies are those of the new one.
        Server.Loop.Ask(() =>
        {
            var anna = Server.World.PlayerNamed("Anna")!;
            var now = Server.Clock.Now;
            Alliances.Leave(Alliances.Of(anna)!, anna, now);
            Alliances.Join(Alliances.Named(Server.World, "Foxes")!, anna, now);
        });
        Player.Until(
            static () =>
                API.DataService.Get<WorldRegionService>()!.GetRelationByAllianceName("Owls")
                == eGuideRelation.GUILD_RELATION_GET_AFFILIATE,
            "The relations of the new alliance did not arrive"
        );
    }

    [Fact]
    public void News_never_cover_a_cards_buttons_and_no_line_is_cut_off()
    {
        const int far = 600;
        BeginNewRole();
        var home = API.Role.MainCityPos;
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var city = Server.Loop.Ask(() =>
        {
            foreach (var (lord, name) in new (string, string)[] { ("Anna", "Owls"), ("Bert", "Foxes") })
                Alliances.Found(Server.World.PlayerNamed(lord)!, name, name[..3], Server.Clock.Now);
            var place = Server
                .Places.LandmarksIn(home.x - far, home.y - far, home.x + far, home.y + far)
                .First(place =>
                    place.Kind == AreaKind.Capital
                    && Server.Places.AreaAt(place.X, place.Y).Province == Server.Places.AreaAt(home.x, home.y).Province
                );
            Cities.Take(Server, Server.World.PlayerNamed("Anna")!, Cities.At(Server, place.X, place.Y)!);
            return place;
        });
        API.GoToTools.GoToTile(city.X, city.Y, touch: true);
        Player.Until(Panel + "Card/Close");
        Player.Wait(5);
        Server.Loop.Ask(() =>
        {
            Cities.Take(Server, Server.World.PlayerNamed("Bert")!, Cities.At(Server, city.X, city.Y)!);
            Cities.BeatGuard(Server.World, Cities.At(Server, city.X, city.Y)!, Server.Clock.Now);
        });
        Player.Wait(2);
        Picture("tile-fallen");
        var list = AreaOf(SceneView.Find(Panel + "Tips")!.Transform);
        Assert.DoesNotContain(Shown<RedeployTipsCell>(Panel + "Tips"), cell =>
            AreaOf(cell) is var line && line.Y < list.Y - 1 && line.Y + line.Height > list.Y + 1
        );

        API.UIService.Back();
        API.GoToTools.GoToTile(home, touch: true);
        Player.Until(Panel + "Card/Close");
        Player.Wait(4);
        Server.Loop.Ask(() =>
        {
            for (var line = 0; line < 3; line++)
                News.Tell(Server, Server.World.PlayerNamed("Anna")!, "UIWar_Declared", "Foxes", "Owls", city.Name);
        });
        Player.Until(
            () => Shown<SystemTextItem>("SystemTipsPanel").Exists(static line => line.Index == 2),
            "The news of the war does not show"
        );
        Picture("tile-news");
        foreach (var button in new string[] { "Card/Close", "BtnCollect", "BtnShare" })
            Assert.DoesNotContain(Shown<SystemTextItem>("SystemTipsPanel"), line =>
                line.Index >= 0 && SceneSign.DoOverlap(AreaOf(line), AreaOf(SceneView.Find(Panel + button)!.Transform))
            );

        static List<T> Shown<T>(string below)
            where T : Component
        {
            var found = new List<Component>();
            SceneView.Find(below)?.ListBelow(found, inactiveToo: false);
            return [.. found.OfType<T>()];
        }
        static Rect AreaOf(Component part) =>
            SceneSign.AreaOf((CanvasRect)part.Transform, Helper.GUI.GetPanel<RedeployPanel>()!.Canvas?.Camera);
    }

    [Fact]
    public void Land_is_found_by_kind_and_level()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        var fields = (
            from x in Enumerable.Range(-60, 121)
            from y in Enumerable.Range(-60, 121)
            where Server.Places.ResourceAt(home.x + x, home.y + y) == (2, 3)
            orderby x * x + y * y
            select (X: home.x + x, Y: home.y + y)
        )
            .Take(23)
            .ToList();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Server.Loop.Ask(() =>
        {
            Fields.Take(Server, Server.World.PlayerNamed("Anna")!, fields[0].X, fields[0].Y);
            // Give Bert more fields than the list shows at first.
            foreach (var (x, y) in fields[1..^1])
                Fields.Take(Server, Server.World.PlayerNamed("Bert")!, x, y);
        });

        API.UIService.Open<ResearchPanelService>();
        Player.Until("ResearchPanel");
        Hand.Tap(SceneView.Find("ResearchPanel/Selecte/Scroll/Content")!.Transform[1][0].Owner);
        Player.Tap("ResearchPanel/Selecte/Levels/3");
        Player.Until(
            () => SceneView.Tree(SceneView.Find("ResearchPanel/List")!).Contains("Anna"),
            "The list does not show who holds the field"
        );
        Picture("search");
        Assert.Equal(
            fields.Take(4).Order(),
            API.DataService.Running<ResearchDataSvr>()!.Found.Take(4).Select(tile => (tile.x, tile.y)).Order()
        );
        Player.Tap("ResearchPanel/Selecte/OnceButton");
        Player.Until("RedeployPanel");
        Assert.Equal(Wording.Place(fields[^1].X, fields[^1].Y), Text("Title/pos"));
        Picture("search-found");
        Assert.Null(SceneView.Find("ResearchPanel"));
        API.UIService.Open<ResearchPanelService>();
        Player.Until("ResearchPanel");
        Picture("search-again");
        // The map already shows that place, so the search must lead to the next one.
        Player.Tap("ResearchPanel/Selecte/Filter/View");
        Player.Tap("ResearchPanel/Selecte/OnceButton");
        Player.Until(
            static () => SceneView.Find("ResearchPanel") is null && SceneView.Find("RedeployPanel") is not null,
            "No other free land was found"
        );
        Assert.NotEqual(Wording.Place(fields[^1].X, fields[^1].Y), Text("Title/pos"));

        // The keys move the map far away. The card must close, because its tile object is reused for another place.
        Hand.Hold("d", 8);
        Assert.Null(SceneView.Find("RedeployPanel"));

        // No matter where the map is, the search leads to land near home that an army can reach.
        const int away = 300;
        const int search = 59;
        Player.ShowTile(home.x + away, home.y);
        WildWork.GoToPlaceFor(MarchType.PURPOSE_TYPE_SEARCH);
        Player.Until($"RedeployPanel/UI/SubGo/btns/Button_{search}");

        // The nearest sea lies in fog, where no army can be sent.
        WildWork.GoToPlaceFor(MarchType.PURPOSE_TYPE_SALVAGE);
        Player.Until(
            static () => SceneView.Tree(SceneView.Find("SystemTipsPanel")!).Contains("no sea yet"),
            "He is led into the fog"
        );

        // A search for the land that teaches javelin throwers must select it, and scroll to it, because it is the last
        // of a long row.
        const int unlocksSoldiers = 4;
        const int javelins = 3507;
        API.UIService.Open<ResearchPanelService>(new ResearchPanelService.Arguments(unlocksSoldiers, javelins));
        Player.Until("ResearchPanel");
        Picture("search-soldiers");
        Assert.NotNull(
            SceneView.Find("ResearchPanel/Selecte/Scroll")!.Get<LoopHorizontalScrollRect>()!.SelectedTransform
        );
    }

    [Fact]
    public void A_town_becomes_an_outpost_a_city_and_the_main_city()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        var towns = Server.Loop.Ask(() =>
            Server
                .Places.LandmarksIn(home.x - 300, home.y - 300, home.x + 300, home.y + 300)
                .Where(place => place.Kind <= 2 && place.X != home.x)
                .OrderBy(place => Math.Abs(place.X - home.x) + Math.Abs(place.Y - home.y))
                .ToList()
        );
        var near = towns[0];
        var far = towns[1];
        Go(towns[6]);
        Player.Until(
            () => SceneView.Tree(SceneView.Find("RedeployPanel")!).Contains("land beside it"),
            "The card does not tell why the town can't be taken"
        );
        Picture("town-far");
        Go(near);
        Picture("town-free");
        Server.Loop.Ask(() =>
        {
            var anna = Server.World.Players.Single();
            Cities.Take(Server, anna, Cities.At(Server, near.X, near.Y)!);
            (anna.Thing["PartCityMaxCounts"], anna.Thing["ExtraCityMaxCounts"]) = (2, 2);
        });
        Player.Until(() => Offers(14), "The outpost is not the player's");
        Picture("town-outpost");
        Player.Tap(Panel + "btns/Button_14");
        Agree();
        Player.Until(() => Offers(13), "The outpost did not become a city");
        Player.Tap(Panel + "btns/Button_20");
        Player.Until("RenameCityPanel");
        SceneView.Find("RenameCityPanel/ChangeName/name")!.Get<CInputField>()!.Text = "Riverside";
        Player.Tap("RenameCityPanel/ChangeName/Sure");
        Player.Until(() => Text("Title/level").Contains("Riverside"), "The city's name does not show");
        Picture("town-city");

        // The main city moves to another free town.
        Go(far);
        Player.Tap(Panel + "btns/Button_17");
        Agree();
        Player.Until(() => API.Role.MainCityPos == new IntVector2(far.X, far.Y), "The city did not move");
        Player.Until(
            () => Text("Title/level").Contains("Anna"),
            "The map does not show the main city at its new place"
        );
        Picture("town-moved");

        Go(near);
        Player.Tap(Panel + "btns/Button_13");
        Player.Until("MainCityPanel");
        Player.Wait(3);
        Picture("town-inside");

        void Go(Server.World.Landmark town)
        {
            Player.OpenTile(town.X, town.Y);
            Player.Until(
                () => SceneView.Find("RedeployPanel") != null && Text("Title/pos") == Wording.Place(town.X, town.Y),
                "The card did not open"
            );
        }

        void Agree()
        {
            Player.Tap("CommonTpsPanel/Root/Sure");
        }
    }

    [Fact]
    public void A_chest_is_found_on_the_map_and_brought_home()
    {
        BeginNewRole();
        var treasure = Server.Loop.Ask(() =>
        {
            var anna = Server.World.Players.Single();
            foreach (var hero in Armies.HeroesOf(anna, Armies.Led(anna).Single()))
                hero["SoldierCount"] = 2000;
            Armies.UpdateTotals(anna, Armies.Led(anna).Single());
            // Make the player a lord of a high level, who also leads an alliance.
            anna.Thing["Level"] = 25;
            Alliances.Found(anna, "Owls", "OWL", Server.Clock.Now);
            var rows = Server.World.Only("frontier").Table("treasure_rec").Rows;
            return rows.Where(static row => row.Int("x") > 0)
                .Select(static row =>
                    (X: row.Int("x"), Y: row.Int("y"), Kind: row.Int("kind"), Level: row.Int("level"))
                )
                .ToList();
        });
        Assert.NotEmpty(treasure);
        var chest = treasure.Find(static row => row.Level == 1);
        Player.OpenTile(chest.X, chest.Y);
        Player.Until("WorldTreasurePanel");
        Picture("treasure-small");
        // An army that recovers while the window is open can be sent then.
        Server.Loop.Ask(() =>
        {
            var anna = Server.World.Players.Single();
            foreach (var hero in Armies.HeroesOf(anna, Armies.Led(anna).Single()))
                hero["HurtTime"] = Server.Clock.Now + 4;
            Armies.UpdateTotals(anna, Armies.Led(anna).Single());
        });
        Player.Tap("WorldTreasurePanel/Area/Attack");
        Player.Until(() => MayMarch() == false, "The wounded army can be sent out");
        Player.Until(() => MayMarch() == true, "The recovered army can't be sent out");
        static bool? MayMarch() => !SceneView.Find("ChooseArmyLoopScrollItem/Click")?.Get<CButton>()!.LooksDisabled;
        Player.CloseAllWindows();
        Picture("treasure-map");
        if (treasure.Exists(static row => row.Level == 0))
        {
            var great = treasure.Find(static row => row.Level == 0);
            Player.OpenTile(great.X, great.Y);
            Player.Until("BigTreasurePanel");
            Picture("treasure-great");
            Player.CloseAllWindows();
            Player.Wait(1);
            Assert.NotEmpty(Map.WorldBuild.GetBuildInfo(great.X, great.Y)!.Name);
        }
        var army = API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID()[0].strUID;
        var home = API.Role.MainCityPos;
        Helper.Net.Send(
            MapOrders.CS_SUB_MSG_MARCH,
            TestOrders.March(army, MarchType.PURPOSE_TYPE_FIGHT, chest.X, chest.Y)
        );
        Player.Wait(1);
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Player.Until("WorldTreasureRewardPanel");
        Picture("treasure-won");
        Player.CloseAllWindows();
        API.UIService.Open<BattleReportPanelService>(
            new BattleReportPanelService.Arguments(
                new FightTurnSceneData(FightTurnSceneData.OpenType.ReportPanel, FightTurnSceneData.ReportFrom.MainPanel)
            )
        );
        Player.Until("ReportCell/Bg");
        Picture("treasure-report");
        Assert.Contains("Buried chest, level 1", SceneView.Tree(SceneView.Find("ReportCell")!));
        Player.Tap("ReportCell/Bg");
        Player.Until("BattleReportOverView");
        Picture("treasure-report-page");
        Assert.Contains("Buried chest", SceneView.Tree(SceneView.Find("BattleReportOverView/BtnGroup/BtnPosition")!));
    }

    [Fact]
    public void A_tiles_card_and_commands_stay_on_screen_in_a_narrower_window()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        Tap(home.x, home.y);
        Screen.Resize(960, 720, false);
        Player.Until(() => Screen.Width == 960, "The window did not change its size");
        // The card moves slowly to its new place.
        Player.Wait(1);
        Picture("tile-narrow");
        var panel = Helper.GUI.GetPanel<RedeployPanel>()!;
        foreach (
            var area in new Rect[]
            {
                panel.CommandsArea,
                SceneSign.AreaOf([SceneView.Find(Panel + "Card")!], panel.Canvas?.Camera),
            }
        )
            Assert.True(area.X >= 0 && area.X + area.Width <= Screen.Width, $"The card is cut off: {area}");
    }

    [Fact]
    public void Beating_the_robbers_empties_their_keep()
    {
        BeginNewRole();
        var (x, y) = Server.Loop.Ask(() =>
        {
            var anna = Server.World.Players.Single();
            foreach (var hero in Armies.HeroesOf(anna, Armies.Led(anna).Single()))
                hero["SoldierCount"] = 2000;
            Armies.UpdateTotals(anna, Armies.Led(anna).Single());
            var keep = Server.World.Only("frontier").Table("wild_rec").Rows[0];
            return (keep.Int("x"), keep.Int("y"));
        });
        Player.OpenTile(x, y);
        Player.Until("WildBuildPanel");
        Picture("robbers");
        // The robbers' keep can't be attacked for a while after a try. The open window must show that.
        foreach (var rest in new long[] { 600, 0 })
        {
            Server.Loop.Ask(() =>
            {
                var tried = Server.World.Players.Single().Thing.Table("wild_tried_rec");
                return (tried.RowBy("packed tile", x << 16 | y) ?? tried.Add(("packed tile", x << 16 | y)))[
                    "rest until"
                ] = Server.Clock.Now + rest;
            });
            Player.Until(
                () => SceneView.Find("WildBuildPanel/Area/Attack")!.Get<CButton>()!.Interactable == (rest == 0),
                "The attack button did not change"
            );
        }
        Player.Tap("WildBuildPanel/Area/Attack");
        Player.Until("ChooseArmyPanel");
        Player.CloseAllWindows();
        var army = API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID()[0].strUID;
        var home = API.Role.MainCityPos;
        Helper.Net.Send(MapOrders.CS_SUB_MSG_MARCH, TestOrders.March(army, MarchType.PURPOSE_TYPE_FIGHT, x, y));
        Player.Wait(1);
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Player.Until(
            () => Map.WorldBuild.GetBuildInfo(x, y) is { PlayerName: "Anna" },
            "The keep still belongs to the robbers"
        );
        Picture("robbers-won");
        Player.CloseAllWindows();
        Player.OpenTile(x, y);
        Player.Until("WildBuildPanel");
        Picture("robbers-held");
        Assert.Contains(
            API.Text.GetUIString("UI_WildBuild_Reward2"),
            SceneView.Tree(SceneView.Find("WildBuildPanel")!)
        );
        // An army that watches the keep from home can be called off in this window.
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Server.Loop.Ask(() => Server.World.Players.Single().Thing["AutoDefendEndDate"] = Server.Clock.Now + 3600);
        Helper.Net.Send(MapOrders.CS_SUB_MSG_MARCH, TestOrders.March(army, MarchType.PURPOSE_TYPE_AUTO_DEFEND, x, y));
        Player.Until(
            () => API.DataService.Get<ArmyInfoService>()!.GetArmiesOnWatch(x, y).Count == 1,
            "The army did not begin its watch"
        );
        Player.CloseAllWindows();
        Player.OpenTile(x, y);
        Player.Until("WildBuildPanel");
        Picture("robbers-watched");
        Player.Tap("WildBuildPanel/Area/AutoAttack");
        Player.Until(
            () => API.DataService.Get<ArmyInfoService>()!.GetArmiesOnWatch(x, y).Count == 0,
            "The army still watches the keep"
        );
    }
}
