using Server.Features;
using Server.World;

/// <summary>
/// The story of a fort: the Owls build it, fill it and upgrade it, march from it together, and pull it down.
/// </summary>
public sealed class FortStoryTests : ServerTest
{
    const int Infantry = (int)ResType.CITY_RESOURCE_TYPE_REDIF_INFANTRY;

    /// <summary>A town that nobody holds, far from the players' land.</summary>
    static readonly Landmark town = TestWorld.Town(1890, 315);

    readonly TempFolder folder = new();
    readonly (int X, int Y) place;
    TestClient anna;
    TestClient bert;
    TestClient carl;

    public FortStoryTests()
    {
        server = Start(TestClock.Start);
        anna = TestClient.Settled(server);
        bert = TestClient.Settled(server, "Bert");
        carl = TestClient.Settled(server, "Carl");
        place = Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna", "Bert", "Carl");
            owls.Orders = 23;
            owls.Level = 3;
            return (Army("Anna").ReturnX + 5, Army("Anna").ReturnZ + 5);
        });
    }

    LocalServer Start(long now) =>
        new(
            new()
            {
                Places = new FlatPlaces { Landmarks = [town] },
                FixedTime = now,
                Folder = folder.Path,
            }
        );

    async Task StopServer()
    {
        foreach (var client in new TestClient[] { anna, bert, carl })
            client.Dispose();
        await server.DisposeAsync();
    }

    public override async Task DisposeAsync()
    {
        await StopServer();
        folder.Dispose();
    }

    Alliance Owls => Alliances.Named(server.World, "Owls")!;
    Fort Fort => Forts.At(server.World, place.X, place.Y)!;
    MapPoint Here => new() { X = place.X, Y = place.Y };

    Army Army(string name) => Armies.Led(server.Player(name)).Single();

    /// <summary>Sends the player's army to the fort. Returns the text key of a refusal, or null.</summary>
    string? Send(TestClient client, string name, MarchType purpose) =>
        client.March(server.ArmyOf(name), purpose, place.X, place.Y);

    /// <summary>Orders a fort. Returns the text key of a refusal, or null.</summary>
    static string? TryBuild(TestClient client, string name, int x, int y) =>
        client.Refusal(FortOrders.CS_SUB_MSG_BUILD_FORT, TestOrders.Fort(name, x, y));

    [Fact]
    public async Task A_fort_is_built_filled_raised_marched_from_and_pulled_down()
    {
        BeginFort();
        FinishFort();
        BringGoodsAndArmies();
        AssertArmiesLiveInFort();
        await RestartServer();
        RaiseFort();
        MarchTogether();
        PullFortDown();
    }

    async Task RestartServer()
    {
        var now = server.Clock.Now;
        await StopServer();
        server = Start(now);
        anna = TestClient.Back(server);
        bert = TestClient.Back(server, "Bert");
        carl = TestClient.Back(server, "Carl");
    }

    void BeginFort()
    {
        // A fort can't be built without the right to do so, on top of walls, or on land that isn't the alliance's.
        Assert.Equal("AllianceBuildPanel23", TryBuild(bert, "Owls' rest", place.X, place.Y)); // "Your office in the alliance doesn't allow you to build."
        Assert.Equal("AllianceBuildPanel25", TryBuild(anna, "Rest", place.X - 3, place.Y - 3)); // "This needs three by three free tiles. Something is too…"
        Assert.Equal("AllianceBuildPanel24", TryBuild(anna, "Rest", place.X, place.Y + 10)); // "This needs three by three tiles of your alliance's land."
        Assert.Equal("AllianceBuildPanel26", TryBuild(anna, "Rest", int.MinValue, place.Y)); // "You can't build on this ground."
        Assert.Equal("AllianceBuildPanel10", TryBuild(anna, "<b>Rest", place.X, place.Y)); // "Enter a name."
        Assert.Null(TryBuild(anna, "Owls' rest", place.X, place.Y));
        Assert.Equal("AllianceBuildPanel25", TryBuild(anna, "Owls' rest", place.X, place.Y)); // "This needs three by three free tiles. Something is too…"
    }

    void FinishFort()
    {
        Assert.Equal("Fort_Unfinished", Send(bert, "Bert", MarchType.PURPOSE_TYPE_TRANSFER));
        // An army needs at least 50 soldiers to help building.
        var soldiers = Ask(() => Army("Bert").TotalCount);
        Ask(() => Army("Bert").TotalCount = 49);
        Assert.Equal(MarchRefusals.TooFewBuilders, Send(bert, "Bert", MarchType.PURPOSE_TYPE_BUILD_FORT));
        Ask(() => Army("Bert").TotalCount = soldiers);
        // With help the work ends earlier. The helper goes home then.
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_BUILD_FORT));
        server.Clock.Advance(10 * Minute);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_BUILD, Ask(() => Armies.StateOf(Army("Bert"))));
        var ends = Ask(() => Army("Bert").BuildFinishTime);
        Assert.Equal((true, ends), (ends > server.Clock.Now, Ask(() => Fort.WorkEnds)));
        server.Clock.Advance(Hour);
        Assert.Equal(1, Ask(() => Fort.Level));
        // The founder's list of holdings shows the fort, even after leaving the alliance and coming back.
        Assert.Equal(
            (place.X, 1),
            Ask(() =>
            {
                var founder = server.Player("Anna");
                var alliance = Owls;
                Alliances.Leave(alliance, founder, server.Clock.Now);
                Assert.Empty(founder.Role.FoundedForts);
                Alliances.Join(alliance, founder, server.Clock.Now, AllianceOffices.Leader);
                var own = founder.Role.FoundedForts.Single();
                return (own.X, own.Level);
            })
        );
        server.Clock.Advance(10 * Minute);
    }

    void BringGoodsAndArmies()
    {
        // All members bring their armies, and goods that they own.
        foreach (var (client, name) in new (TestClient, string)[] { (anna, "Anna"), (bert, "Bert"), (carl, "Carl") })
        {
            var army = server.ArmyOf(name);
            Give(name);
            // Two numbers that stand for the same soldiers when cut to 32 bits. The order must be refused, or they
            // would be sent twice.
            Assert.NotNull(client.Carry(army, place.X, place.Y, (Infantry, 10), (Infantry + (1L << 32), 10)));
            Assert.Null(client.Carry(army, place.X, place.Y, (Purse.Crop, 300), (Infantry, 10)));
            server.Clock.Advance(10 * Minute);
            server.Clock.Advance(10 * Minute);
            Assert.Null(Send(client, name, MarchType.PURPOSE_TYPE_TRANSFER));
        }
        server.Clock.Advance(10 * Minute);
        Assert.Equal(
            (3, 900L, 30L),
            Ask(() =>
                (
                    Forts.ArmiesOf(server.World, Fort).Count(),
                    Forts.Amount(Fort, Purse.Crop),
                    Forts.Amount(Fort, Infantry)
                )
            )
        );
    }

    void AssertArmiesLiveInFort()
    {
        // An army in the fort can take along its owner's goods, but no city's reserves.
        Assert.Equal(
            ($"{Purse.Crop}:10", null),
            Ask(() =>
            {
                string? Load(long kind) =>
                    Freight.LoadOf(
                        server.Player("Bert"),
                        Army("Bert"),
                        Freight.At(server, place.X, place.Y)!,
                        [(kind, 10)]
                    );
                return (Load(Purse.Crop), Load(Infantry));
            })
        );
        // Workshops house no armies, so they only store the goods that are needed to raise them.
        Assert.Equal(
            [ResType.RESOURCE_TYPE_WOOD, ResType.RESOURCE_TYPE_METAL, ResType.RESOURCE_TYPE_STONE],
            Ask(() =>
            {
                var fort = Fort;
                fort.Kind = CityType.CONF_CITY_TYPE_PRODUCT;
                var store = Freight.At(server, place.X, place.Y)!;
                var taken = Goods
                    .Kinds.Where(kind => store.Takes(server.Player("Bert"), kind))
                    .Select(static kind => (ResType)kind)
                    .ToList();
                fort.Kind = CityType.CONF_CITY_TYPE_FORT;
                return taken;
            })
        );
        // An army in a fort still takes up a place in its city, so the city has room for one army less.
        Ask(() => server.Player("Bert").Role.CreateArmyMaxCounts = 9);
        bert.Ask(ArmyOrders.CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT);
        var counts = bert.Answer<ArmyCounts>(ArmyAnswers.SC_SUB_MSG_QUERY_CREATE_ARMIES_COUNT).Cities.Single();
        Assert.Equal((bert.City, 0, ArmyRules.SlotsOfCity - 1), (counts.City, counts.Armies, counts.MaxArmies));
        // An army that is in the fort already can't move there again.
        Assert.Equal(MarchRefusals.AtHome, Send(bert, "Bert", MarchType.PURPOSE_TYPE_TRANSFER));
    }

    void RaiseFort()
    {
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP, Here));
        Assert.Equal("Fort_BringGoods", anna.Refusal(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP, Here));
        Ask(() =>
        {
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Forts.Add(Fort, kind, 40_000);
        });
        Assert.Null(anna.Refusal(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP, Here));
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP, Here));
        server.Clock.Advance(4 * Hour);
        Assert.Equal((2, 20_900L, 3), Ask(() => (Fort.Level, Forts.Amount(Fort, Purse.Crop), Owls.Orders)));
    }

    void MarchTogether()
    {
        // One order sends out all armies of the fort, and they arrive together.
        Ask(() =>
        {
            var wounded = Armies.HeroesOf(server.Player("Bert"), Army("Bert")).First();
            wounded.SoldierCount -= 7;
            server.Player("Bert").Role.Contribution = 1;
            Armies.UpdateTotals(server.Player("Bert"), Army("Bert"));
            foreach (var player in server.World.Players)
                player.Role.ExtraCityMaxCounts = 1;
        });
        // A member who fills up an army in the fort pays with contribution points.
        Assert.Equal(
            (2, 0),
            Ask(() =>
                (
                    Troops.Fill(
                        server.Player("Bert"),
                        Army("Bert"),
                        [(Armies.HeroesOf(server.Player("Bert"), Army("Bert")).First(), 2)]
                    ),
                    server.Player("Bert").Role.Contribution
                )
            )
        );
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, Here));
        anna.Ask(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, Here);
        Assert.Equal("Fort_Filled#5", anna.ReadNews()[^1]);
        Assert.True(Ask(() => Troops.IsFull(Army("Bert"))));
        var march = TestOrders.MarchFromFort(place, MarchType.PURPOSE_TYPE_FIGHT, town.X, town.Y);
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(MapOrders.CS_SUB_MSG_GROUP_MARCH, march));
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_GROUP_MARCH, march));
        var arrivals = Ask(() =>
            server.World.Players.Select(static player => player.Role.Marches.Single().Arrival).ToList()
        );
        Assert.Equal((3, 1), (arrivals.Count, arrivals.Distinct().Count()));
        Assert.Equal(1, Ask(() => Owls.Orders));
    }

    void PullFortDown()
    {
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(FortOrders.CS_SUB_MSG_DISTORY_FORT, Here));
        Assert.Null(anna.Refusal(FortOrders.CS_SUB_MSG_DISTORY_FORT, Here));
        Assert.Equal("Fort_Gone", anna.Refusal(FortOrders.CS_SUB_MSG_DISTORY_FORT, Here));
        Assert.Equal(AllianceLogEvent.FortPulledDown, Ask(() => Owls.Log[^1].Type));
        // Armies that were away return to the place of the fort first, and then walk on to their city.
        server.PassTime(200 * Minute, step: 10 * Minute);
        foreach (var name in new string[] { "Anna", "Bert", "Carl" })
            Assert.Equal(
                (ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL, server.Player(name).Role.MainCityUID),
                Ask(() => (Army(name).MoveStatus, Army(name).CityUID))
            );
    }

    /// <summary>Gives a player resources, and reserves of each class.</summary>
    void Give(string name) =>
        Ask(() =>
        {
            server.Player(name).GiveResources(50_000);
            foreach (var soldierClass in Recruits.Classes)
                Reserves.Add(server.Player(name).City(server.Player(name).Role.MainCityUID)!, soldierClass, 100);
        });
}
