public class MapTests
{
    [Fact]
    public async Task A_player_sees_the_cities_of_others_in_the_part_asked_for()
    {
        await using var server = new LocalServer(new ServerOptions { StandingTime = 1_700_000_000 });
        using var anna = new TestClient(server);
        using var bert = new TestClient(server);
        anna.Settle("anna", "Anna", 6001);
        bert.Settle("bert", "Bert", 6001);
        var (x, y) = server.Loop.Ask(() =>
            server
                .World.PlayerNamed("Bert")!
                .Thing.Table("city_rec")
                .Rows.Select(city => (city.Int("x"), city.Int("y")))
                .Single()
        );

        var answer = Ask(x, y, x + 5, y + 5);
        Assert.Equal([1, 0, 0, 0, 0, 1, 0, 0, 0], answer[4..13]);
        Assert.Equal(new WideText("Bert"), answer[14]);
        Assert.Equal([x << 16 | y, 1], answer[16..18]);
        Assert.Equal(new object[9].Select(_ => (object)0), Ask(x + 1, y + 1, x + 5, y + 5)[4..]);

        List<object> Ask(int left, int top, int right, int bottom)
        {
            anna.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, left << 16 | top, right << 16 | bottom, 0, 0);
            return anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS);
        }
    }

    /// <summary>
    /// Otherwise the log would fill with errors, and other players would no longer see whose armies are coming.
    /// </summary>
    [Fact]
    public async Task Map_requests_beyond_the_edge_of_the_world_do_no_harm()
    {
        const int wide = 6500;
        const int x = 500;
        await using var server = new LocalServer(
            new() { StandingTime = 1_700_000_000, Places = new Server.World.RealmPlaces(static () => new Realm()) }
        );
        using var anna = TestClient.Settled(
            server,
            province: server.Loop.Ask(() =>
                server
                    .Places.Provinces(new HashSet<(int, int)>())
                    .First(static province => province.State == Server.World.ProvinceState.Free)
                    .Id
            )
        );
        server.Loop.Ask(() =>
        {
            Eras.Begin(server.World, 4, server.Clock.Now);
            return server
                .World.PlayerNamed("Anna")!
                .Thing.Table("army_pos_rec")
                .Add(("army uid", "A1"), ("x", x), ("y", x));
        });
        foreach (var far in (int[])[-1, wide, int.MinValue])
            Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_QUERY_GRID, far, x));
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_QUERY_ARMIES_ON_MAP, wide, wide, int.MinValue + x, x));
        server.Clock.Advance(1);
    }

    [Fact]
    public async Task Clients_are_told_of_changes_on_the_part_of_the_map_that_they_show()
    {
        await using var server = new LocalServer(new ServerOptions { StandingTime = 1_700_000_000 });
        using var anna = TestClient.Settled(server);
        var (x, y) = server.Loop.Ask(() =>
            server
                .World.PlayerNamed("Anna")!
                .Thing.Table("city_rec")
                .Rows.Select(city => (city.Int("x") + 20, city.Int("y")))
                .Single()
        );
        anna.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, x - 30 << 16 | y, x + 30 << 16 | y + 30, 0, 0);
        anna.Ask(MapOrders.CS_SUB_MSG_QUERY_ARMIES_ON_MAP, 6500, 6500, x, y);
        anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS);

        var (bert, city) = server.Loop.Ask(() =>
        {
            var bert = server.World.AddPlayer("bert").Thing;
            (bert["Name"], bert["PhotoID"], bert["BoatStyle"], bert["MarchStyle"]) = ("Bert", 3, 202, 301);
            bert.Table("army_pos_rec").Add(("army uid", "A1"), ("x", x), ("y", y));
            return (
                bert,
                bert.Table("city_rec").Add(("x", x), ("y", y), ("city kind", 1), ("name", "Oakford"), ("level", 1))
            );
        });
        Assert.Contains(new WideText("Oakford"), Pushed());
        anna.Ask(MapOrders.CS_SUB_MSG_QUERY_GRID, x + 1, y);
        Assert.Equal([3, new WideText("Bert")], anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_MAP)[..2]);
        Assert.Equal(
            ("A1", 3, 202, 301),
            server.Loop.Ask(() =>
                server.World.PlayerNamed("Anna")!.Thing.Table("other_army_pos_rec").Rows.Single() is var army
                    ? (army.Text("army uid"), army.Int("portrait"), army.Int("boat style"), army.Int("march style"))
                    : default
            )
        );

        // When the army changes its look or is attacked, players who watch the place see it.
        server.Loop.Ask(() =>
            (bert["MarchStyle"], bert.Table("army_pos_rec").Rows[0]["state on the tile"]) = (302, Garrisons.Fights)
        );
        server.Clock.Advance(1);
        Assert.Equal(
            (302, Garrisons.Fights),
            server.Loop.Ask(() =>
                server.World.PlayerNamed("Anna")!.Thing.Table("other_army_pos_rec").Rows.Single() is var army
                    ? (army.Int("march style"), army.Int("state on the tile"))
                    : default
            )
        );

        // Fog hides armies, no matter what a client asks for.
        server.Loop.Ask(() =>
        {
            foreach (var fog in (string[])["unlock_fog_rec", "unlock_explore_rec"])
            foreach (var row in server.World.PlayerNamed("Anna")!.Thing.Table(fog).Rows.ToList())
                row.Table.Remove(row);
            return true;
        });
        server.Clock.Advance(1);
        Assert.Empty(
            server.Loop.Ask(() => server.World.PlayerNamed("Anna")!.Thing.Table("other_army_pos_rec").Rows.ToList())
        );

        server.Loop.Ask(() =>
        {
            bert.Table("city_rec").Remove(city);
            return true;
        });
        Assert.DoesNotContain(new WideText("Oakford"), Pushed());

        // The answer must only cover the square around the city, because a client removes everything that an answer
        // leaves out.
        List<object> Pushed()
        {
            server.Clock.Advance(2);
            var told = anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS);
            // Skip the news about Anna's own city.
            while ((int)told[0] != (x - 1 << 16 | y - 1))
                told = anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS);
            Assert.Equal([x + 1 << 16 | y + 1, 0, 0], told[1..4]);
            return told;
        }
    }
}
