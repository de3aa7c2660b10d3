/// <summary>Tests of what players see on the world map, and of the news about it that their clients get.</summary>
public class MapTests
{
    [Fact]
    public async Task A_player_sees_the_cities_of_others_in_the_part_asked_for()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var (x, y) = server.HomeOf("Bert");

        var map = anna.AskForMap(x, y, x + 5, y + 5);
        Assert.Equal("Bert", Assert.Single(map.Players).mPlayerName);
        var city = Assert.Single(map.Cities);
        Assert.Equal(((int)PackedTile.Pack(x, y), 1), (city.Tile, city.Holder));
        Assert.Equal(2, CountEntries(map));
        Assert.Equal(0, CountEntries(anna.AskForMap(x + 1, y + 1, x + 5, y + 5)));

        // The message begins with two corners of each of its rectangles, and with the length of each list.
        static int CountEntries(MapGrids map)
        {
            const int corners = 4;
            const int lists = 9;
            return map.ToValues().Skip(corners).Take(lists).Sum(static count => (int)count);
        }
    }

    /// <summary>
    /// Requests beyond the edge must not cause errors. These would fill the log, and stop the update by which other
    /// players see armies on the map.
    /// </summary>
    [Fact]
    public async Task Map_requests_beyond_the_edge_of_the_world_do_no_harm()
    {
        const int beyondEdge = AreaGrid.MapSize;
        const int middle = 500;
        await using var server = new LocalServer(
            new() { FixedTime = TestClock.Start, Places = new Server.World.RealmPlaces(static () => new Realm()) }
        );
        using var anna = TestClient.Settled(
            server,
            province: server.Loop.Ask(() =>
                server
                    .Places.Provinces(new HashSet<(int, int)>())
                    .First(static province => province.Room == ProvinceRoom.Free)
                    .Id
            )
        );
        server.Loop.Ask(() =>
        {
            Eras.Begin(server.World, era: 4, server.Clock.Now);
            return server
                .Player("Anna")
                .Role.StandingArmies.Add(
                    new()
                    {
                        ArmyUid = "A1",
                        X = middle,
                        Y = middle,
                    }
                );
        });
        foreach (var far in new int[] { -1, beyondEdge, int.MinValue })
            Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_QUERY_GRID, new MapPoint { X = far, Y = middle }));
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_QUERY_ARMIES_ON_MAP, Screen(int.MinValue + middle, middle)));
        server.Clock.Advance(1);
    }

    static MapScreen Screen(int x, int y) =>
        new()
        {
            Width = 6500,
            Height = 6500,
            X = x,
            Y = y,
        };

    [Fact]
    public async Task Clients_are_told_of_new_and_lost_cities_on_the_part_of_the_map_that_they_show()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        var (x, y) = server.HomeOf("Anna");
        x += 20;
        anna.AskForMap(x - 30, y, x + 30, y + 30);
        var city = server.Loop.Ask(() =>
            AddBert(server)
                .Cities.Add(
                    new()
                    {
                        X = x,
                        Y = y,
                        CityKind = eCitySort.MainCity,
                        Name = "Oakford",
                        Level = 1,
                    }
                )
        );
        Assert.Equal("Oakford", Assert.Single(NewsAboutCity().Cities).Name);
        Assert.Equal("Bert", anna.AskForTile(x + 1, y).Holder);
        server.Loop.Ask(() => server.Player("Bert").Role.Cities.Remove(city));
        Assert.Empty(NewsAboutCity().Cities);

        MapGrids NewsAboutCity()
        {
            server.Clock.Advance(2);
            var news = anna.NextMap();
            // Skip the news about Anna's own city.
            while (!news.Rectangle.Contains(x, y))
                news = anna.NextMap();
            // The answer must only cover the square around the city, because a client removes everything that an answer
            // leaves out.
            Assert.Equal((new MapRectangle(x - 1, y - 1, x + 1, y + 1), default), (news.Rectangle, news.Second));
            return news;
        }
    }

    /// <summary>
    /// While a player moves over the map, the client only asks for the strip that comes into view. The rest must get its
    /// new colours too.
    /// </summary>
    [Fact]
    public async Task The_whole_view_is_sent_again_when_its_player_joins_an_alliance_while_moving()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        var (x, y) = server.HomeOf("Anna");
        anna.AskForMap(x - 30, y - 30, x + 30, y + 30);
        server.Loop.Ask(() => server.FoundAlliance("Owls", "Anna"));
        anna.AskForMap(x + 30, y - 30, x + 32, y + 30);
        server.Clock.Advance(2);
        // If the view isn't sent again, this waits in vain, and the test fails.
        while (!anna.NextMap().Rectangle.Contains(x - 20, y)) { }
    }

    [Fact]
    public async Task Players_see_the_armies_of_others_on_their_screen_except_in_fog()
    {
        const int portrait = 3;
        const int emberShip = 202;
        const int riders = 301;
        const int guard = 302;
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        var (x, y) = server.HomeOf("Anna");
        x += 20;
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_QUERY_ARMIES_ON_MAP, Screen(x, y)));
        var bert = server.Loop.Ask(() =>
        {
            var bert = AddBert(server);
            (bert.PhotoID, bert.BoatStyle, bert.MarchStyle) = (portrait, emberShip, riders);
            bert.StandingArmies.Add(
                new()
                {
                    ArmyUid = "A1",
                    X = x,
                    Y = y,
                }
            );
            return bert;
        });
        server.Clock.Advance(1);
        var army = server.Loop.Ask(() => SeenArmies().Single());
        Assert.Equal(
            ("A1", portrait, emberShip, riders),
            (army.ArmyUid, army.Portrait, army.BoatStyle, army.MarchStyle)
        );

        // When the army changes its look or is attacked, players who watch the place see it.
        server.Loop.Ask(() =>
            (bert.MarchStyle, bert.StandingArmies[0].StateOnTheTile) = (guard, ArmyStateOnGrid.GRID_STATUS_BATTLE)
        );
        server.Clock.Advance(1);
        army = server.Loop.Ask(() => SeenArmies().Single());
        Assert.Equal((guard, ArmyStateOnGrid.GRID_STATUS_BATTLE), (army.MarchStyle, army.StateOnTheTile));

        // Fog hides armies, no matter what a client asks for.
        server.Loop.Ask(() =>
        {
            foreach (
                var fog in new string[]
                {
                    RecordNameDefine.RECORDNAME_UNLOCKFOG_AREA,
                    RecordNameDefine.RECORDNAME_UNLOCKEXPLORE_AREA,
                }
            )
            foreach (var row in server.Player("Anna").Role.Table(fog).Rows.ToList())
                row.Table.Remove(row);
        });
        server.Clock.Advance(1);
        Assert.Empty(server.Loop.Ask(() => SeenArmies().ToList()));

        IEnumerable<Server.World.StandingArmy> SeenArmies() => server.Player("Anna").Role.OtherStandingArmies;
    }

    [Fact]
    public async Task Explorers_can_lift_the_fog_beyond_a_river()
    {
        var realm = new Realm();
        await using var server = new LocalServer(
            new() { FixedTime = TestClock.Start, Places = new Server.World.RealmPlaces(() => realm) }
        );
        using var anna = TestClient.Settled(server, province: TestClient.ProvinceOfRealm);
        var (area, beyond) = FindRiver(realm);
        var (x, y) = realm.CentreOf(area);
        // The town in the middle can't be searched, but the land beside it can.
        x += 4;
        server.Loop.Ask(() =>
        {
            Eras.Begin(server.World, Explorers.FirstEra, TestClock.Start);
            List<int> neighbours = [];
            AreaGrid.GetNeighbours(area, neighbours);
            foreach (var neighbour in neighbours.Where(neighbour => neighbour != beyond))
                server.Player("Anna").Role.ExploredAreas.Add(new() { AreaId = neighbour });
        });
        Assert.True(CanLiftFog());
        server.Loop.Ask(() => server.Player("Anna").Role.ExploredAreas.Add(new() { AreaId = beyond }));
        Assert.False(CanLiftFog());

        bool CanLiftFog() => (anna.AskForTile(x, y).Actions >> (int)TileState.GRID_STATUS_SINGULARITY_PROBE & 1) != 0;
    }

    /// <summary>Returns two areas of land with a river between them.</summary>
    static (int Area, int Beyond) FindRiver(Realm realm)
    {
        List<int> touching = [];
        List<int> reachable = [];
        for (var area = 1; ; area++)
        {
            if (!realm.HasCity(area))
                continue;
            AreaGrid.GetNeighbours(area, touching);
            realm.GetNeighbours(area, reachable);
            if (touching.Except(reachable).FirstOrDefault() is > 0 and var beyond)
                return (area, beyond);
        }
    }

    /// <summary>Adds another player, who has no city.</summary>
    static Server.World.Role AddBert(LocalServer server)
    {
        var bert = server.World.AddPlayer("bert").Role;
        bert.Name = "Bert";
        return bert;
    }
}
