using Ordovan.Lanuch.SystemText;

/// <summary>A player explores the land around the city, with the cards of tiles and the search for land.</summary>
public sealed class TileJourney : ServerJourney
{
    const string Panel = "RedeployPanel/UI/SubGo/";

    static WorldMapManager Map => WorldMapManager.Instance;

    static string CardText(string part) => Widgets.TextOf(Panel + part);

    static bool Offers(TileCommand command) => SceneView.Find(Driver.CommandButton(command)) is not null;

    /// <summary>Taps a tile, and waits for its card.</summary>
    void OpenCard(int x, int y)
    {
        Player.TapTile(x, y);
        Player.Until("RedeployPanel");
    }

    [Fact]
    public void Each_tile_tells_what_it_is_and_what_can_be_ordered()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        OpenCardOfCity(home);
        var fields = (
            from x in Enumerable.Range(-5, 11)
            from y in Enumerable.Range(-5, 11)
            let tile = Map.GetTileByDataCoord(home.x + x, home.y + y)
            where tile.resId is > 0 and <= Purse.Kinds && Math.Max(Math.Abs(x), Math.Abs(y)) > 2
            orderby x * x + y * y
            select tile
        ).ToList();
        GiveFieldUpAndKeepIt(fields[0]);
        ChooseArmyForField(fields[1]);
        BookmarkField(fields[0]);
    }

    void OpenCardOfCity(IntVector2 home)
    {
        OpenCard(home.x, home.y);
        Picture("tile-city");
        Assert.Contains("Anna", SceneView.Tree(SceneView.Find("RedeployPanel")!));
        // While nothing changes on the tile, its card has no reason to ask the server about it again.
        var asked = Helper.worldTileCache.mTileQueryDic.Values.Max();
        Player.Wait(5);
        Assert.Equal(asked, Helper.worldTileCache.mTileQueryDic.Values.Max());
    }

    void GiveFieldUpAndKeepIt(Tile field)
    {
        OpenCard(field.dataX, field.dataY);
        Picture("tile-field");
        Assert.Contains($"{field.dataX}", CardText("Title/pos"));

        // When the player takes the field, the open card offers to give it up, and then to keep it after all.
        Server.Loop.Ask(() => Fields.Take(Server, Server.World.Players.Single(), field.dataX, field.dataY));
        Player.Until(
            () => Offers(TileCommand.GiveUp) && SceneView.Tree(SceneView.Find("RedeployPanel")!).Contains("Anna"),
            "The card does not show that the field is the player's"
        );
        Picture("tile-own");
        Player.TapCommand(TileCommand.GiveUp);
        Player.Until(() => Offers(TileCommand.Keep), "The field is not being given up");
        Player.Until(() => SceneObject.Find("Countdown") != null, "The map has no countdown for the field");
        API.UIService.Close<RedeployPanelService>();
        Picture("tile-leaving");
        OpenCard(field.dataX, field.dataY);
        // The second half of a double-click must not give the field up again.
        Hand.TapTwice(SceneView.Find(Driver.CommandButton(TileCommand.Keep))!);
        Player.Until(() => Offers(TileCommand.GiveUp), "The field is still being given up");
        Player.Until(() => SceneObject.Find("Countdown") == null, "The map still has a countdown for the field");
        Assert.True(Offers(TileCommand.GiveUp));
    }

    void ChooseArmyForField(Tile field)
    {
        Player.OpenTile(field.dataX, field.dataY);
        Player.Until("RedeployPanel");
        Player.Until(() => CardText("Title/pos").Contains($"{field.dataX}"), "The card did not move to the new field");
        Player.TapCommand(TileCommand.Attack);
        Player.Until("ChooseArmyPanel");
        Assert.Null(SceneView.Find("RedeployPanel"));
        Player.CloseAllWindows();
    }

    void BookmarkField(Tile field)
    {
        // The player saves the place, finds it in the list, and deletes it.
        OpenCard(field.dataX, field.dataY);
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
        Assert.Contains($"{field.dataX}", CardText("Title/pos"));
        API.UIService.Open<CollectPosPanelService>();
        Player.Until("CollectPosPanel");
        Player.Tap("PositionScroll/Content/CollectPosCell/BtnDelete");
        Player.Until(() => API.DataService.Running<CollectPosService>()!.Datas.Count == 0, "The place was not deleted");
    }

    /// <summary>A tap on any place shows what it is and whose, and the commands that make sense there.</summary>
    [Fact]
    public void Every_kind_of_place_tells_what_it_is()
    {
        BeginNewRole();
        Player.UntilMapShows();
        var home = API.Role.MainCityPos;
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var cora = TestClient.Settled(Server, "Cora", API.Role.BornRegion);
        var places = Server.Loop.Ask(() => PreparePlaces(home));
        Player.Wait(2);
        foreach (var place in places)
            CheckCard(place);
        BecomeVassal(bert, places[0].Tile);
        ChangeAlliance();
    }

    /// <summary>A place on the map, with some texts and commands that its card must show.</summary>
    sealed record Place((int X, int Y) Tile, string[] Texts, TileCommand[] Commands);

    /// <summary>
    /// Gives fields and a bridge near the home city to the players. Returns places of many kinds, none of them in fog.
    /// </summary>
    List<Place> PreparePlaces(IntVector2 home)
    {
        const int distance = 3500;
        var anna = Server.Player("Anna");
        var now = Server.Clock.Now;
        Alliances.Join(Alliances.Found(anna, "Owls", "OWL", now), Server.Player("Cora"), now);
        var (fieldOfBert, fieldOfCora) = GiveFields(home);
        var landmarks = Server
            .Places.LandmarksIn(home.x - distance, home.y - distance, home.x + distance, home.y + distance)
            .OrderBy(place => Math.Abs(place.X - home.x) + Math.Abs(place.Y - home.y))
            .ToList();
        var famousCity = PlacesOf(AreaKind.FamousCity)[0];
        var harbour = PlacesOf(AreaKind.Port)[0];
        var bridges = PlacesOf(AreaKind.Bridge);
        Cities.Take(Server, anna, Cities.At(Server, bridges[0].X, bridges[0].Y)!);
        FamousCities.NoteAttack(
            Server.World,
            Cities.At(Server, famousCity.X, famousCity.Y)!,
            Server.Player("Cora"),
            now
        );
        List<Place> places =
        [
            new(fieldOfBert, ["Bert", "Guards"], [TileCommand.Attack]),
            new(fieldOfCora, ["Cora", "Owls"], [TileCommand.Station]),
            new(CityOf("Bert"), ["Bert", "500 / 500"], [TileCommand.Attack]),
            new(CityOf("Cora"), ["Cora", "Owls"], [TileCommand.Station, TileCommand.Truce]),
            new(bridges[0], ["Bridge", "Owls", "both banks"], [TileCommand.Station]),
            new(bridges[1], ["Bridge", "Held by nobody", "Guards"], [TileCommand.Attack]),
            new(harbour, ["Harbour", "put to sea"], []),
            new(
                famousCity,
                ["No alliance", "Guards", "a fort of your alliance", "for each member", "First at the walls"],
                [TileCommand.Gains]
            ),
            new(OpenSeaNear(harbour), ["Open sea"], [TileCommand.Salvage]),
            new(CoastalSeaNear(harbour), ["Open sea"], [TileCommand.Salvage]),
            new(RiverNear(bridges[0]), ["River"], []),
            new(WildernessNear((home.x, home.y)), ["Wilderness"], [TileCommand.Search, TileCommand.BuildFortHere]),
            new((2, home.y), ["Open sea"], []),
        ];
        foreach (
            var province in places.Select(place => Server.Places.AreaAt(place.Tile.X, place.Tile.Y).Province).Distinct()
        )
            anna.Role.ExploredProvinces.Add(new() { AreaId = province });
        return places;

        List<(int X, int Y)> PlacesOf(int kind) =>
            [.. landmarks.Where(place => place.Kind == kind).Select(static place => (place.X, place.Y))];
        (int, int) CityOf(string name)
        {
            var city = Server.Player(name).Role.Cities[0];
            return (city.X, city.Y);
        }
    }

    /// <summary>Gives Bert and Cora the two fields with resources that are nearest to the home city.</summary>
    ((int X, int Y) FieldOfBert, (int X, int Y) FieldOfCora) GiveFields(IntVector2 home)
    {
        const int cityRadius = 3;
        var fields = TilesAround((home.x, home.y), 9)
            .Where(tile =>
                (tile.X - home.x) * (tile.X - home.x) + (tile.Y - home.y) * (tile.Y - home.y) > cityRadius * cityRadius
                && Server.Places.ResourceAt(tile.X, tile.Y).Kind is > 0 and <= Purse.Kinds
            )
            .Take(2)
            .ToList();
        Fields.Take(Server, Server.Player("Bert"), fields[0].X, fields[0].Y);
        Fields.Take(Server, Server.Player("Cora"), fields[1].X, fields[1].Y);
        return (fields[0], fields[1]);
    }

    (int X, int Y) OpenSeaNear((int X, int Y) harbour) =>
        TilesAround(harbour).First(tile => Server.Places.LandAt(tile.X, tile.Y) is { Ground: Ground.DeepSea });

    /// <summary>Returns sea along a coast, in an area that counts as land.</summary>
    (int X, int Y) CoastalSeaNear((int X, int Y) harbour) =>
        TilesAround(harbour)
            .First(tile =>
                Math.Abs(tile.X - harbour.X) > 4
                && Server.Places.GroundAt(tile.X, tile.Y) == Ground.DeepSea
                && Server.Places.LandAt(tile.X, tile.Y) is not { Ground: Ground.DeepSea }
            );

    (int X, int Y) RiverNear((int X, int Y) bridge) =>
        TilesAround(bridge)
            .First(tile =>
                Server.Places.Realm!.AreaAt(tile.X, tile.Y) == Realm.River
                && Math.Abs(tile.X - bridge.X) + Math.Abs(tile.Y - bridge.Y) > 6
            );

    (int X, int Y) WildernessNear((int X, int Y) home) =>
        TilesAround(home)
            .First(tile =>
                Math.Abs(tile.X - home.X) > 4
                && Server.Places.Realm!.IsDry(tile.X, tile.Y)
                && Server.Places.ResourceAt(tile.X, tile.Y).Kind == 0
            );

    /// <summary>Returns all tiles of a square around a place, the nearest first.</summary>
    static IEnumerable<(int X, int Y)> TilesAround((int X, int Y) middle, int radius = 30) =>
        from x in Enumerable.Range(-radius, 2 * radius + 1)
        from y in Enumerable.Range(-radius, 2 * radius + 1)
        orderby x * x + y * y
        select (middle.X + x, middle.Y + y);

    void CheckCard(Place place)
    {
        Player.CloseAllWindows();
        Player.OpenTile(place.Tile.X, place.Tile.Y);
        Player.Until("RedeployPanel");
        Player.Wait(2);
        var card = SceneView.Tree(SceneView.Find("RedeployPanel")!);
        Assert.True(
            place.Texts.All(card.Contains) && place.Commands.All(Offers),
            $"{place.Tile} does not say {string.Join(", ", place.Texts)} or offer {string.Join(", ", place.Commands)}: {card}"
        );
        Picture($"place-{place.Texts[0]}-{place.Tile.X}");
    }

    /// <summary>The card of a field must show how its owner's alliance stands to the player's own.</summary>
    void BecomeVassal(TestClient bert, (int X, int Y) fieldOfBert)
    {
        Server.Loop.Ask(() => Server.FoundAlliance("Foxes", "Bert"));
        Helper.Net.Send(
            AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
            new RelationOrder { Alliance = "Foxes", Kind = eGuideRelation.GUILD_RELATION_AFFILIATED }
        );
        Player.Wait(1);
        bert.Refusal(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, new RelationOrder { Alliance = "Owls" });
        Player.OpenTile(fieldOfBert.X, fieldOfBert.Y);
        Player.Until(
            static () => SceneView.Find("RedeployPanel") is { } card && SceneView.Tree(card).Contains("Foxes (Vassal)"),
            "The card does not show the vassal"
        );
        Picture("place-vassal");
    }

    /// <summary>After a change of alliance, friends and enemies are those of the new one.</summary>
    void ChangeAlliance()
    {
        Server.Loop.Ask(() =>
        {
            var anna = Server.Player("Anna");
            var now = Server.Clock.Now;
            Alliances.Leave(Alliances.Of(anna)!, anna, now);
            Alliances.Join(Alliances.Named(Server.World, "Foxes")!, anna, now);
        });
        Player.Until(
            static () =>
                API.DataService.Running<WorldRegionService>()!.GetRelationByAllianceName("Owls")
                == eGuideRelation.GUILD_RELATION_GET_AFFILIATE,
            "The relations of the new alliance did not arrive"
        );
    }

    [Fact]
    public void News_never_cover_a_cards_buttons_and_no_line_is_cut_off()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var city = Server.Loop.Ask(() => TakeCapitalNear(home));
        SeeChangesOfCity(city);
        SeeNewsBesideCard(home, city);
    }

    void SeeChangesOfCity(Landmark city)
    {
        // The card of a city gets longer when the city falls. None of its lines may be cut off.
        API.GoToTools.GoToTile(city.X, city.Y, touch: true);
        Player.Until(Panel + "Card/Close");
        Player.Wait(5);
        Server.Loop.Ask(() =>
        {
            Cities.Take(Server, Server.Player("Bert"), Cities.At(Server, city.X, city.Y)!);
            Cities.BeatGuard(Server.World, Cities.At(Server, city.X, city.Y)!, Server.Clock.Now);
        });
        Player.Wait(2);
        Picture("tile-fallen");
        var list = AreaOf(SceneView.Find(Panel + "Tips")!.Transform);
        Assert.DoesNotContain(VisibleParts<RedeployTipsCell>(Panel + "Tips"), cell =>
            AreaOf(cell) is var line && line.Y < list.Y - 1 && line.Y + line.Height > list.Y + 1
        );
    }

    void SeeNewsBesideCard(IntVector2 home, Landmark city)
    {
        API.UIService.Back();
        API.GoToTools.GoToTile(home, touch: true);
        Player.Until(Panel + "Card/Close");
        Player.Wait(4);
        Server.Loop.Ask(() =>
        {
            for (var line = 0; line < 3; line++)
                News.Tell(Server, Server.Player("Anna"), "UIWar_Declared", "Foxes", "Owls", city.Name);
        });
        Player.Until(
            () => VisibleParts<SystemTextItem>("SystemTipsPanel").Exists(static line => line.Index == 2),
            "The news of the war does not show"
        );
        Picture("tile-news");
        foreach (var button in new string[] { "Card/Close", "BtnCollect", "BtnShare" })
            Assert.DoesNotContain(VisibleParts<SystemTextItem>("SystemTipsPanel"), line =>
                line.Index >= 0 && SceneSign.DoOverlap(AreaOf(line), AreaOf(SceneView.Find(Panel + button)!.Transform))
            );
    }

    /// <summary>Returns the visible components of a kind below an object.</summary>
    static List<T> VisibleParts<T>(string path)
        where T : Component
    {
        var found = new List<Component>();
        SceneView.Find(path)?.ListBelow(found, inactiveToo: false);
        return [.. found.OfType<T>()];
    }

    static Rect AreaOf(Component part) =>
        SceneSign.AreaOf((CanvasRect)part.Transform, Helper.GUI.GetPanel<RedeployPanel>()!.Canvas?.Camera);

    /// <summary>Founds an alliance for each player, and gives the famous city of the home province to Anna's.</summary>
    Landmark TakeCapitalNear(IntVector2 home)
    {
        const int distance = 600;
        foreach (var (lord, name) in new (string, string)[] { ("Anna", "Owls"), ("Bert", "Foxes") })
            Alliances.Found(Server.Player(lord), name, name[..3], Server.Clock.Now);
        var landmark = Server
            .Places.LandmarksIn(home.x - distance, home.y - distance, home.x + distance, home.y + distance)
            .First(landmark =>
                landmark.Kind == AreaKind.FamousCity
                && Server.Places.AreaAt(landmark.X, landmark.Y).Province
                    == Server.Places.AreaAt(home.x, home.y).Province
            );
        Cities.Take(Server, Server.Player("Anna"), Cities.At(Server, landmark.X, landmark.Y)!);
        return landmark;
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
            Fields.Take(Server, Server.Player("Anna"), fields[0].X, fields[0].Y);
            // Give Bert more fields than the list shows at first.
            foreach (var (x, y) in fields[1..^1])
                Fields.Take(Server, Server.Player("Bert"), x, y);
        });

        FindNearestLand(fields);
        FindNextLand(fields[^1]);
        CloseCardByKeys();
        FindWorkNearHome(home);
        FindLandThatTeachesSoldiers();
    }

    void FindNearestLand(List<(int X, int Y)> fields)
    {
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
        Assert.Equal(Wording.Place(fields[^1].X, fields[^1].Y), CardText("Title/pos"));
        Picture("search-found");
        Assert.Null(SceneView.Find("ResearchPanel"));
        API.UIService.Open<ResearchPanelService>();
        Player.Until("ResearchPanel");
        Picture("search-again");
    }

    void FindNextLand((int X, int Y) firstFound)
    {
        // The map already shows the first place that was found, so the search must lead to the next one.
        Player.Tap("ResearchPanel/Selecte/Filter/View");
        Player.Tap("ResearchPanel/Selecte/OnceButton");
        Player.Until(
            static () => SceneView.Find("ResearchPanel") is null && SceneView.Find("RedeployPanel") is not null,
            "No other free land was found"
        );
        Assert.NotEqual(Wording.Place(firstFound.X, firstFound.Y), CardText("Title/pos"));
    }

    void CloseCardByKeys()
    {
        // The keys move the map far away. The card must close, because its tile object is reused for another place.
        Hand.Hold("d", 8);
        Assert.Null(SceneView.Find("RedeployPanel"));
    }

    void FindWorkNearHome(IntVector2 home)
    {
        // No matter where the map is, the search leads to land near home that an army can reach.
        const int away = 300;
        Player.ShowTile(home.x + away, home.y);
        WildWork.GoToPlaceFor(MarchType.PURPOSE_TYPE_SEARCH);
        Player.Until(Driver.CommandButton(TileCommand.Search));

        // The nearest sea lies in fog, where no army can be sent.
        WildWork.GoToPlaceFor(MarchType.PURPOSE_TYPE_SALVAGE);
        Player.Until(
            static () => SceneView.Tree(SceneView.Find("SystemTipsPanel")!).Contains("no sea yet"),
            "The player was led into the fog"
        );
    }

    void FindLandThatTeachesSoldiers()
    {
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
                .Where(place => place.Kind <= (int)CityType.CONF_CITY_TYPE_C_1 && place.X != home.x)
                .OrderBy(place => Math.Abs(place.X - home.x) + Math.Abs(place.Y - home.y))
                .ToList()
        );
        var nearTown = towns[0];
        var otherTown = towns[1];
        SeeWhyFarTownIsClosed(towns[6]);
        MakeOutpostOfTown(nearTown);
        MakeCityOfOutpost();
        MoveMainCityTo(otherTown);
        EnterCityOf(nearTown);
    }

    void SeeWhyFarTownIsClosed(Landmark farTown)
    {
        GoToTown(farTown);
        Player.Until(
            () => SceneView.Tree(SceneView.Find("RedeployPanel")!).Contains("land beside it"),
            "The card does not tell why the town can't be taken"
        );
        Picture("town-far");
    }

    void MakeOutpostOfTown(Landmark town)
    {
        GoToTown(town);
        Picture("town-free");
        Server.Loop.Ask(() =>
        {
            var anna = Server.World.Players.Single();
            Cities.Take(Server, anna, Cities.At(Server, town.X, town.Y)!);
            (anna.Role.PartCityMaxCounts, anna.Role.ExtraCityMaxCounts) = (2, 2);
        });
        Player.Until(() => Offers(TileCommand.MakeBranchCity), "The outpost is not the player's");
        Picture("town-outpost");
    }

    void MakeCityOfOutpost()
    {
        Player.TapCommand(TileCommand.MakeBranchCity);
        AgreeToExplainedQuestion();
        Player.Until(() => Offers(TileCommand.EnterCity), "The outpost did not become a city");
        Player.TapCommand(TileCommand.Rename);
        Player.Until("RenameCityPanel");
        SceneView.Find("RenameCityPanel/ChangeName/name")!.Get<CInputField>()!.Text = "Riverside";
        Player.Tap("RenameCityPanel/ChangeName/Sure");
        Player.Until(() => CardText("Title/level").Contains("Riverside"), "The city's name does not show");
        Picture("town-city");
    }

    void MoveMainCityTo(Landmark town)
    {
        // The main city moves to another free town.
        GoToTown(town);
        Player.TapCommand(TileCommand.MoveCityHere);
        AgreeToExplainedQuestion();
        Player.Until(() => API.Role.MainCityPos == new IntVector2(town.X, town.Y), "The city did not move");
        Player.Until(
            () => CardText("Title/level").Contains("Anna"),
            "The map does not show the main city at its new place"
        );
        Picture("town-moved");
    }

    void EnterCityOf(Landmark town)
    {
        GoToTown(town);
        Player.TapCommand(TileCommand.EnterCity);
        Player.Until("MainCityPanel");
        Player.Wait(3);
        Picture("town-inside");
    }

    /// <summary>Moves the map to a town, and opens its card.</summary>
    void GoToTown(Landmark town)
    {
        Player.OpenTile(town.X, town.Y);
        Player.Until(
            () => SceneView.Find("RedeployPanel") != null && CardText("Title/pos") == Wording.Place(town.X, town.Y),
            "The card did not open"
        );
    }

    void AgreeToExplainedQuestion()
    {
        Player.Tap("CommonTpsPanel/Root/Sure");
    }

    [Fact]
    public void A_chest_is_found_on_the_map_and_brought_home()
    {
        BeginNewRole();
        var treasures = Server.Loop.Ask(PrepareForTreasures);
        Assert.NotEmpty(treasures);
        var chest = treasures.Find(static row => row.Level == 1);
        Player.OpenTile(chest.X, chest.Y);
        Player.Until("WorldTreasurePanel");
        Picture("treasure-small");
        WaitForRecovery();
        if (treasures.Exists(static row => row.Level == 0))
        {
            var bigTreasure = treasures.Find(static row => row.Level == 0);
            Player.OpenTile(bigTreasure.X, bigTreasure.Y);
            Player.Until("BigTreasurePanel");
            Picture("treasure-great");
            Player.CloseAllWindows();
            Player.Wait(1);
            Assert.NotEmpty(Map.WorldBuild.GetBuildInfo(bigTreasure.X, bigTreasure.Y)!.Name);
        }
        FetchChest((chest.X, chest.Y));
        ReadReportAboutChest();
    }

    void WaitForRecovery()
    {
        // An army that recovers while the window is open can be sent then.
        Server.Loop.Ask(() =>
        {
            var anna = Server.World.Players.Single();
            foreach (var hero in Armies.HeroesOf(anna, Armies.Led(anna).Single()))
                hero.HurtTime = Server.Clock.Now + 4;
            Armies.UpdateTotals(anna, Armies.Led(anna).Single());
        });
        Player.Tap("WorldTreasurePanel/Area/Attack");
        Player.Until(() => CanFirstArmyMarch() == false, "The wounded army can be sent out");
        Player.Until(() => CanFirstArmyMarch() == true, "The recovered army can't be sent out");
        Player.CloseAllWindows();
        Picture("treasure-map");
    }

    void FetchChest((int X, int Y) chest)
    {
        var army = API.DataService.Running<ArmyInfoService>()!.GetArmies()[0].strUID;
        Helper.Net.Send(
            MapOrders.CS_SUB_MSG_MARCH,
            TestOrders.March(army, MarchType.PURPOSE_TYPE_FIGHT, chest.X, chest.Y)
        );
        Player.Wait(1);
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Player.Until("WorldTreasureRewardPanel");
        Picture("treasure-won");
        Player.CloseAllWindows();
    }

    void ReadReportAboutChest()
    {
        API.UIService.Open<BattleReportPanelService>(new BattleReportPanelService.Arguments(ReportFrom.MainPanel));
        Player.Until("ReportCell/Bg");
        Picture("treasure-report");
        Assert.Contains("Buried chest, level 1", SceneView.Tree(SceneView.Find("ReportCell")!));
        Player.Tap("ReportCell/Bg");
        Player.Until("BattleReportOverView");
        Picture("treasure-report-page");
        Assert.Contains("Buried chest", SceneView.Tree(SceneView.Find("BattleReportOverView/BtnGroup/BtnPosition")!));
    }

    /// <summary>Makes the player strong enough for all treasures, and returns those on the map.</summary>
    List<(int X, int Y, int Kind, int Level)> PrepareForTreasures()
    {
        var anna = Server.World.Players.Single();
        GiveSoldiers(anna, 2000);
        // Make the player a lord of a high level, who also leads an alliance.
        anna.Role.Level = 25;
        Alliances.Found(anna, "Owls", "OWL", Server.Clock.Now);
        var rows = Server.World.Only<FrontierPiece>().Treasures;
        return rows.Where(static row => row.X > 0)
            .Select(static row => (X: row.X, Y: row.Y, Kind: row.Kind, Level: row.Level))
            .ToList();
    }

    /// <summary>Whether the first army of the list can be sent out, or null if there is none.</summary>
    static bool? CanFirstArmyMarch() =>
        !SceneView.Find("ChooseArmyLoopScrollItem/Click")?.Get<CButton>()!.LooksDisabled;

    [Fact]
    public void A_tiles_card_and_commands_stay_on_screen_in_a_narrower_window()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        OpenCard(home.x, home.y);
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
        var (x, y) = Server.Loop.Ask(PrepareForRobbers);
        Player.OpenTile(x, y);
        Player.Until("WildBuildPanel");
        Picture("robbers");
        SeeWaitAfterTry(x, y);
        Player.Tap("WildBuildPanel/Area/Attack");
        Player.Until("ChooseArmyPanel");
        Player.CloseAllWindows();
        var army = API.DataService.Running<ArmyInfoService>()!.GetArmies()[0].strUID;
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
        CallOffWatch(army, x, y);
    }

    void SeeWaitAfterTry(int x, int y)
    {
        // The robbers' keep can't be attacked for a while after a try. The open window must show that.
        foreach (var seconds in new long[] { 600, 0 })
        {
            Server.Loop.Ask(() =>
            {
                var tries = Server.World.Players.Single().Role.TriedWildPlaces;
                var tile = (int)PackedTile.Pack(x, y);
                var attempt = tries.Find(attempt => attempt.PackedTile == tile)
                    ?? tries.Add(new() { PackedTile = tile });
                attempt.RestUntil = Server.Clock.Now + seconds;
            });
            Player.Until(
                () => Widgets.CanPress("WildBuildPanel/Area/Attack") == (seconds == 0),
                "The attack button did not change"
            );
        }
    }

    void CallOffWatch(string army, int x, int y)
    {
        // An army that watches the keep from home can be called off in this window.
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Server.Loop.Ask(() => Server.World.Players.Single().Role.AutoDefendEndDate = Server.Clock.Now + 3600);
        Helper.Net.Send(MapOrders.CS_SUB_MSG_MARCH, TestOrders.March(army, MarchType.PURPOSE_TYPE_AUTO_DEFEND, x, y));
        Player.Until(
            () => API.DataService.Running<ArmyInfoService>()!.GetWaitingArmies(x, y).Count == 1,
            "The army did not begin its watch"
        );
        Player.CloseAllWindows();
        Player.OpenTile(x, y);
        Player.Until("WildBuildPanel");
        Picture("robbers-watched");
        Player.Tap("WildBuildPanel/Area/AutoAttack");
        Player.Until(
            () => API.DataService.Running<ArmyInfoService>()!.GetWaitingArmies(x, y).Count == 0,
            "The army still watches the keep"
        );
    }

    /// <summary>Gives the player a strong army, and returns the position of the robbers' keep.</summary>
    (int X, int Y) PrepareForRobbers()
    {
        var anna = Server.World.Players.Single();
        GiveSoldiers(anna, 2000);
        var keep = Server.World.Only<FrontierPiece>().WildPlaces[0];
        return (keep.X, keep.Y);
    }

    static void GiveSoldiers(Player player, int countPerHero)
    {
        var army = Armies.Led(player).Single();
        foreach (var hero in Armies.HeroesOf(player, army))
            hero.SoldierCount = countPerHero;
        Armies.UpdateTotals(player, army);
    }
}
