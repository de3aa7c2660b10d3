using Common;
using Server;
using Server.Features;
using Server.World;
using TestKit;

/// <summary>Tests of cities that move, change their kind and are given up.</summary>
public sealed class CityMoveTests
{
    const int MakeMain = 1;
    const int Choose = 3;
    const int Wander = 8;
    const int Anywhere = 11;
    const int ToOutpost = 1;
    const int ToBranch = 2;

    static readonly Landmark town = new(2000, 310, 1, 1, "CityHead1#CityTail1");
    static readonly Landmark other = new(2120, 310, 2, 2, "CityHead1#CityTail2");
    static readonly Landmark large = new(2040, 310, 4, 4, "CityHead1#CityTail3");
    static readonly Landmark late = new(4810, 310, 1, 1, "CityHead1#CityTail4");

    /// <summary>Waits until the player's city has moved. Returns the new place.</summary>
    static (int X, int Y) NextPlace(TestClient client)
    {
        var place = client.Answer<NewCityPlace>(ServerMsgDefine.SERVER_CUSTOMMSG_MIGRATE);
        return (place.X, place.Y);
    }

    [Fact]
    public async Task A_city_moves_to_a_free_town_and_its_armies_with_it()
    {
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town, other, large, late] },
                FixedTime = 1_700_000_000,
                Parts = [LandTypes.NewLands],
            }
        );
        using var client = TestClient.Settled(server);
        Assert.Equal(
            "CityMove_NoTown",
            client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, large.X, large.Y)
        );
        // Towns on new land are reserved for other players.
        Assert.Equal(
            "CityMove_NoTown",
            client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, late.X, late.Y)
        );
        Assert.Equal("CityMove_NoTown", client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, 1234, 310));
        client.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, town.X, town.Y);
        Assert.Equal((town.X, town.Y), NextPlace(client));
        Assert.Equal(
            "ImmediatelyMoveCity004",
            client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, other.X, other.Y)
        );
        server.Clock.Advance(86_401);
        // The second move costs all the silver of a new player, and ends the truce after a defeat.
        server.Loop.Ask(() =>
            Cities.SetTruce(
                Cities.MainOf(server.World.PlayerNamed("Anna")!)!,
                AvoidWarState.AVOID_WAR_AUTO,
                server.Clock.Now + 3600
            )
        );
        client.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, other.X, other.Y);
        Assert.Equal((other.X, other.Y), NextPlace(client));
        server.Loop.Ask(() =>
        {
            var anna = server.World.PlayerNamed("Anna")!;
            Assert.Equal(
                (0, other.X),
                (Purse.Money(anna, Purse.Silver).Long("value"), Armies.Led(anna).Single().Int("ReturnX"))
            );
            Assert.False(Cities.IsSpared(anna, server.Clock.Now));
        });
        // The city is in another province now. Wandering must stay in that one.
        client.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN);
        var (x, y) = NextPlace(client);
        Assert.Equal(new FlatPlaces().AreaAt(other.X, other.Y).Province, new FlatPlaces().AreaAt(x, y).Province);
    }

    [Fact]
    public async Task An_outpost_becomes_a_city_the_main_city_and_an_outpost_again()
    {
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town] },
                FixedTime = 1_700_000_000,
            }
        );
        using var client = TestClient.Settled(server);
        string Uid(string table) =>
            server.Loop.Ask(() =>
                server
                    .World.PlayerNamed("Anna")!
                    .Thing.Table(table)
                    .Rows.First(row => row.Int("x") == town.X)
                    .Text("city uid")
            );
        void Allow(int branches, int outposts) =>
            server.Loop.Ask(() =>
                (
                    server.World.PlayerNamed("Anna")!.Thing["PartCityMaxCounts"],
                    server.World.PlayerNamed("Anna")!.Thing["ExtraCityMaxCounts"]
                ) = (branches, outposts)
            );

        server.Loop.Ask(() =>
            Cities.Take(server, server.World.PlayerNamed("Anna")!, Cities.At(server, town.X, town.Y)!)
        );
        Allow(0, 1);
        Assert.Equal(
            "March_NoRoomForCity",
            client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1, ToBranch, Uid("city_rec_extra"))
        );
        Allow(1, 1);
        // A level that was paid for stays when the outpost becomes a city.
        Row Town(string table) =>
            server.World.PlayerNamed("Anna")!.Thing.Table(table).Rows.First(row => row.Int("x") == town.X);
        server.Loop.Ask(() => Town("city_rec_extra")["level on the map"] = 2);
        Assert.Null(client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1, ToBranch, Uid("city_rec_extra")));
        Assert.Equal(2, server.Loop.Ask(() => Cities.LevelOnMap(Town("city_rec"))));
        client.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, Uid("city_rec"));
        Assert.Equal((town.X, town.Y), NextPlace(client));
        Assert.Equal(
            "CityBranchToMainDesc",
            client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, client.City)
        );
        // The alliance's list of members must show where Anna lives now.
        server.Loop.Ask(() => server.FoundAlliance("Owls", "Anna"));
        client.Ask(AllianceOrders.CS_GUILD_MEMBER_LIST);
        var member = client.Answer<MemberPage>(AllianceAnswers.SC_GUILD_MEMBER_LIST).Members.Single();
        Assert.Equal((town.X, town.Y), (member.Scores.X, member.Scores.Y));
        // The first home is given up. Its reserves, recruits and armies must move to the new one.
        Allow(1, 1);
        var soldiers = server.Loop.Ask(() =>
        {
            const int waiting = 70;
            const int recruits = 30;
            var anna = server.World.PlayerNamed("Anna")!;
            var home = server.World.PlayerNamed("Anna")!.City(client.City)!;
            Reserves.Add(home, 1, waiting);
            home.Table("BuildingRecruitRec")
                .Add(
                    ("building type", Recruits.CampOf(2, false)),
                    ("count", recruits),
                    ("end time", server.Clock.Now + 60)
                );
            return Armies.Led(anna).Sum(static army => army.Int("TotalCount")) + recruits + Waiting(anna);
        });
        Assert.Null(client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1, ToOutpost, client.City));
        server.Loop.Ask(() =>
        {
            var anna = server.World.PlayerNamed("Anna")!;
            Assert.Equal(
                (1, 1, 0),
                (
                    anna.Thing.Table("city_rec").Rows.Count,
                    anna.Thing.Table("city_rec_extra").Rows.Count,
                    Armies.Led(anna).Count()
                )
            );
            Assert.All(anna.Own(Schema.HeroOwner), static hero => Assert.Equal("", hero.Text("ArmyUID")));
            Assert.Equal(soldiers, Waiting(anna));
        });

        static long Waiting(Player player) =>
            player
                .Own(Schema.CityOwner)
                .Sum(static city => Enumerable.Range(0, Reserves.Classes).Sum(kind => Reserves.Count(city, kind)));
    }

    [Fact]
    public async Task A_city_that_becomes_the_main_one_is_no_longer_given_up()
    {
        const int hour = 3600;
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town] },
                FixedTime = 1_700_000_000,
            }
        );
        using var client = TestClient.Settled(server);
        var branch = server.Loop.Ask(() =>
        {
            var anna = server.World.PlayerNamed("Anna")!;
            Cities.Take(server, anna, Cities.At(server, town.X, town.Y)!);
            return Cities
                .TurnIntoBranch(server, anna, anna.Thing.Table("city_rec_extra").Rows.Single())
                .Text("city uid");
        });
        client.Ask(MapOrders.CS_SUB_MSG_DROP_CITY, town.X, town.Y);
        Assert.Null(client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, branch));
        server.Clock.Advance(hour);
        Assert.Equal(branch, server.Loop.Ask(() => Cities.MainOf(server.World.PlayerNamed("Anna")!)?.Text("city uid")));
    }

    /// <summary>
    /// Shipyards can only be built in the main city. When that becomes a branch city, the yard stays and can still be
    /// raised.
    /// </summary>
    [Fact]
    public async Task Cities_change_places_and_keep_what_stands_in_them()
    {
        const int yard = 55;
        const int day = 86_401;
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town] },
                FixedTime = 1_700_000_000,
            }
        );
        using var client = TestClient.Settled(server);
        var home = client.City;
        var branch = server.Loop.Ask(() =>
        {
            var anna = server.World.PlayerNamed("Anna")!;
            Cities.Take(server, anna, Cities.At(server, town.X, town.Y)!);
            var uid = Cities
                .TurnIntoBranch(server, anna, anna.Thing.Table("city_rec_extra").Rows.Single())
                .Text("city uid");
            foreach (var stock in anna.Thing.Table("resource_rec").Rows)
                stock["amount"] = 1_000_000;
            foreach (var buildings in anna.Own(Schema.CityOwner).Select(static city => city.Table("BuildingIndexRec")))
            {
                buildings.RowBy("building type", 1)!["level"] = 10;
                buildings.Add(("chunk id", 12), ("area id", 1), ("building type", 13), ("level", 1));
            }
            return uid;
        });
        string? Build(string city) => client.Refusal(BuildOperteType.Build, TestOrders.Building(yard, yard, city));
        List<(int, int, int)> Standing(string city) =>
            server.Loop.Ask(() =>
                server
                    .World.PlayerNamed("Anna")!
                    .City(city)!
                    .Table("BuildingIndexRec")
                    .Rows.Select(static row => (row.Int("chunk id"), row.Int("building type"), row.Int("level")))
                    .ToList()
            );

        Assert.Equal("UIPreBuildNotBuild", Build(branch));
        Assert.Null(Build(home));
        server.Clock.Advance(day);
        var buildingsBefore = Standing(home);
        Assert.Contains((yard, yard, 1), buildingsBefore);
        client.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, branch);
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_MIGRATE);
        Assert.Equal(buildingsBefore, Standing(home));
        Assert.Null(Build(home));
        Assert.Null(Build(branch));
    }

    /// <summary>
    /// Tests each way in which a main city without a place gets a new one: in a chosen province, in the busiest region,
    /// anywhere, nearby, in an outpost, and in a branch city.
    /// </summary>
    [Theory]
    [
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, null),
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, null, 0),
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_RANMDOM_CITY, null),
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN, null)
    ]
    [
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, "city_rec_extra"),
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, "city_rec")
    ]
    public async Task A_main_city_without_a_place_gets_one_and_loses_nothing(
        C2S_CONVERTCITY_MSG way,
        string? table,
        int where = 7001
    )
    {
        var folder = Directory.CreateTempSubdirectory("ordovan").FullName;
        var options = new ServerOptions
        {
            Places = new FlatPlaces { Landmarks = [town] },
            FixedTime = 1_700_000_000,
            Folder = folder,
        };
        // Lists everything that the player owns, except for places.
        static string Holdings(LocalServer server) =>
            server.Loop.Ask(() =>
            {
                var anna = server.World.PlayerNamed("Anna")!;
                var home = anna.City(anna.Thing.Text("MainCityUID"))!;
                return string.Join(
                    ' ',
                    anna.Own(Schema.CityOwner).Count(),
                    home.Table("BuildingIndexRec").Rows.Count,
                    Purse.Resource(anna, 1),
                    Armies.Led(anna).Sum(static army => army.Int("TotalCount")),
                    anna.Thing.Text("MainCityUID")
                );
            });

        string holdingsBefore;
        (int X, int Y)? old;
        await using (var server = new LocalServer(options))
        {
            using var client = TestClient.Settled(server);
            old = server.Loop.Ask(() => Cities.HomeOf(server.World.PlayerNamed("Anna")!));
            if (table is not null)
                server.Loop.Ask(() =>
                {
                    var anna = server.World.PlayerNamed("Anna")!;
                    Cities.Take(server, anna, Cities.At(server, town.X, town.Y)!);
                    if (table == "city_rec")
                        Cities.TurnIntoBranch(server, anna, anna.Thing.Table(Cities.Outposts).Rows[0]);
                });
            holdingsBefore = Holdings(server);
            Assert.Null(client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_SELECT_BORN_REGION));
            Assert.Equal(
                (0, null),
                server.Loop.Ask(() =>
                    (
                        server.World.PlayerNamed("Anna")!.Thing.Int("IsMainCityExist"),
                        Cities.HomeOf(server.World.PlayerNamed("Anna")!)
                    )
                )
            );
        }
        await using (var server = new LocalServer(options))
        {
            using var client = TestClient.Back(server);
            server.Clock.Advance(10);
            // Players who started over must wait before they can wander. Skip that wait.
            server.Loop.Ask(() => server.World.PlayerNamed("Anna")!.Thing["WanderCD"] = 0L);
            if (table is null)
                client.Ask(way, where);
            else
                client.Ask(
                    way,
                    server.Loop.Ask(() => server.World.PlayerNamed("Anna")!.Thing.Table(table).Rows[0].Text("city uid"))
                );
            var place = NextPlace(client);
            if (table is not null)
                Assert.Equal((town.X, town.Y), place);
            Assert.NotEqual(old, place);
            Assert.Equal(holdingsBefore, Holdings(server));
            server.Loop.Ask(() =>
            {
                var anna = server.World.PlayerNamed("Anna")!;
                Assert.Equal(
                    (1, place.X),
                    (anna.Thing.Int("IsMainCityExist"), Armies.Led(anna).Single().Int("ReturnX"))
                );
                // No two cities may stand on the same place.
                Assert.Equal(Cities.Of(anna).Count(), Cities.Taken(server.World).Count);
            });
        }
    }
}
