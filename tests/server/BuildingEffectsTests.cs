/*
 * Raises buildings of the player Anna and compares what she gets with the game's tables or with
 * fixed numbers. Raise sets a level directly on the server, so nothing has to be built first, and
 * the local functions of the tests read the current values anew at each call. Tests of a gain take
 * a value before and after, while the last test sends a real building order. The clock stands
 * still, so no difference comes from time that has passed.
 */
using Server.Features;
using Server.World;

/// <summary>
/// Tests that players get what the windows of the Command Hall, the pub, the embassy and others promise for each
/// level.
/// </summary>
public sealed class BuildingEffectsTests
{
    const BuildType Hall = BuildType.BUILD_TYPE_BARRACKS;
    const BuildType Tavern = BuildType.BUILD_TYPE_PUB;
    const BuildType Academy = BuildType.BUILD_TYPE_TECHNOLOGY_CENTER;

    const int CastlePlot = 1;

    /// <summary>
    /// The level counts at once, without moving the clock, so callers can check its effect in the
    /// next line.
    /// </summary>
    static void Raise(LocalServer server, BuildType building, int level) =>
        server.Loop.Ask(() => server.Build(server.Player("Anna"), building, level));

    /// <summary>
    /// Reads the promised number from the game's table, so the tests follow a change of that table.
    /// The level must have a row there.
    /// </summary>
    static int Shown(string table, int level, string column) => GameTables.Get(table).Find("Level", level)!.Int(column);

    [Fact]
    public async Task The_command_hall_gives_each_hero_soldiers_and_the_lord_armies()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        (int Soldiers, int Armies) Now() =>
            server.Loop.Ask(() =>
                (
                    server.Player("Anna").Own<Hero>().First().SoldierCountMax,
                    server.Player("Anna").Role.CreateArmyMaxCounts
                )
            );
        var before = Now();
        Raise(server, Hall, level: 10);
        // The whole number of level 10 is added to the old values, so this holds only while the
        // player starts without any bonus from this building.
        Assert.Equal(
            (
                before.Soldiers + Shown("CommanderHouseDetail", level: 10, "HeroLeadership"),
                before.Armies + Shown("CommanderHouseDetail", level: 10, "Manpower")
            ),
            Now()
        );
        // Only the Command Hall of the main city counts.
        server.Loop.Ask(() =>
        {
            var other = server.World.Give<City>(server.Player("Anna"), server.Rules.NewCity);
            Cities.MakeMain(
                server.Player("Anna"),
                server.Player("Anna").Role.Cities.Add(new() { CityUid = other.Uid, Level = 1 })
            );
            // The new main city has no Command Hall, but the limits follow only when they are
            // computed again. The old hall still stands, so a count over all cities would fail
            // below.
            server.Rules.UpdateYieldsAndLimits(server.Player("Anna"));
        });
        Assert.Equal(before.Soldiers, Now().Soldiers);
    }

    [Fact]
    public async Task A_shipyard_makes_armies_faster_at_sea()
    {
        // Speed is measured against 304 seconds for a tile: 30,400 seconds for the 100 tiles make
        // a speed of 1, and 15,200 seconds make 2.
        const int tiles = 100;
        const int secondsOfTile = 304;
        // The test keeps the realm that it gives to the server, so that it can look for deep sea
        // on the same map.
        var realm = new Realm();
        await using var server = new LocalServer(
            new() { Places = new RealmPlaces(() => realm), FixedTime = TestClock.Start }
        );
        using var client = TestClient.Settled(server, province: TestClient.ProvinceOfRealm);
        var (x, y) = realm.CentreOf(
            Enumerable
                .Range(1, AreaGrid.Count)
                .First(area => AreaGrid.Exists(area) && realm.GroundOf(area) == Ground.DeepSea)
        );
        // The last of the returned times belongs to the end of the road. The cast to double keeps
        // the division from dropping the fraction.
        double Speed() =>
            (double)(tiles * secondsOfTile)
            / server.Loop.Ask(() => server.Roads.Times(server.Player("Anna"), [(x, y), (x + tiles, y)], 1, 0)[^1]);
        var speedBefore = Speed();
        Raise(server, BuildType.BUILD_TYPE_SHIPYARD, level: 10);
        // The table holds percent: 20 there would have to raise the speed by 0.2. The gain is
        // added, not multiplied with the speed before.
        Assert.Equal(Shown("InnerSeaTrade", level: 10, "Faster") / 100.0, Speed() - speedBefore, 0.001);
    }

    [Fact]
    public async Task A_better_tavern_brings_free_letters_sooner()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        // Find must meet a letter of this source, and its pause must follow the tavern's level
        // without a new letter being asked for.
        long Pause() =>
            server.Loop.Ask(() =>
                server
                    .Player("Anna")
                    .Role.PubLetters.Find(letter => letter.SourceSlot == CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE)!
                    .CoolDownInterval
            );
        Raise(server, Tavern, level: 1);
        Assert.Equal(4 * Hour, Pause());
        Raise(server, Tavern, level: 10);
        Assert.Equal(90 * Minute, Pause());
    }

    [Fact]
    public async Task Buildings_of_the_outskirts_bring_what_they_say()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        (int Armies, int Work, long Recovery, int Walls) Now() =>
            server.Loop.Ask(() =>
                (
                    server.Player("Anna").Role.CreateArmyMaxCounts,
                    BuildingEffects.WorkTime(server.Player("Anna").Own<City>().Single(), 1000),
                    BuildingEffects.WoundedSeconds(server.Player("Anna")),
                    Cities.MaxWallHealth(Home())
                )
            );
        MapCity Home() =>
            Cities.At(server, server.Player("Anna").Role.Cities[0].X, server.Player("Anna").Role.Cities[0].Y)!;
        var before = Now();
        foreach (
            var building in new BuildType[]
            {
                Academy,
                BuildType.BUILD_TYPE_CULTURE_CENTER,
                BuildType.BUILD_TYPE_DRILL_GROUND,
                BuildType.BUILD_TYPE_BARTIZAN,
                BuildType.BUILD_TYPE_TRAP,
            }
        )
            Raise(server, building, level: 2);
        // The work of 1000 seconds shrinks by 8 percent to 920. Walls are multiplied before they
        // are divided, so that whole numbers lose as little as possible.
        Assert.Equal((before.Armies + 2, 920, 480, before.Walls * 110 / 100), Now());

        // Attackers lose some soldiers before the fight, and the report says so.
        server.Arm("Bert", soldiers: 1000);
        var (lost, story) = server.Loop.Ask(() =>
        {
            var attacker = server.Player("Bert");
            var army = Armies.Led(attacker).Single();
            // The count must be taken before the encounter, which reduces this same army.
            var soldiers = army.TotalCount;
            var prize = BattlePrize.City(Home());
            new Encounter(server, attacker, army, prize, trapPercent: BuildingEffects.TrappedPercent(Home())).Fight(
                [],
                () => prize
            );
            return (soldiers - army.TotalCount, attacker.Own<SavedBattle>().Last().Actions);
        });
        // Of 1000 soldiers, 20 are 2 percent. The report must name the entire loss as trapped, so
        // the fight itself may cost no further soldier.
        Assert.True(lost >= 20);
        Assert.Contains($"UIBattleReport_Trapped^{lost}", story);
    }

    [Fact]
    public async Task Allies_shorten_a_long_construction()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Raise(server, BuildType.BUILD_TYPE_EMBASSY, level: 3);
        Raise(server, BuildType.BUILD_TYPE_CASTLE, level: 6);
        // The next level of the castle needs a storehouse and a tavern.
        Raise(server, BuildType.BUILD_TYPE_STORAGE, level: 7);
        Raise(server, Tavern, level: 4);
        // Both must be in place before the order: the alliance for the shorter time, the resources
        // for the price. Bert sends no help himself, as membership alone has to be enough.
        server.Loop.Ask(() =>
        {
            server.FoundAlliance("Oaks", "Anna", "Bert");
            server.Player("Anna").GiveResources(100_000);
        });
        Assert.Null(
            client.Refusal(
                BuildOperteType.Build,
                TestOrders.Building(BuildType.BUILD_TYPE_CASTLE, CastlePlot, client.City)
            )
        );
        // The row of a level holds the time that it takes to reach it, so the step from 6 to 7 is
        // in the row of level 7.
        var whole = GameTables
            .Get<InnerCityLevelupConfig>()
            .Rows.First(static step => step.BuildType == BuildType.BUILD_TYPE_CASTLE && step.Level == 7)
            .Time;
        // The clock hasn't moved since the order, so the time left is the whole construction time.
        // The embassy takes off a fixed number of seconds, not a percentage.
        Assert.Equal(
            whole - Shown("EmbassyDetail", level: 3, "HelpTimeReduce"),
            server.Loop.Ask(() =>
                server
                    .Player("Anna")
                    .Own<City>()
                    .Single()
                    .Buildings.Find(building => building.ChunkId == CastlePlot)!
                    .EndTime - server.Clock.Now
            )
        );
    }
}
