/// <summary>The cards of all kinds of places on the world map.</summary>
public sealed class PlaceCardJourney : TileCardJourney
{
    /// <summary>How far the test looks for places of a certain kind, in tiles.</summary>
    const int Sight = 30;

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
        var now = Server.Clock.Now;
        // From this level on, the cards also offer group marches.
        Anna.Role.Level = GameTables.Setting("MarchTogetherLevel");
        Alliances.Join(Alliances.Found(Anna, "Owls", "OWL", now), Server.Player("Cora"), now);
        var (fieldOfBert, fieldOfCora) = GiveFields(home);
        var landmarks = Server
            .Places.LandmarksIn(home.x - distance, home.y - distance, home.x + distance, home.y + distance)
            .OrderBy(place => Math.Abs(place.X - home.x) + Math.Abs(place.Y - home.y))
            .ToList();
        var famousCity = PlacesOf(AreaKind.FamousCity)[0];
        var harbour = PlacesOf(AreaKind.Port)[0];
        var bridges = PlacesOf(AreaKind.Bridge);
        Cities.Take(Server, Anna, Cities.At(Server, bridges[0].X, bridges[0].Y)!);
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
            Anna.Role.ExploredProvinces.Add(new() { AreaId = province });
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
        var fields = TilesBesideCity((home.x, home.y))
            .Where(tile => Server.Places.ResourceAt(tile.X, tile.Y).Kind is > 0 and <= Purse.Kinds)
            .Take(2)
            .ToList();
        Fields.Take(Server, Server.Player("Bert"), fields[0].X, fields[0].Y);
        Fields.Take(Server, Server.Player("Cora"), fields[1].X, fields[1].Y);
        return (fields[0], fields[1]);
    }

    (int X, int Y) OpenSeaNear((int X, int Y) harbour) =>
        TilesAround(harbour, Sight).First(tile => Server.Places.LandAt(tile.X, tile.Y) is { Ground: Ground.DeepSea });

    /// <summary>Returns sea along a coast, in an area that counts as land.</summary>
    (int X, int Y) CoastalSeaNear((int X, int Y) harbour) =>
        TilesAround(harbour, Sight)
            .First(tile =>
                Math.Abs(tile.X - harbour.X) > 4
                && Server.Places.GroundAt(tile.X, tile.Y) == Ground.DeepSea
                && Server.Places.LandAt(tile.X, tile.Y) is not { Ground: Ground.DeepSea }
            );

    (int X, int Y) RiverNear((int X, int Y) bridge) =>
        TilesAround(bridge, Sight)
            .First(tile =>
                Server.Places.Realm!.AreaAt(tile.X, tile.Y) == Realm.River
                && Math.Abs(tile.X - bridge.X) + Math.Abs(tile.Y - bridge.Y) > 6
            );

    (int X, int Y) WildernessNear((int X, int Y) home) =>
        TilesAround(home, Sight)
            .First(tile =>
                Math.Abs(tile.X - home.X) > 4
                && Server.Places.Realm!.IsDry(tile.X, tile.Y)
                && Server.Places.ResourceAt(tile.X, tile.Y).Kind == 0
            );

    void CheckCard(Place place)
    {
        Player.CloseAllWindows();
        Player.OpenTile(place.Tile.X, place.Tile.Y);
        Player.Until("RedeployPanel");
        Player.Wait(2);
        var card = ContentOf("RedeployPanel");
        Assert.True(
            place.Texts.All(card.Contains) && place.Commands.All(Offers),
            $"{place.Tile} does not say {string.Join(", ", place.Texts)} or offer {string.Join(", ", place.Commands)}: {card}"
        );
        // The first button is highlighted. A group march should only be there if it is the only command.
        var highlightedCommand = SceneView.Find("RedeployPanel/UI/SubGo/btns")!.Transform[0].Owner.Name;
        if (place.Commands.Length > 0)
            Assert.NotEqual($"Button_{(int)TileCommand.AttackTogether}", highlightedCommand);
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
        Player.Until(static () => Shows("RedeployPanel", "Foxes (Vassal)"), "The card does not show the vassal");
        Picture("place-vassal");
    }

    /// <summary>After a change of alliance, friends and enemies are those of the new one.</summary>
    void ChangeAlliance()
    {
        Server.Loop.Ask(() =>
        {
            var now = Server.Clock.Now;
            Alliances.Leave(Alliances.Of(Anna)!, Anna, now);
            Alliances.Join(Alliances.Named(Server.World, "Foxes")!, Anna, now);
        });
        Player.Until(
            static () =>
                API.DataService.Running<WorldRegionService>()!.GetRelationByAllianceName("Owls")
                == eGuideRelation.GUILD_RELATION_GET_AFFILIATE,
            "The relations of the new alliance did not arrive"
        );
    }
}
