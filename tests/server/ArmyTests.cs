using Server.World;

/// <summary>Tests of armies at home: heroes join, change places and leave, and no soldier is lost.</summary>
public sealed class ArmyTests
{
    /// <summary>Foot soldiers of the first level.</summary>
    const int Spearmen = 1101;

    /// <summary>Returns the heroes of an army, each with the position before the hero's id.</summary>
    static string[] HeroesIn(LocalServer server, string army) =>
        server.Loop.Ask(() =>
            Armies
                .HeroesOf(server.Player("Anna"), Armies.Of(server.Player("Anna"), army)!)
                .Select(static hero => $"{hero.ArmyPos} {hero.Config}")
                .ToArray()
        );

    [Theory]
    [InlineData(Spearmen, 18)]
    [InlineData(Spearmen + 2, 54)] // two levels higher
    public async Task Better_soldiers_eat_more(int soldiers, int crop)
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            foreach (var hero in server.Player("Anna").Own<Hero>())
            {
                hero.SoldierCount = 3000;
                hero.SoldierLvType = soldiers;
            }
        });
        // The server only begins to count what the soldiers eat in the first minute, so wait for the second one.
        for (var minute = 0; minute < 2; minute++)
            server.Clock.Advance(Minute);
        Assert.Equal(crop, server.Loop.Ask(() => Purse.Stock(server.Player("Anna"), Purse.Crop).ConsumptionPerHour));
    }

    [Fact]
    public async Task Heroes_join_change_places_and_go_home_with_their_soldiers()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var (army, chief, second, guest, empty) = server.Loop.Ask(() =>
        {
            var army = Armies.Led(server.Player("Anna")).Single();
            var heroes = Armies.HeroesOf(server.Player("Anna"), army).ToList();
            return (
                army.Uid,
                heroes[0].Uid,
                heroes[1].Uid,
                Heroes.Recruit(server.Player("Anna"), "Hero5001")!.Uid,
                server.Player("Anna").Own<Army>().First(static army => !Armies.IsLed(army)).Uid
            );
        });
        Assert.Equal(["1 Hero3001", "2 Hero3002", "3 Hero4003"], HeroesIn(server, army));

        // Two heroes change places, one replaces another, and the next hero leads when the leader steps back. The army
        // is only tired while a tired hero is in it.
        const long rested = TestClock.Start + Hour;
        long Tired() => server.Loop.Ask(() => Armies.Of(server.Player("Anna"), army)!.ArmyTiredToTime);
        server.Loop.Ask(() => Heroes.Of(server.Player("Anna"), chief)!.TiredToTime = rested);
        Assert.Null(client.AddHero(army, ArmyRules.Leader, second, formation: 1));
        Assert.Equal(["1 Hero3002", "2 Hero3001", "3 Hero4003"], HeroesIn(server, army));
        Assert.Equal(rested, Tired());
        Assert.Null(client.AddHero(army, position: 2, guest));
        Assert.Equal(0, Tired());
        Assert.Null(client.AddHero(army, position: 5, second));
        Assert.Equal(["1 Hero5001", "3 Hero4003", "5 Hero3002"], HeroesIn(server, army));
        Assert.Equal(
            100,
            server.Loop.Ask(() =>
                Reserves.Count(
                    server.Player("Anna").City(client.City)!,
                    Heroes.Of(server.Player("Anna"), chief)!.SoldierType
                )
            )
        );

        Assert.Equal(ArmyRules.TooManyArmies, client.AddHero(empty, ArmyRules.Leader, chief, formation: 1));
        Assert.Equal(Heroes.Busy, client.AddHero(empty, ArmyRules.Leader, guest, formation: 1));
        server.Loop.Ask(() =>
            Armies.Of(server.Player("Anna"), army)!.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH
        );
        Assert.Equal(ArmyRules.Busy, client.RemoveHero(army, position: 3));
        server.Loop.Ask(() =>
            Armies.Of(server.Player("Anna"), army)!.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL
        );

        client.Ask(ArmyOrders.CS_SUB_MSG_ARMY_REMOVE, TestOrders.RemoveHero(client.City, army, ArmyRules.Leader));
        Assert.Equal([3, guest], client.Answer(ArmyAnswers.SC_SUB_MSG_ARMY_REMOVE)[..2]);
        client.Ask(ArmyOrders.CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT);
        var counts = client.Answer<ArmyCounts>(ArmyAnswers.SC_SUB_MSG_QUERY_CREATE_ARMIES_COUNT).Cities.Single();
        Assert.Equal((client.City, 0, 1), (counts.City, counts.Armies, counts.MaxArmies));
        Assert.Null(client.AddHero(empty, position: 4, chief, formation: 1));
        Assert.Equal(["1 Hero3001"], HeroesIn(server, empty));
    }

    [Fact]
    public async Task A_mark_calls_for_another_army_only_while_a_city_has_room()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            Heroes.Recruit(server.Player("Anna"), "Hero5001");
            server.Player("Anna").Role.CreateArmyMaxCounts = 9;
        });
        Assert.True(IsMarkShown());
        server.Loop.Ask(() =>
        {
            foreach (var place in server.Player("Anna").Own<Army>().Where(static place => !Armies.IsLed(place)))
                place.ChiefUID = "somebody";
        });
        Assert.False(IsMarkShown());

        bool IsMarkShown()
        {
            server.Clock.Advance(1);
            var values = client.Answer(S2C_NOTIFY_TYPE.NEW_NOTIFY_ARMY);
            return (int)values[1] == 1;
        }
    }

    [Fact]
    public async Task All_armies_come_home_at_once_but_not_out_of_a_fight()
    {
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Resource = (Purse.Crop, Level: 1) },
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        var army = server.ArmyOf("Anna");
        var (x, y) = server.HomeOf("Anna");
        void SetStatus(ARMY_DYNAMIC_STATUS status) =>
            server.Loop.Ask(() => Armies.Of(server.Player("Anna"), army)!.MoveStatus = status);

        Assert.Null(client.March(army, MarchType.PURPOSE_TYPE_FIGHT, x + 6, y + 8));
        SetStatus(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT);
        Assert.Equal(ArmyRules.Busy, client.Refusal(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED));
        SetStatus(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH);
        Assert.Null(client.Refusal(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED));
        Assert.Empty(HeroesIn(server, army));
        Assert.Equal(
            (0, ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL),
            server.Loop.Ask(() =>
                (server.Player("Anna").Role.Marches.Count, Armies.Of(server.Player("Anna"), army)!.MoveStatus)
            )
        );
        Assert.All(
            server.Loop.Ask(() => server.Player("Anna").Own<Hero>().Select(static hero => hero.ArmyUID).ToList()),
            Assert.Empty
        );
        Assert.Equal("Army_DismissedLately", client.Refusal(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED));
        server.Clock.Advance(10 * Minute);
        Assert.Empty(HeroesIn(server, army));
        server.Clock.Advance(Day);
        Assert.Equal("Army_NobodyToCall", client.Refusal(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED));
    }

    [Fact]
    public async Task Random_army_orders_neither_duplicate_heroes_nor_lose_soldiers()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            var random = new Random(7);
            foreach (var id in new string[] { "Hero5001", "Hero4001", "Hero3003", "Hero3004" })
                Heroes.Recruit(anna, id);
            var heroes = anna.Own<Hero>();
            var armies = anna.Own<Army>();
            var city = anna.City(client.City)!;
            var soldiersBefore = CountSoldiers();
            Assert.Equal(300, soldiersBefore);
            for (var i = 0; i < 10_000; i++)
            {
                var hero = heroes[random.Next(heroes.Count)];
                var army = armies[random.Next(armies.Count)];
                var position = random.Next(ArmyRules.Leader, ArmyRules.MaxHeroes + 1);
                if (random.Next(3) == 0)
                    Armies.Leave(anna, army, position);
                else if (hero.ArmyUID is "" || hero.ArmyUID == army.Uid)
                    Armies.Join(anna, army, hero, position, formation: random.Next(5));
                Assert.Equal(soldiersBefore, CountSoldiers());
                foreach (var each in armies)
                {
                    var positions = Armies.HeroesOf(anna, each).Select(static hero => hero.ArmyPos).ToList();
                    Assert.Equal(positions.Distinct(), positions);
                    Assert.Equal(positions.Count > 0, Armies.IsLed(each) && positions[0] == ArmyRules.Leader);
                }
            }

            long CountSoldiers() => armies.Sum(static army => army.TotalCount) + Reserves.CountAll(city);
        });
    }

    [Fact]
    public async Task A_camp_trains_reserves_for_crops_and_returns_half_when_it_is_stopped()
    {
        const BuildType camp = BuildType.BUILD_TYPE_REDIF_INFANTRY;
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() => server.Build(server.Player("Anna"), camp));
        var price = Troops.CostOf(Recruits.ReserveOf(SoldierClass.Infantry))[0].Each;
        var crop = CropOf(server);

        Assert.Equal("logic_error", Train(10_000)); // more than the camp has room for
        Assert.Null(Train(60));
        Assert.Equal(crop - 60 * price, CropOf(server));
        Assert.Equal("Camp_Busy", Train(1));
        server.Clock.Advance(2 * Minute - 1);
        Assert.Equal(0, FootReserves(server));
        server.Clock.Advance(1);
        Assert.Equal(60, FootReserves(server));
        Assert.Equal([(int)camp, 0, 60, client.City], client.Answer(SCBuildConstuct.Trained));

        crop = CropOf(server);
        Assert.Null(Train(100));
        Assert.Null(
            client.Refusal(
                C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_CANCEL,
                new StopTraining { Camp = camp, City = client.City }
            )
        );
        Assert.Equal(crop - 50 * price, CropOf(server));

        string? Train(int count) =>
            client.Refusal(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT, TestOrders.Train(camp, client.City, count));
    }

    [Fact]
    public async Task Reserves_fill_the_ranks_and_only_those_who_exist_are_paid_for()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var army = server.Arm("Anna", 10);
        var hero = server.Loop.Ask(() =>
            Armies.HeroesOf(server.Player("Anna"), Armies.Led(server.Player("Anna")).Single()).First().Uid
        );
        Assert.Equal(Recruits.NobodyCanJoin, Fill(90));

        server.Loop.Ask(() => Reserves.Add(server.Player("Anna").City(client.City)!, SoldierClass.Infantry, 60));
        var crop = CropOf(server);
        Assert.Null(Fill(1000));
        Assert.Equal(0, FootReserves(server));
        Assert.Equal(70, server.Loop.Ask(() => Heroes.Of(server.Player("Anna"), hero)!.SoldierCount));
        Assert.Equal(crop - 60 * Troops.CostOf(Spearmen)[0].Each, CropOf(server));

        string? Fill(int count) =>
            client.Refusal(ArmyOrders.CS_SUB_MSG_ARMY_RECRUIT, TestOrders.Fill(army, (hero, count)));
    }

    static long CropOf(LocalServer server) => server.Loop.Ask(() => Purse.Resource(server.Player("Anna"), Purse.Crop));

    static long FootReserves(LocalServer server) =>
        server.Loop.Ask(() =>
            Reserves.Count(server.Player("Anna").City(server.Player("Anna").Role.MainCityUID)!, SoldierClass.Infantry)
        );

    [Fact]
    public async Task A_saved_formation_stands_up_again_with_everybody_who_is_free()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var (army, empty) = server.Loop.Ask(() =>
            (
                Armies.Led(server.Player("Anna")).Single().Uid,
                server.Player("Anna").Own<Army>().First(static army => !Armies.IsLed(army)).Uid
            )
        );
        Assert.Equal(
            "ErrorCode21109", // "This name is not allowed. Use only letters, digits…"
            client.Refusal(SavedArmyOrders.Save, new SaveArmy { Name = "<b>Mine</b>", Army = army })
        );
        Assert.Null(client.Refusal(SavedArmyOrders.Save, new SaveArmy { Name = "Mine", Army = army }));
        var saved = server.Loop.Ask(() => server.Player("Anna").Role.SavedArmies.Single().FormationUid);

        string? Load() =>
            client.Refusal(
                SavedArmyOrders.Load,
                new LoadSavedArmy
                {
                    Saved = saved,
                    City = client.City,
                    Army = empty,
                }
            );
        Assert.Equal(ArmyRules.TooManyArmies, Load());
        client.Ask(ArmyOrders.CS_SUB_MSG_ARMY_REMOVE, TestOrders.RemoveHero(client.City, army, ArmyRules.Leader));
        server.Loop.Ask(() =>
            server.Player("Anna").Own<Hero>().First().SumState = HeroAssistDef.SumState.SS_TAKEOFFICE
        );
        Assert.Equal("Army_SavedMissing", Load());
        Assert.Equal(["1 Hero3002", "3 Hero4003"], HeroesIn(server, empty));
        // The hero has learned another formation of the same kind since the army was saved, so the army uses that one.
        const int wedge = 2;
        const int boarsHead = 21;
        Assert.Equal(
            boarsHead,
            server.Loop.Ask(() =>
            {
                var loaded = Armies.Of(server.Player("Anna"), empty)!;
                Armies.HeroesOf(server.Player("Anna"), loaded).First().FormationID = $"1,{boarsHead}";
                Armies.Lead(server.Player("Anna"), loaded, wedge);
                return loaded.Formation;
            })
        );
        Assert.Null(client.Refusal(SavedArmyOrders.Delete, saved));
        Assert.Empty(server.Loop.Ask(() => server.Player("Anna").Role.SavedArmies.ToList()));
    }
}
