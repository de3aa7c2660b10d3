using Server.World;

/// <summary>Tests of treasures on the map, and of how players find them.</summary>
public sealed class TreasureTests
{
    const MarchType Fight = MarchType.PURPOSE_TYPE_FIGHT;
    const int Chest = (int)ResType.RESOURCE_TYPE_ROBBERS;

    /// <summary>A kind of great treasure: an id of the table "BigTreasureData".</summary>
    const int Hoard = 1;

    /// <summary>The level of great treasures, which several players can share.</summary>
    const int GreatLevel = 0;

    /// <summary>Adds one of Anna's treasures. Without a place, it isn't on the map yet.</summary>
    static Treasure AddTreasure(LocalServer server, int kind, int level, int x = 0, int y = 0) =>
        server.Loop.Ask(() =>
            Frontier.Add(
                server.World,
                static piece => piece.Treasures,
                new()
                {
                    X = x,
                    Y = y,
                    Kind = kind,
                    Level = level,
                    Near = server.Player("Anna").Uid,
                }
            )
        );

    [Theory]
    [InlineData(Chest, 1, 1)]
    [InlineData(Hoard, GreatLevel, 5)]
    public async Task A_treasure_has_a_guard_and_is_taken_once_by_each_until_it_is_empty(
        int kind,
        int level,
        int shares
    )
    {
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), FixedTime = TestClock.Noon });
        using var client = TestClient.Settled(server);
        var (x, y) = server.HomeOf("Anna");
        x += 4;
        AddTreasure(server, kind, level, x, y);
        var copperBefore = server.Money("Anna", Purse.Copper);
        Assert.Null(client.March(server.Arm("Anna", soldiers: 3000), Fight, x, y));
        server.Clock.Advance(10 * Minute);
        server.Clock.Advance(10);

        // The first small treasures of each day hold twice as much.
        var isDouble = level == 1;
        Assert.InRange(server.Money("Anna", Purse.Copper) - copperBefore, isDouble ? 1600 : 12_000, int.MaxValue);
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            Assert.Contains(":Copper:", anna.Own<SavedBattle>().Single().Actions);
            Assert.Equal(isDouble ? (1, 1) : (0, 0), (anna.Role.DoubleSilverCount, anna.Role.DoubleExpCount));
            var treasure = server.World.Only<FrontierPiece>().Treasures.Single();
            Assert.Equal((anna.Uid + ",", shares > 1), (treasure.Taken, treasure.X == x));
            Assert.Equal(0, anna.Role.GridAmount);
        });
        server.Clock.Advance(10 * Minute);
        Assert.Equal(
            shares > 1 ? "UI_BigTreasure_Had" : MarchRefusals.NoLand,
            client.March(server.Arm("Anna", soldiers: 3000), Fight, x, y)
        );
    }

    [Fact]
    public async Task A_moved_city_has_as_many_treasures_around_it_as_before()
    {
        const int usual = 12;
        const int anotherRegion = 0;
        await using var server = new LocalServer(
            new() { Places = new RealmPlaces(static () => new Common.Realm()), FixedTime = TestClock.Noon }
        );
        using var client = TestClient.Settled(
            server,
            province: server.Loop.Ask(() =>
                server
                    .Places.Provinces(new HashSet<(int, int)>())
                    .First(static province => province.Room == ProvinceRoom.Free)
                    .Id
            )
        );
        server.PassTime(20, step: 1);
        var (home, before) = Look();
        Assert.Null(client.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, anotherRegion));
        server.PassTime(20, step: 1);
        var (now, after) = Look();
        Assert.InRange(before.Count, usual, 100);
        Assert.Equal(before.Count, after.Count);
        Assert.NotEqual(home, now);
        Assert.All(after, static away => Assert.InRange(away, 1, 40));

        ((int, int), List<double>) Look() =>
            server.Loop.Ask(() =>
            {
                var (x, y) = Cities.HomeOf(server.Player("Anna"))!.Value;
                var lying = Frontier
                    .All(server.World, static piece => piece.Treasures)
                    .Concat<IMapPlace>(Frontier.All(server.World, static piece => piece.WildPlaces));
                return ((x, y), lying.Select(place => double.Hypot(place.X - x, place.Y - y)).ToList());
            });
    }

    /// <summary>
    /// A river flows past this city. Where it has no bridge, the other bank is near, but half an hour away.
    /// </summary>
    [Fact]
    public async Task New_treasures_are_not_placed_behind_a_long_detour()
    {
        const int riverside = 7010;
        const int usualSpeed = 60;
        const int secondsPerTile = 20;
        await using var server = new LocalServer(
            new() { Places = new RealmPlaces(static () => new Common.Realm()), FixedTime = TestClock.Noon }
        );
        using var client = TestClient.Settled(server, province: riverside);
        var (anna, home) = server.Loop.Ask(() => (server.Player("Anna"), Cities.HomeOf(server.Player("Anna"))!.Value));
        server.Loop.Ask(() =>
        {
            for (var i = 0; i < 40; i++)
                Frontier.Add(
                    server.World,
                    static piece => piece.Treasures,
                    new()
                    {
                        Kind = Hoard,
                        Level = GreatLevel,
                        Near = anna.Uid,
                        Back = server.Clock.Now,
                    }
                );
        });
        server.PassTime(10, step: 1);
        var slowest = server.Loop.Ask(() =>
            Frontier
                .All(server.World, static piece => piece.Treasures)
                .Where(static treasure => treasure.Level == GreatLevel && treasure.X > 0)
                .Select(static treasure => (X: treasure.X, Y: treasure.Y))
                .Max(at =>
                    server.Roads.Times(anna, server.Roads.FindRoute(anna, home, at), usualSpeed, 0)[^1]
                    / double.Hypot(at.X - home.X, at.Y - home.Y)
                )
        );
        Assert.InRange(slowest, 1, secondsPerTile);
    }

    [Fact]
    public async Task An_army_too_late_for_a_treasure_turns_back_and_takes_no_land()
    {
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Resource = (Purse.Crop, Level: 1) },
                FixedTime = TestClock.Noon,
            }
        );
        using var client = TestClient.Settled(server);
        var (x, y) = server.HomeOf("Anna");
        x += 4;
        var treasure = AddTreasure(server, Chest, level: 1, x, y);
        // The army is on an automatic march, which must end, too.
        server.Loop.Ask(() => server.Player("Anna").Role.AutoDefendEndDate = server.Clock.Now + Hour);
        Assert.Null(client.March(server.ArmyOf("Anna"), MarchType.PURPOSE_TYPE_AUTO_EXPEDITION, x, y));
        // Take the treasure off the map.
        server.Loop.Ask(() => (treasure.X, treasure.Y) = (0, 0));
        server.PassTime(10 * Minute);
        var news = client.ReadNews();
        Assert.Contains($"March_TurnedBack#{x},{y},@,March_Gone", news);
        Assert.Contains($"March_NoMore#{x},{y},@,March_Gone", news);
        Assert.Equal(0, server.Loop.Ask(() => server.Player("Anna").Role.GridAmount));
    }

    /// <summary>Great treasures also cover the tiles around their middle.</summary>
    [Fact]
    public async Task An_army_takes_no_land_that_a_great_treasure_has_covered_meanwhile()
    {
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Open = true },
                FixedTime = TestClock.Noon,
            }
        );
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() => Eras.Begin(server.World, era: 1, server.Clock.Now));
        var (x, y) = server.HomeOf("Anna");
        x += 4;
        Assert.Null(client.March(server.Arm("Anna", soldiers: 3000), Fight, x, y));
        AddTreasure(server, Hoard, GreatLevel, x + 1, y);
        server.PassTime(10 * Minute);
        Assert.Contains($"March_TurnedBack#{x},{y},@,{MarchRefusals.BuiltOver}", client.ReadNews());
        Assert.Equal(0, server.Loop.Ask(() => server.Player("Anna").Role.GridAmount));
    }

    [Fact]
    public async Task Springs_restore_stamina_and_drill_grounds_give_experience()
    {
        const int spring = (int)ResType.RESOURCE_TYPE_SPRING;
        const int drill = (int)ResType.RESOURCE_TYPE_EXP;
        const int master = (int)ResType.RESOURCE_TYPE_ATK_RES;
        const int dragons = 5;
        const int maxSpringsPerDay = 3;
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), FixedTime = TestClock.Noon });
        using var client = TestClient.Settled(server);
        var (x, y) = server.HomeOf("Anna");

        Assert.Null(Take(spring));
        Assert.All(Each(static hero => hero.Stamina), static stamina => Assert.InRange(stamina, 99, 100));

        // A hero of a high level gains nothing from the drill itself, only from the fight before it.
        server.Loop.Ask(() => Army().First().Level = 30);
        var learned = Each(Heroes.TotalExperience);
        Assert.Null(Take(drill));
        var now = Each(Heroes.TotalExperience);
        Assert.True(now[1] - learned[1] >= now[0] - learned[0] + 400);

        // The master improves one of the heroes, up to the limit.
        server.Loop.Ask(() =>
        {
            foreach (var hero in Army())
                hero.AtkResAdd = 29f;
        });
        Assert.Null(Take(master));
        Assert.Equal([30f, 29f], Each(static hero => hero.AtkResAdd).Take(2));
        Assert.EndsWith(",2,AtkResAdd", server.Loop.Ask(() => Anna().Own<SavedBattle>().Last().Actions));
        // The master gives no goods, so only the other two treasures have counted as double ones.
        Assert.Equal(2, server.Loop.Ask(() => Anna().Role.DoubleSilverCount));

        server.Loop.Ask(() => Anna().Role.FountainCount = maxSpringsPerDay);
        Assert.Equal("UI_WorldTreasure_12", Take(spring)); // "Nothing is left for you today."
        // Of some large treasures, a player can only take one a day.
        Assert.Null(Take(dragons, GreatLevel));
        Assert.Equal("city_migration_error_70", Take(dragons, GreatLevel)); // "You have already chosen another one."
        Assert.Equal(20, server.Loop.Ask(() => Anna().Role.TreUnitScore));

        Player Anna() => server.Player("Anna");
        IEnumerable<Hero> Army() => Armies.HeroesOf(Anna(), Armies.Led(Anna()).Single());
        List<T> Each<T>(Func<Hero, T> value) => server.Loop.Ask(() => Army().Select(value).ToList());

        string? Take(int kind, int level = 1)
        {
            y++; // each treasure has its own place
            AddTreasure(server, kind, level, x + 4, y);
            var refusal = client.March(server.Arm("Anna", soldiers: 3000, stamina: 70), Fight, x + 4, y);
            // Let the army march there and come home.
            for (var i = 0; i < 60 && refusal is null; i++)
                server.Clock.Advance(10);
            return refusal;
        }
    }

    [Fact]
    public async Task Scouts_find_southern_treasures_once_and_only_on_the_right_weekday()
    {
        // Begin on a Tuesday, when scouts look for treasures in the south.
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Open = true },
                FixedTime = TestClock.Noon - Day,
            }
        );
        using var client = TestClient.Settled(server);
        Assert.Equal("Hunt_NotToday", client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_WW));
        Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_TP));
        var home = server.HomeOf("Anna");
        List<(int X, int Y)> Lying() =>
            server.Loop.Ask(() =>
                server
                    .World.Only<FrontierPiece>()
                    .Treasures.Select(static treasure => (treasure.X, treasure.Y))
                    .ToList()
            );
        var treasures = Lying();
        Assert.Equal(3, treasures.Count);
        Assert.All(treasures, place => Assert.True(place.X > home.X && place.Y > home.Y));
        var letter = server.Loop.Ask(() => Mails.Box(server.Player("Anna"))[^1].Content);
        Assert.All(treasures, place => Assert.Contains($"Hunt_Found#{place.X},{place.Y}", letter));
        // When the map's other treasures are placed anew, these must stay where the letter says.
        Assert.Null(client.Refusal(C2S_RESET.CS_SUB_MSG_FREE_RESET));
        Assert.Equal(treasures, Lying());
        Assert.Equal("Hunt_NotToday", client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_TP));

        // On the next day, scouts look for treasures in the west. Like all days in the game it begins after two in the
        // night.
        server.Clock.Advance(Day / 2 + Hour);
        Assert.Equal("Hunt_NotToday", client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_WW));
        server.Clock.Advance(2 * Hour);
        server.Loop.Ask(() =>
            LostCities.RemoveCity(server, server.Player("Anna"), LostCityReasonType.LOST_REASON_BE_OCCUPY)
        );
        Assert.Equal(MarchRefusals.NoHome, client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_WW));
    }

    [Fact]
    public async Task Scouts_find_a_great_treasure_also_where_fields_leave_little_room()
    {
        // Leave one clearing in each square of 20x20 fields.
        var fields = new FlatPlaces
        {
            Resource = (Purse.Crop, Level: 1),
            IsBare = static (x, y) => x % 20 is > 10 and < 17 && y % 20 is > 10 and < 17,
        };
        await using var server = new LocalServer(new() { Places = fields, FixedTime = TestClock.Noon });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
            Rewards.Give(server.Player("Anna"), [Rewards.One("AllianceOrder", 1000), Rewards.One("Copper", 1_000_000)])
        );
        var treasure = AddTreasure(server, Hoard, GreatLevel);
        for (var i = 0; i < 10; i++)
        {
            server.Loop.Ask(() => treasure.Taken = server.Player("Anna").Uid + ",");
            Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH));
            Assert.Equal("", server.Loop.Ask(() => treasure.Taken));
        }
        // Asking for the way to a treasure that is already taken must not cost anything.
        server.Loop.Ask(() => treasure.Taken = server.Player("Anna").Uid + ",");
        Assert.Equal("UI_Unrefreshed2", client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH, 1)); // "None is waiting for you now. Scouts can look for another."
        // A player who has already taken all the treasures that a day allows must not pay for the way to another one.
        server.Loop.Ask(() =>
        {
            const int tooMany = 9;
            foreach (var counter in GreatTreasures.Counters)
                server.Player("Anna").Role[counter] = tooMany;
            // Of some treasures, players can only take one a day. The server remembers its place instead of a count.
            server.Player("Anna").Role.FltPosX = tooMany;
        });
        var copperBefore = server.Money("Anna", Purse.Copper);
        Assert.Equal("UI_BigTreasureNoAvailable1", client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH)); // "Nothing is left for you today."
        Assert.Equal(copperBefore, server.Money("Anna", Purse.Copper));
    }
}
