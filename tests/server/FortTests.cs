using Server.Features;
using Server.World;

/// <summary>Tests of an alliance that builds a fort. Its members fill the fort, and march from it together.</summary>
public sealed class FortTests
{
    const CityType Kind = CityType.CONF_CITY_TYPE_FORT;
    const int Infantry = (int)ResType.CITY_RESOURCE_TYPE_REDIF_INFANTRY;

    /// <summary>A town that nobody holds, far from the players' land.</summary>
    static readonly Landmark town = TestWorld.Town(1890, 315);

    static ServerOptions World(string folder, long now) =>
        new()
        {
            Places = new FlatPlaces { Landmarks = [town] },
            FixedTime = now,
            Folder = folder,
        };

    static Alliance Alliance(LocalServer server) => Alliances.Named(server.World, "Owls")!;

    static Army Army(LocalServer server, string name) => Armies.Led(server.Player(name)).Single();

    /// <summary>Sends the player's army to a place. Returns the text key of a refusal, or null.</summary>
    static string? Send(LocalServer server, TestClient client, string name, MarchType purpose, (int X, int Y) to) =>
        client.March(server.Loop.Ask(() => Army(server, name).Uid), purpose, to.X, to.Y);

    /// <summary>Orders a fort. Returns the text key of a refusal, or null.</summary>
    static string? TryBuild(TestClient client, string name, int x, int y) =>
        client.Refusal(
            FortOrders.CS_SUB_MSG_BUILD_FORT,
            new BuildFort
            {
                Name = name,
                Kind = Kind,
                X = x,
                Y = y,
            }
        );

    [Fact]
    public async Task No_fort_stands_on_a_field()
    {
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Resource = ((int)ResType.RESOURCE_TYPE_WOOD, Level: 3) },
                FixedTime = TestClock.Start,
            }
        );
        using var anna = TestClient.Settled(server);
        var place = server.Loop.Ask(() =>
        {
            server.FoundAlliance("Owls", "Anna").Orders = 23;
            return (X: Army(server, "Anna").ReturnX + 5, Y: Army(server, "Anna").ReturnZ + 5);
        });
        server.Clock.Advance(1);
        Assert.Equal("AllianceBuildPanel27", TryBuild(anna, "Rest", place.X, place.Y)); // "Build on open ground, not on a field."
    }

    [Fact]
    public async Task A_fort_is_built_filled_raised_marched_from_and_pulled_down()
    {
        using var folder = new TempFolder();
        (int X, int Y) place;
        long now;
        await using (var server = new LocalServer(World(folder.Path, TestClock.Start)))
        {
            using var anna = TestClient.Settled(server);
            using var bert = TestClient.Settled(server, "Bert");
            using var carl = TestClient.Settled(server, "Carl");
            place = server.Loop.Ask(() =>
            {
                var owls = server.FoundAlliance("Owls", "Anna", "Bert", "Carl");
                owls.Orders = 23;
                owls.Level = 3;
                return (Army(server, "Anna").ReturnX + 5, Army(server, "Anna").ReturnZ + 5);
            });
            BeginFort(anna, bert, place);
            FinishFort(server, bert, place);
            BringGoodsAndArmies(server, anna, bert, carl, place);
            AssertArmiesLiveInFort(server, bert, place);
            now = server.Clock.Now;
        }
        await using (var server = new LocalServer(World(folder.Path, now)))
        {
            using var anna = TestClient.Back(server);
            using var bert = TestClient.Back(server, "Bert");
            RaiseFort(server, anna, bert, place);
            MarchTogether(server, anna, bert, place);
            PullFortDown(server, anna, bert, place);
        }
    }

    static void BeginFort(TestClient anna, TestClient bert, (int X, int Y) place)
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

    static void FinishFort(LocalServer server, TestClient bert, (int X, int Y) place)
    {
        Assert.Equal("Fort_Unfinished", Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_TRANSFER, place));
        // An army needs at least 50 soldiers to help building.
        var soldiers = server.Loop.Ask(() => Army(server, "Bert").TotalCount);
        server.Loop.Ask(() => Army(server, "Bert").TotalCount = 49);
        Assert.Equal(
            MarchRefusals.TooFewBuilders,
            Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_BUILD_FORT, place)
        );
        server.Loop.Ask(() => Army(server, "Bert").TotalCount = soldiers);
        // With help the work ends earlier. The helper goes home then.
        Assert.Null(Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_BUILD_FORT, place));
        server.Clock.Advance(10 * Minute);
        Assert.Equal(
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_BUILD,
            server.Loop.Ask(() => Armies.StateOf(Army(server, "Bert")))
        );
        var ends = server.Loop.Ask(() => Army(server, "Bert").BuildFinishTime);
        Assert.Equal(
            (true, ends),
            (ends > server.Clock.Now, server.Loop.Ask(() => Forts.At(server.World, place.X, place.Y)!.WorkEnds))
        );
        server.Clock.Advance(Hour);
        Assert.Equal(1, server.Loop.Ask(() => Forts.At(server.World, place.X, place.Y)!.Level));
        // The founder's list of holdings shows the fort, even after leaving the alliance and coming back.
        Assert.Equal(
            (place.X, 1),
            server.Loop.Ask(() =>
            {
                var founder = server.Player("Anna");
                var alliance = Alliance(server);
                Alliances.Leave(alliance, founder, server.Clock.Now);
                Assert.Empty(founder.Role.FoundedForts);
                Alliances.Join(alliance, founder, server.Clock.Now, AllianceOffices.Leader);
                var own = founder.Role.FoundedForts.Single();
                return (own.X, own.Level);
            })
        );
        server.Clock.Advance(10 * Minute);
    }

    static void BringGoodsAndArmies(
        LocalServer server,
        TestClient anna,
        TestClient bert,
        TestClient carl,
        (int X, int Y) place
    )
    {
        // All members bring their armies, and goods that they own.
        foreach (var (client, name) in new (TestClient, string)[] { (anna, "Anna"), (bert, "Bert"), (carl, "Carl") })
        {
            var army = server.Loop.Ask(() => Army(server, name).Uid);
            Give(server, name);
            // Two numbers that stand for the same soldiers when cut to 32 bits. The order must be refused, or they
            // would be sent twice.
            Assert.NotNull(client.Carry(army, place.X, place.Y, (Infantry, 10), (Infantry + (1L << 32), 10)));
            Assert.Null(client.Carry(army, place.X, place.Y, (Purse.Crop, 300), (Infantry, 10)));
            server.Clock.Advance(10 * Minute);
            server.Clock.Advance(10 * Minute);
            Assert.Null(Send(server, client, name, MarchType.PURPOSE_TYPE_TRANSFER, place));
        }
        server.Clock.Advance(10 * Minute);
        Assert.Equal(
            (3, 900L, 30L),
            server.Loop.Ask(() =>
                Forts.At(server.World, place.X, place.Y) is { } fort
                    ? (
                        Forts.ArmiesOf(server.World, fort).Count(),
                        Forts.Amount(fort, Purse.Crop),
                        Forts.Amount(fort, Infantry)
                    )
                    : default
            )
        );
    }

    static void AssertArmiesLiveInFort(LocalServer server, TestClient bert, (int X, int Y) place)
    {
        // An army in the fort can take along its owner's goods, but no city's reserves.
        Assert.Equal(
            ($"{Purse.Crop}:10", null),
            server.Loop.Ask(() =>
            {
                string? Load(long kind) =>
                    Freight.LoadOf(
                        server.Player("Bert"),
                        Army(server, "Bert"),
                        Freight.At(server, place.X, place.Y)!,
                        [(kind, 10)]
                    );
                return (Load(Purse.Crop), Load(Infantry));
            })
        );
        // Workshops house no armies, so they only store the goods that are needed to raise them.
        Assert.Equal(
            [ResType.RESOURCE_TYPE_WOOD, ResType.RESOURCE_TYPE_METAL, ResType.RESOURCE_TYPE_STONE],
            server.Loop.Ask(() =>
            {
                var fort = Forts.At(server.World, place.X, place.Y)!;
                fort.Kind = CityType.CONF_CITY_TYPE_PRODUCT;
                var store = Freight.At(server, place.X, place.Y)!;
                var taken = Goods
                    .Kinds.Where(kind => store.Takes(server.Player("Bert"), kind))
                    .Select(static kind => (ResType)kind)
                    .ToList();
                fort.Kind = Kind;
                return taken;
            })
        );
        // An army in a fort still takes up a place in its city, so the city has room for one army less.
        server.Loop.Ask(() => server.Player("Bert").Role.CreateArmyMaxCounts = 9);
        bert.Ask(ArmyOrders.CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT);
        var counts = bert.Answer<ArmyCounts>(ArmyAnswers.SC_SUB_MSG_QUERY_CREATE_ARMIES_COUNT).Cities.Single();
        Assert.Equal((bert.City, 0, ArmyRules.SlotsOfCity - 1), (counts.City, counts.Armies, counts.MaxArmies));
        // An army that is in the fort already can't move there again.
        Assert.Equal(MarchRefusals.AtHome, Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_TRANSFER, place));
    }

    static void RaiseFort(LocalServer server, TestClient anna, TestClient bert, (int X, int Y) place)
    {
        var here = new MapPoint { X = place.X, Y = place.Y };
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP, here));
        Assert.Equal("Fort_BringGoods", anna.Refusal(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP, here));
        server.Loop.Ask(() =>
        {
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Forts.Add(Forts.At(server.World, place.X, place.Y)!, kind, 40_000);
        });
        Assert.Null(anna.Refusal(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP, here));
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP, here));
        server.Clock.Advance(4 * Hour);
        Assert.Equal(
            (2, 20_900L, 3),
            server.Loop.Ask(() =>
                Forts.At(server.World, place.X, place.Y) is { } fort
                    ? (fort.Level, Forts.Amount(fort, Purse.Crop), Alliance(server).Orders)
                    : default
            )
        );
    }

    static void MarchTogether(LocalServer server, TestClient anna, TestClient bert, (int X, int Y) place)
    {
        var here = new MapPoint { X = place.X, Y = place.Y };
        // One order sends out all armies of the fort, and they arrive together.
        server.Loop.Ask(() =>
        {
            var wounded = Armies.HeroesOf(server.Player("Bert"), Army(server, "Bert")).First();
            wounded.SoldierCount -= 7;
            server.Player("Bert").Role.Contribution = 1;
            Armies.UpdateTotals(server.Player("Bert"), Army(server, "Bert"));
            foreach (var player in server.World.Players)
                player.Role.ExtraCityMaxCounts = 1;
        });
        // A member who fills up an army in the fort pays with contribution points.
        Assert.Equal(
            (2, 0),
            server.Loop.Ask(() =>
                (
                    Troops.Fill(
                        server.Player("Bert"),
                        Army(server, "Bert"),
                        [(Armies.HeroesOf(server.Player("Bert"), Army(server, "Bert")).First(), 2)]
                    ),
                    server.Player("Bert").Role.Contribution
                )
            )
        );
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, here));
        anna.Ask(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, here);
        Assert.Equal("Fort_Filled#5", anna.ReadNews()[^1]);
        Assert.True(server.Loop.Ask(() => Troops.IsFull(Army(server, "Bert"))));
        var march = TestOrders.MarchFromFort(place, MarchType.PURPOSE_TYPE_FIGHT, town.X, town.Y);
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(MapOrders.CS_SUB_MSG_GROUP_MARCH, march));
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_GROUP_MARCH, march));
        var arrivals = server.Loop.Ask(() =>
            server.World.Players.Select(static player => player.Role.Marches.Single().Arrival).ToList()
        );
        Assert.Equal((3, 1), (arrivals.Count, arrivals.Distinct().Count()));
        Assert.Equal(1, server.Loop.Ask(() => Alliance(server).Orders));
    }

    static void PullFortDown(LocalServer server, TestClient anna, TestClient bert, (int X, int Y) place)
    {
        var here = new MapPoint { X = place.X, Y = place.Y };
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(FortOrders.CS_SUB_MSG_DISTORY_FORT, here));
        Assert.Null(anna.Refusal(FortOrders.CS_SUB_MSG_DISTORY_FORT, here));
        Assert.Equal("Fort_Gone", anna.Refusal(FortOrders.CS_SUB_MSG_DISTORY_FORT, here));
        Assert.Equal(AllianceLogEvent.FortPulledDown, server.Loop.Ask(() => Alliance(server).Log[^1].Type));
        // Armies that were away return to the place of the fort first, and then walk on to their city.
        for (var i = 0; i < 20; i++)
            server.Clock.Advance(10 * Minute);
        foreach (var name in new string[] { "Anna", "Bert", "Carl" })
            Assert.Equal(
                (ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL, server.Player(name).Role.MainCityUID),
                server.Loop.Ask(() => (Army(server, name).MoveStatus, Army(server, name).CityUID))
            );
    }

    [Fact]
    public async Task Only_an_enemy_breaks_a_fort_and_whoever_leaves_the_alliance_leaves_it_too()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        var place = server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna", "Carl");
            server.FoundAlliance("Foxes", "Bert");
            var x = Army(server, "Anna").ReturnX + 5;
            var y = Army(server, "Anna").ReturnZ + 5;
            var fort = server.AddFort(owls, x, y);
            Forts.MoveIn(server.Player("Carl"), Army(server, "Carl"), fort);
            // Wear the walls down, so that the next attack breaks them.
            Forts.DamageWalls(fort, Forts.MaxWallHealth(fort) - 1, TestClock.Start);
            return (X: x, Y: y);
        });
        Assert.Equal(MarchRefusals.NoEnemy, Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, place));
        Assert.Null(
            bert.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = eGuideRelation.GUILD_RELATION_ENEMY }
            )
        );

        Assert.Null(carl.Refusal(AllianceOrders.CS_GUILD_QUIT));
        server.Clock.Advance(1);
        Assert.Equal(server.Player("Carl").Role.MainCityUID, server.Loop.Ask(() => Army(server, "Carl").CityUID));

        // An attack ends the attacker's own protection after a defeat.
        server.Loop.Ask(() =>
            Cities.SetTruce(Cities.MainOf(server.Player("Bert"))!, AvoidWarState.AVOID_WAR_AUTO, TestClock.Start + Hour)
        );
        Assert.Null(Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, place));
        Assert.False(server.Loop.Ask(() => Cities.IsProtected(server.Player("Bert"), server.Clock.Now)));
        for (var i = 0; i < 3; i++)
            server.Clock.Advance(2 * Minute);
        Assert.Null(server.Loop.Ask(() => Forts.At(server.World, place.X, place.Y)));
        Assert.Single(server.Loop.Ask(() => server.Player("Bert").Role.Reports));
        var alarm = anna.Answer<AttackAlarm>(SCMsg.NOTICE_COM_GUILD_NOTCE);
        Assert.Equal((place.X, place.Y, Kind), (alarm.X, alarm.Y, alarm.Kind));
    }

    /// <summary>Gives a player resources, and reserves of each class.</summary>
    static void Give(LocalServer server, string name) =>
        server.Loop.Ask(() =>
        {
            server.Player(name).GiveResources(50_000);
            foreach (var soldierClass in Recruits.Classes)
                Reserves.Add(server.Player(name).City(server.Player(name).Role.MainCityUID)!, soldierClass, 100);
        });

    [Fact]
    public async Task The_map_tells_when_an_army_no_longer_builds_there()
    {
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        var (x, y) = server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna");
            var (x, y) = Cities.HomeOf(server.Player("Anna"))!.Value;
            server.AddFort(owls, x + 6, y + 6, level: 0).WorkEnds = TestClock.Start + 2 * Hour;
            StandingArmies.Add(
                server.Player("Anna"),
                Army(server, "Anna"),
                (x + 6, y + 6),
                MarchType.PURPOSE_TYPE_BUILD_FORT
            );
            return (x, y);
        });
        server.Clock.Advance(1);
        Assert.Equal(1, anna.AskForMap(x, y, x + 9, y + 9).AllianceBuildings.Single().Builders);
        server.Loop.Ask(() => StandingArmies.Remove(server.Player("Anna"), Army(server, "Anna")));
        server.Clock.Advance(1);
        Assert.Equal(0, anna.NextMap().AllianceBuildings.Single().Builders);
    }

    [Fact]
    public async Task A_fort_that_falls_is_told_to_all_who_built_it()
    {
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var place = server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna");
            var (x, y) = Cities.HomeOf(server.Player("Bert"))!.Value;
            server.FoundAlliance("Foxes", "Bert");
            var fort = server.AddFort(owls, x + 6, y + 6);
            Forts.DamageWalls(fort, Forts.MaxWallHealth(fort) - 1, TestClock.Start);
            return Forts.PlaceOf(fort);
        });
        server.Arm("Bert", soldiers: 500);
        Assert.Null(
            bert.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = eGuideRelation.GUILD_RELATION_ENEMY }
            )
        );
        Assert.Null(Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, place));
        server.PassTime(5 * Minute, step: 1);
        Assert.Empty(server.Loop.Ask(() => server.World.All<Fort>().ToList()));
        Assert.Contains($"AllianceLogType053#Bert,Rest,{place.X},{place.Y}", anna.ReadNews());
        Assert.Single(server.Loop.Ask(() => server.Player("Anna").Role.Reports.ToList()));
        Assert.Equal(
            [AllianceLogEvent.FortLost, AllianceLogEvent.FortPulledDown],
            server.Loop.Ask(() =>
                (new string[] { "Owls", "Foxes" })
                    .Select(name => Alliances.Named(server.World, name)!.Log[^1].Type)
                    .ToList()
            )
        );
    }
}
