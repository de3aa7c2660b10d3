using Common;
using Server;
using Server.Features;
using Server.World;
using TestKit;

/// <summary>Tests of cities that move, change their kind and are given up.</summary>
public sealed class CityMoveTests
{
    const CITYCORFLAG ToOutpost = CITYCORFLAG.SUBTOFUSHU;
    const CITYCORFLAG ToBranch = CITYCORFLAG.FUSHUTOSUB;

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
                FixedTime = TestClock.Start,
                Parts = [SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWLAND],
            }
        );
        using var client = TestClient.Settled(server);
        Assert.Equal(
            "CityMove_NoTown",
            client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = large.X, Y = large.Y })
        );
        // Only certain nations can settle on land that was discovered late, and Anna's isn't one of them.
        Assert.Equal(
            "CityMove_NoTown",
            client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = late.X, Y = late.Y })
        );
        Assert.Equal(
            "CityMove_NoTown",
            client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = 1234, Y = 310 })
        );
        client.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = town.X, Y = town.Y });
        Assert.Equal((town.X, town.Y), NextPlace(client));
        Assert.Equal(
            "ImmediatelyMoveCity004",
            client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = other.X, Y = other.Y })
        );
        server.Clock.Advance(86_401);
        // The second move costs all the silver of a new player, and ends the truce after a defeat.
        server.Loop.Ask(() =>
            Cities.SetTruce(
                Cities.MainOf(server.Player("Anna"))!,
                AvoidWarState.AVOID_WAR_AUTO,
                server.Clock.Now + 3600
            )
        );
        client.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = other.X, Y = other.Y });
        Assert.Equal((other.X, other.Y), NextPlace(client));
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            Assert.Equal((0, other.X), (Purse.Money(anna, Purse.Silver).Value, Armies.Led(anna).Single().ReturnX));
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
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        string Uid(string table) =>
            server.Loop.Ask(() =>
                server.Player("Anna").Role.Table(table).Rows.First(row => row.GetInt("x") == town.X).GetText("city uid")
            );
        void Allow(int branches, int outposts) =>
            server.Loop.Ask(() =>
                (server.Player("Anna").Role.PartCityMaxCounts, server.Player("Anna").Role.ExtraCityMaxCounts) = (
                    branches,
                    outposts
                )
            );

        server.Loop.Ask(() => Cities.Take(server, server.Player("Anna"), Cities.At(server, town.X, town.Y)!));
        Allow(0, 1);
        Assert.Equal(
            "March_NoRoomForCity",
            client.Refusal(
                C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1,
                new ChangeCityKind { Change = ToBranch, City = Uid("city_rec_extra") }
            )
        );
        Allow(1, 1);
        // A level that was paid for stays when the outpost becomes a city.
        CityRow Town(string table) =>
            server.Player("Anna").Role.Table(table).Rows.Cast<CityRow>().First(city => city.X == town.X);
        server.Loop.Ask(() => Town("city_rec_extra").LevelOnTheMap = 2);
        Assert.Null(
            client.Refusal(
                C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1,
                new ChangeCityKind { Change = ToBranch, City = Uid("city_rec_extra") }
            )
        );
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
            var anna = server.Player("Anna");
            var home = server.Player("Anna").City(client.City)!;
            Reserves.Add(home, 1, waiting);
            home.Recruitments.Add(
                new()
                {
                    BuildingType = Recruits.CampOf(2, false),
                    Count = recruits,
                    EndTime = server.Clock.Now + 60,
                }
            );
            return Armies.Led(anna).Sum(static army => army.TotalCount) + recruits + Waiting(anna);
        });
        Assert.Null(
            client.Refusal(
                C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1,
                new ChangeCityKind { Change = ToOutpost, City = client.City }
            )
        );
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            Assert.Equal((1, 1, 0), (anna.Role.Cities.Count, anna.Role.ExtraCities.Count, Armies.Led(anna).Count()));
            Assert.All(anna.Own<Hero>(), static hero => Assert.Equal("", hero.ArmyUID));
            Assert.Equal(soldiers, Waiting(anna));
        });

        static long Waiting(Player player) =>
            player
                .Own<City>()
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
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        var branch = server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            Cities.Take(server, anna, Cities.At(server, town.X, town.Y)!);
            return Cities.TurnIntoBranch(server, anna, anna.Role.ExtraCities.Single()).CityUid;
        });
        client.Ask(MapOrders.CS_SUB_MSG_DROP_CITY, new MapPoint { X = town.X, Y = town.Y });
        Assert.Null(client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, branch));
        server.Clock.Advance(hour);
        Assert.Equal(branch, server.Loop.Ask(() => Cities.MainOf(server.Player("Anna"))?.CityUid));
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
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        var home = client.City;
        var branch = server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            Cities.Take(server, anna, Cities.At(server, town.X, town.Y)!);
            var uid = Cities.TurnIntoBranch(server, anna, anna.Role.ExtraCities.Single()).CityUid;
            foreach (var stock in anna.Role.Resources)
                stock.Amount = 1_000_000;
            foreach (var buildings in anna.Own<City>().Select(static city => city.Buildings))
            {
                buildings.Find(building => building.BuildingType == BuildType.BUILD_TYPE_CASTLE)!.Level = 10;
                buildings.Add(
                    new()
                    {
                        ChunkId = 12,
                        AreaId = 1,
                        BuildingType = BuildType.BUILD_TYPE_TRADE,
                        Level = 1,
                    }
                );
            }
            return uid;
        });
        string? Build(string city) => client.Refusal(BuildOperteType.Build, TestOrders.Building(yard, yard, city));
        List<(int, int, int)> Standing(string city) =>
            server.Loop.Ask(() =>
                server
                    .Player("Anna")
                    .City(city)!
                    .Buildings.Select(static building => (building.ChunkId, (int)building.BuildingType, building.Level))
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
            FixedTime = TestClock.Start,
            Folder = folder,
        };
        // Lists everything that the player owns, except for places.
        static string Holdings(LocalServer server) =>
            server.Loop.Ask(() =>
            {
                var anna = server.Player("Anna");
                var home = anna.City(anna.Role.MainCityUID)!;
                return string.Join(
                    ' ',
                    anna.Own<City>().Count(),
                    home.Buildings.Count,
                    Purse.Resource(anna, 1),
                    Armies.Led(anna).Sum(static army => army.TotalCount),
                    anna.Role.MainCityUID
                );
            });

        string holdingsBefore;
        (int X, int Y)? old;
        await using (var server = new LocalServer(options))
        {
            using var client = TestClient.Settled(server);
            old = server.Loop.Ask(() => Cities.HomeOf(server.Player("Anna")));
            if (table is not null)
                server.Loop.Ask(() =>
                {
                    var anna = server.Player("Anna");
                    Cities.Take(server, anna, Cities.At(server, town.X, town.Y)!);
                    if (table == "city_rec")
                        Cities.TurnIntoBranch(server, anna, anna.Role.ExtraCities[0]);
                });
            holdingsBefore = Holdings(server);
            Assert.Null(client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_SELECT_BORN_REGION));
            Assert.Equal(
                (false, null),
                server.Loop.Ask(() =>
                    (server.Player("Anna").Role.IsMainCityExist, Cities.HomeOf(server.Player("Anna")))
                )
            );
        }
        await using (var server = new LocalServer(options))
        {
            using var client = TestClient.Back(server);
            server.Clock.Advance(10);
            // Players who started over must wait before they can wander. Skip that wait.
            server.Loop.Ask(() => server.Player("Anna").Role.WanderCD = 0L);
            if (table is null)
                client.Ask(way, where);
            else
                client.Ask(
                    way,
                    server.Loop.Ask(() => server.Player("Anna").Role.Table(table).Rows[0].GetText("city uid"))
                );
            var place = NextPlace(client);
            if (table is not null)
                Assert.Equal((town.X, town.Y), place);
            Assert.NotEqual(old, place);
            Assert.Equal(holdingsBefore, Holdings(server));
            server.Loop.Ask(() =>
            {
                var anna = server.Player("Anna");
                Assert.Equal((true, place.X), (anna.Role.IsMainCityExist, Armies.Led(anna).Single().ReturnX));
                // No two cities may stand on the same place.
                Assert.Equal(Cities.Of(anna).Count(), Cities.Taken(server.World).Count);
            });
        }
    }
}
