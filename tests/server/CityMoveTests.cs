using Server.World;

/// <summary>Tests of cities that move, change their kind and are given up.</summary>
public sealed class CityMoveTests : ServerTest
{
    const CITYCORFLAG ToOutpost = CITYCORFLAG.SUBTOFUSHU;
    const CITYCORFLAG ToBranch = CITYCORFLAG.FUSHUTOSUB;

    static readonly Landmark town = TestWorld.Town(2000, 310);
    static readonly Landmark other = TestWorld.Town(2120, 310, level: 2);
    static readonly Landmark large = TestWorld.Town(2040, 310, level: 4);
    static readonly Landmark late = TestWorld.Town(4810, 310);

    readonly TempFolder folder = new();
    TestClient client;

    public CityMoveTests()
    {
        server = Start();
        client = TestClient.Settled(server);
    }

    LocalServer Start() =>
        new(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town, other, large, late] },
                FixedTime = TestClock.Start,
                Folder = folder.Path,
                ExtraParts = [SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWLAND],
            }
        );

    public override async Task DisposeAsync()
    {
        client.Dispose();
        await server.DisposeAsync();
        folder.Dispose();
    }

    Player Anna => server.Player("Anna");

    /// <summary>Waits until the player's city has moved. Returns the new place.</summary>
    (int X, int Y) NextPlace()
    {
        var place = client.Answer<NewCityPlace>(ServerMsgDefine.SERVER_CUSTOMMSG_MIGRATE);
        return (place.X, place.Y);
    }

    /// <summary>Gives the town to Anna, as an outpost. Returns its id.</summary>
    string TakeTown() =>
        Ask(() =>
        {
            Cities.Take(server, Anna, Cities.At(server, town.X, town.Y)!);
            return Anna.Role.ExtraCities.Single().CityUid;
        });

    /// <summary>Gives the town to Anna, as a branch city. Returns its id.</summary>
    string FoundBranch()
    {
        TakeTown();
        return Ask(() => Cities.TurnIntoBranch(server, Anna, Anna.Role.ExtraCities.Single()).CityUid);
    }

    string? Change(CITYCORFLAG change, string city) =>
        client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1, new ChangeCityKind { Change = change, City = city });

    /// <summary>If an order fails, the test fails when the server closes.</summary>
    [Fact]
    public void A_player_without_a_first_city_cannot_move_it()
    {
        using var bert = new TestClient(server);
        bert.Login("bert", "secret");
        bert.CreateRole("Bert");
        bert.ChooseRole("Bert");
        bert.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_SELECT_BORN_REGION);
        bert.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, CityMoves.QuietestRegion);
        bert.AssertAccepted();
    }

    [Fact]
    public void A_city_moves_to_a_free_town_and_its_armies_with_it()
    {
        const C2S_CONVERTCITY_MSG move = C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY;
        // The first town is too large. Only certain nations can settle on land that was discovered late, and Anna's
        // isn't one of them. At the last place there is no town.
        foreach (var (x, y) in new[] { (large.X, large.Y), (late.X, late.Y), (1234, 310) })
            Assert.Equal("CityMove_NoTown", client.Refusal(move, new MapPoint { X = x, Y = y }));
        client.Ask(move, new MapPoint { X = town.X, Y = town.Y });
        Assert.Equal((town.X, town.Y), NextPlace());

        // A city can only move once a day. The second move costs all the silver of a new player, and ends the
        // protection after a defeat.
        Assert.Equal("ImmediatelyMoveCity004", client.Refusal(move, new MapPoint { X = other.X, Y = other.Y })); // "Your city has just moved. Wait another {0}."
        server.Clock.Advance(Day + 1);
        Ask(() => Cities.SetTruce(Cities.MainOf(Anna)!, AvoidWarState.AVOID_WAR_AUTO, server.Clock.Now + Hour));
        client.Ask(move, new MapPoint { X = other.X, Y = other.Y });
        Assert.Equal((other.X, other.Y), NextPlace());
        Assert.Equal(0, server.Money("Anna", Purse.Silver));
        Assert.False(Ask(() => Cities.IsProtected(Anna, server.Clock.Now)));
        Assert.Equal(other.X, Ask(() => Armies.Led(Anna).Single().ReturnX));

        // The city is in another province now. Wandering must stay in that one.
        client.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN);
        var place = NextPlace();
        Assert.Equal(server.Places.AreaAt(other.X, other.Y).Province, server.Places.AreaAt(place.X, place.Y).Province);
    }

    [Fact]
    public void An_outpost_that_becomes_a_city_needs_room_and_keeps_its_level()
    {
        var outpost = TakeTown();
        Ask(() => Anna.Role.PartCityMaxCounts = 0);
        Assert.Equal(MarchRefusals.NoRoomForCity, Change(ToBranch, outpost));
        Ask(() =>
        {
            Anna.Role.PartCityMaxCounts = 1;
            Anna.Role.ExtraCities.Single().LevelOnTheMap = 2;
        });
        Assert.Null(Change(ToBranch, outpost));
        Assert.Equal(2, Ask(() => Cities.LevelOnMap(Anna.Role.Cities.Find(city => city.X == town.X)!)));
    }

    [Fact]
    public void A_branch_city_can_become_the_main_city()
    {
        client.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, FoundBranch());
        Assert.Equal((town.X, town.Y), NextPlace());
        Assert.Equal(
            "CityBranchToMainDesc",
            client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, client.City)
        );
        // The alliance's list of members must show where Anna lives now.
        Ask(() => server.FoundAlliance("Owls", "Anna"));
        client.Ask(AllianceOrders.CS_GUILD_MEMBER_LIST);
        var member = client.Answer<MemberPage>(AllianceAnswers.SC_GUILD_MEMBER_LIST).Members.Single();
        Assert.Equal((town.X, town.Y), (member.Scores.X, member.Scores.Y));
    }

    [Fact]
    public void Soldiers_of_a_city_that_becomes_an_outpost_move_to_the_main_city()
    {
        const int waiting = 70;
        const int recruits = 30;
        Assert.Null(client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, FoundBranch()));
        var soldiers = Ask(() =>
        {
            Anna.Role.ExtraCityMaxCounts = 1;
            var firstHome = Anna.City(client.City)!;
            Reserves.Add(firstHome, SoldierClass.Cavalry, waiting);
            firstHome.Recruitments.Add(
                new()
                {
                    BuildingType = (BuildType)Recruits.CampOf(SoldierClass.Archers),
                    Count = recruits,
                    EndTime = server.Clock.Now + 60,
                }
            );
            return Armies.Led(Anna).Sum(static army => army.TotalCount) + recruits + CountReserves();
        });
        Assert.Null(Change(ToOutpost, client.City));
        Ask(() =>
        {
            Assert.Equal((1, 1, 0), (Anna.Role.Cities.Count, Anna.Role.ExtraCities.Count, Armies.Led(Anna).Count()));
            Assert.All(Anna.Own<Hero>(), static hero => Assert.Equal("", hero.ArmyUID));
            Assert.Equal(soldiers, CountReserves());
        });

        long CountReserves() => Anna.Own<City>().Sum(Reserves.CountAll);
    }

    [Fact]
    public void Outposts_can_be_given_up_but_branch_cities_cannot()
    {
        var outpost = TakeTown();
        GiveUpTown();
        // An outpost that becomes a branch city is no longer given up.
        Ask(() => Anna.Role.PartCityMaxCounts = 1);
        Assert.Null(Change(ToBranch, outpost));
        GiveUpTown();
        server.Clock.Advance(Hour);

        Ask(() => Cities.TurnIntoOutpost(server, Anna, Anna.Role.Cities.Find(city => city.X == town.X)!));
        GiveUpTown();
        server.Clock.Advance(Hour - 1);
        Assert.Single(Ask(() => Anna.Role.ExtraCities.ToList()));
        server.Clock.Advance(1);
        Assert.Empty(Ask(() => Anna.Role.ExtraCities.ToList()));

        void GiveUpTown() => client.Refusal(MapOrders.CS_SUB_MSG_DROP_CITY, new MapPoint { X = town.X, Y = town.Y });
    }

    /// <summary>
    /// Shipyards can only be built in the main city. When that becomes a branch city, the yard stays and can still be
    /// raised.
    /// </summary>
    [Fact]
    public void Cities_change_places_and_keep_what_stands_in_them()
    {
        const BuildType yard = BuildType.BUILD_TYPE_SHIPYARD;
        const int yardPlot = (int)yard; // the shipyard has a plot of its own, with the same number
        var home = client.City;
        var branch = FoundBranch();
        Ask(() =>
        {
            foreach (var stock in Anna.Role.Resources)
                stock.Amount = 1_000_000;
            // A shipyard needs a high castle and a market.
            foreach (var buildings in Anna.Own<City>().Select(static city => city.Buildings))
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
        });

        Assert.Equal(BuildingRules.NeedsBuilding, BuildYard(branch));
        Assert.Null(BuildYard(home));
        server.Clock.Advance(Day + 1);
        var buildingsBefore = BuildingsOf(home);
        Assert.Contains((yardPlot, yard, 1), buildingsBefore);
        Assert.Null(client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, branch));
        Assert.Equal(buildingsBefore, BuildingsOf(home));
        Assert.Null(BuildYard(home));
        Assert.Null(BuildYard(branch));

        string? BuildYard(string city) =>
            client.Refusal(BuildOperteType.Build, TestOrders.Building(yard, yardPlot, city));
        List<(int, BuildType, int)> BuildingsOf(string city) =>
            Ask(() =>
                Anna.City(city)!
                    .Buildings.Select(static building => (building.ChunkId, building.BuildingType, building.Level))
                    .ToList()
            );
    }

    /// <summary>
    /// Tests each way in which a main city without a place gets a new one: in a chosen province, in the busiest region,
    /// anywhere, nearby, in an outpost, and in a branch city.
    /// </summary>
    /// <param name="table">The table with the city to which the player moves, or null for a new place.</param>
    /// <param name="where">The chosen province, or 0 for the busiest region.</param>
    [Theory]
    [
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, null),
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, null, 0),
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_RANMDOM_CITY, null),
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN, null)
    ]
    [
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, RecordNameDefine.RECORDNAME_CITYEXTRARECORD),
        InlineData(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, RecordNameDefine.RECORDNAME_CITY)
    ]
    public async Task A_main_city_without_a_place_gets_one_and_loses_nothing(
        C2S_CONVERTCITY_MSG way,
        string? table,
        int where = 7001
    )
    {
        if (table == RecordNameDefine.RECORDNAME_CITYEXTRARECORD)
            TakeTown();
        if (table == RecordNameDefine.RECORDNAME_CITY)
            FoundBranch();
        var placeBefore = server.HomeOf("Anna");
        var holdingsBefore = ListHoldings();
        Assert.Null(client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_SELECT_BORN_REGION));
        Assert.Equal((false, null), Ask(() => (Anna.Role.IsMainCityExist, Cities.HomeOf(Anna))));

        await RestartServer();
        server.Clock.Advance(10);
        // Players who started over must wait before they can wander. Skip that wait.
        Ask(() => Anna.Role.WanderCD = 0L);
        if (table is null)
            client.Ask(way, where);
        else
            client.Ask(way, Ask(() => Anna.Role.Table(table).Rows[0].GetText("city uid")));
        var place = NextPlace();
        if (table is not null)
            Assert.Equal((town.X, town.Y), place);
        Assert.NotEqual(placeBefore, place);
        Assert.Equal(holdingsBefore, ListHoldings());
        Ask(() =>
        {
            Assert.Equal((true, place.X), (Anna.Role.IsMainCityExist, Armies.Led(Anna).Single().ReturnX));
            // No two cities may stand on the same place.
            Assert.Equal(Cities.Of(Anna).Count(), Cities.Taken(server.World).Count);
        });

        // Lists what the player must not lose with the move.
        string ListHoldings() =>
            Ask(() =>
                string.Join(
                    ' ',
                    Anna.Own<City>().Count(),
                    Anna.City(Anna.Role.MainCityUID)!.Buildings.Count,
                    Purse.Resource(Anna, Purse.Crop),
                    Armies.Led(Anna).Sum(static army => army.TotalCount),
                    Anna.Role.MainCityUID
                )
            );
    }

    async Task RestartServer()
    {
        client.Dispose();
        await server.DisposeAsync();
        server = Start();
        client = TestClient.Back(server);
    }
}
