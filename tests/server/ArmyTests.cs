/*
 * Exercises Anna's armies on a local server: heroes who join, swap, leave and come home, soldiers
 * who move between ranks and reserves, the camp that trains them, and saved formations. PlayerTest
 * supplies the server, the client and Anna. Orders go through the client and return the refusal or
 * null, while Ask runs code inside the server to prepare or inspect the state. Soldiers whose hero
 * leaves an army go to the city's reserves, which is what several counts rest on. An army exists
 * as long as a hero leads it from the first position.
 */
using Server.World;

/// <summary>Tests of armies at home: heroes join, change places and leave, and no soldier is lost.</summary>
public sealed class ArmyTests()
    : PlayerTest(
        new()
        {
            Places = new FlatPlaces { Resource = (Purse.Crop, Level: 1) },
            FixedTime = TestClock.Start,
        }
    )
{
    /// <summary>Foot soldiers of the first level.</summary>
    const int Spearmen = 1101;

    /// <summary>Returns the heroes of an army, each with the position before the hero's id.</summary>
    string[] HeroesIn(string army) =>
        Ask(() =>
            Armies
                .HeroesOf(Anna, Armies.Of(Anna, army)!)
                .Select(static hero => $"{hero.ArmyPos} {hero.Config}")
                .ToArray()
        );

    [Theory]
    [InlineData(Spearmen, 18)]
    [InlineData(Spearmen + 2, 54)] // two levels higher
    public void Better_soldiers_eat_more(int soldiers, int crop)
    {
        Ask(() =>
        {
            // Equal numbers for the heroes leave the type as the only difference between the two
            // cases: two levels higher, they eat three times as much, 54 instead of 18.
            foreach (var hero in Anna.Own<Hero>())
            {
                hero.SoldierCount = 3000;
                hero.SoldierLvType = soldiers;
            }
        });
        // The server only begins to count what the soldiers eat in the first minute, so wait for the second one.
        server.PassTime(2 * Minute, step: Minute);
        Assert.Equal(crop, Ask(() => Purse.Stock(Anna, Purse.Crop).ConsumptionPerHour));
    }

    [Fact]
    public void Heroes_join_change_places_and_go_home_with_their_soldiers()
    {
        var (army, chief, second, guest, empty) = Ask(() =>
        {
            var army = Armies.Led(Anna).Single();
            var heroes = Armies.HeroesOf(Anna, army).ToList();
            return (
                army.Uid,
                heroes[0].Uid,
                heroes[1].Uid,
                Heroes.Recruit(Anna, "Hero5001")!.Uid,
                Anna.Own<Army>().First(static army => !Armies.IsLed(army)).Uid
            );
        });
        Assert.Equal(["1 Hero3001", "3 Hero4003", "5 Hero3002"], HeroesIn(army));

        // Two heroes change places, one replaces another, and the next hero leads when the leader steps back. The army
        // is only tired while a tired hero is in it.
        const long rested = TestClock.Start + Hour;
        long Tired() => Ask(() => Armies.Of(Anna, army)!.ArmyTiredToTime);
        Ask(() => Heroes.Of(Anna, chief)!.TiredToTime = rested);
        // The leader's position is taken, so the two swap: the second hero goes from 3 to 1 and
        // the chief from 1 to 3.
        Assert.Null(client.AddHero(army, ArmyRules.Leader, second, formation: 1));
        Assert.Equal(["1 Hero4003", "3 Hero3001", "5 Hero3002"], HeroesIn(army));
        Assert.Equal(rested, Tired());
        // The guest comes from outside and has no place to swap, so the tired chief goes home, and
        // the army is rested at once.
        Assert.Null(client.AddHero(army, position: 3, guest));
        Assert.Equal(0, Tired());
        // Position 4 is free, so this move leaves nobody in front. The guest, next in order at 3,
        // moves to 1.
        Assert.Null(client.AddHero(army, position: 4, second));
        Assert.Equal(["1 Hero5001", "4 Hero4003", "5 Hero3002"], HeroesIn(army));
        Assert.Equal(100, Ask(() => Reserves.Count(Anna.City(client.City)!, Heroes.Of(Anna, chief)!.SoldierType)));

        Assert.Equal(ArmyRules.TooManyArmies, client.AddHero(empty, ArmyRules.Leader, chief, formation: 1));
        // The guest already serves in the other army, and this is named before the limit of
        // armies, which would forbid the order, too.
        Assert.Equal(HeroDuties.Busy, client.AddHero(empty, ArmyRules.Leader, guest, formation: 1));
        // The status is set by hand to try the order on a marching army and reset afterwards,
        // since the steps below need one at home.
        Ask(() => Armies.Of(Anna, army)!.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH);
        Assert.Equal(ArmyRules.Busy, client.RemoveHero(army, position: 4));
        Ask(() => Armies.Of(Anna, army)!.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL);

        client.Ask(ArmyOrders.CS_SUB_MSG_ARMY_REMOVE, TestOrders.RemoveHero(client.City, army, ArmyRules.Leader));
        Assert.Equal([3, guest], client.Answer(ArmyAnswers.SC_SUB_MSG_ARMY_REMOVE)[..2]);
        // Removing the leader dissolves the army, although two other heroes were in it, whereas a
        // leader who just changes places is succeeded. So the city counts 0 of 1 armies.
        client.Ask(ArmyOrders.CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT);
        var counts = client.Answer<ArmyCounts>(ArmyAnswers.SC_SUB_MSG_QUERY_CREATE_ARMIES_COUNT).Cities.Single();
        Assert.Equal((client.City, 0, 1), (counts.City, counts.Armies, counts.MaxArmies));
        // The first hero of an empty army becomes its leader, so the chief ends up at 1 although 4
        // was asked for.
        Assert.Null(client.AddHero(empty, position: 4, chief, formation: 1));
        Assert.Equal(["1 Hero3001"], HeroesIn(empty));
    }

    /// <summary>
    /// The tutorial drags the next hero to position 2, where the archer stood in older worlds. Afterwards, players may
    /// have put her there themselves.
    /// </summary>
    [Theory]
    [InlineData(false, 0, "Hero3001 Hero4003 Hero3002")]
    [InlineData(true, 0, "Hero3001 Hero3002 Hero4003")]
    [InlineData(false, 1011, "Hero3001 Hero3002 Hero4003")]
    public async Task The_archer_of_an_older_world_only_makes_room_before_the_next_hero_joins(
        bool isGuideOver,
        int rewardedTask,
        string expected
    )
    {
        using var folder = new TempFolder();
        // The first server must be closed before the second opens the same folder, so its block
        // ends first. Any move of the archer then happens when the saved world is loaded.
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start, Folder = folder.Path }))
        {
            using var oldClient = TestClient.Settled(server);
            server.Loop.Ask(() =>
            {
                var role = server.Player("Anna").Role;
                role.GuideOver = isGuideOver;
                role.RewardedTasks.Add(new() { TaskId = rewardedTask });
                // Index counts from 0, so the three heroes stand at 1, 2 and 3 as in an older
                // world, with the archer at 2.
                foreach (var (i, hero) in server.Player("Anna").Own<Hero>().Index())
                    hero.ArmyPos = ArmyRules.Leader + i;
            });
        }
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start, Folder = folder.Path }))
            Assert.Equal(
                expected,
                server.Loop.Ask(() =>
                {
                    var army = Armies.Led(server.Player("Anna")).Single();
                    // HeroesOf goes by position, so the order of the names shows whether the
                    // archer has moved behind Hero4003.
                    return string.Join(
                        " ",
                        Armies.HeroesOf(server.Player("Anna"), army).Select(static hero => hero.Config)
                    );
                })
            );
    }

    [Fact]
    public void A_mark_calls_for_another_army_only_while_a_city_has_room()
    {
        Ask(() =>
        {
            // A free hero and a raised limit leave the number of free places as the sole condition
            // under test.
            Heroes.Recruit(Anna, "Hero5001");
            Anna.Role.CreateArmyMaxCounts = 9;
        });
        Assert.True(IsMarkShown());
        Ask(() =>
        {
            foreach (var place in Anna.Own<Army>().Where(static place => !Armies.IsLed(place)))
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
    public void All_armies_come_home_at_once_but_not_out_of_a_fight()
    {
        var army = server.ArmyOf("Anna");
        var (x, y) = server.HomeOf("Anna");
        void SetStatus(ARMY_DYNAMIC_STATUS status) => Ask(() => Armies.Of(Anna, army)!.MoveStatus = status);

        Assert.Null(client.March(army, MarchType.PURPOSE_TYPE_FIGHT, x + 6, y + 8));
        SetStatus(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT);
        Assert.Equal(ArmyRules.Busy, client.Refusal(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED));
        SetStatus(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH);
        Assert.Null(client.Refusal(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED));
        Assert.Empty(HeroesIn(army));
        // The march must be removed and the status cleared along with the heroes; otherwise the
        // empty army would stay on its way.
        Assert.Equal(
            (0, ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL),
            Ask(() => (Anna.Role.Marches.Count, Armies.Of(Anna, army)!.MoveStatus))
        );
        Assert.All(Ask(() => Anna.Own<Hero>().Select(static hero => hero.ArmyUID).ToList()), Assert.Empty);
        Assert.Equal("Army_DismissedLately", client.Refusal(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED));
        server.Clock.Advance(10 * Minute);
        Assert.Empty(HeroesIn(army));
        // A day later the waiting time between two such orders is over, and the next reason shows:
        // no army is left to call.
        server.Clock.Advance(Day);
        Assert.Equal("Army_NobodyToCall", client.Refusal(ArmyOrders.CS_SUB_MSG_FIRE_ALL_ARMY_FORCED));
    }

    [Fact]
    public void Random_army_orders_neither_duplicate_heroes_nor_lose_soldiers()
    {
        Ask(() =>
        {
            // The fixed seed repeats the same orders in each run, so a failure can be reproduced.
            var random = new Random(7);
            foreach (var id in new string[] { "Hero5001", "Hero4001", "Hero3003", "Hero3004" })
                Heroes.Recruit(Anna, id);
            var heroes = Anna.Own<Hero>();
            var armies = Anna.Own<Army>();
            var city = Anna.City(client.City)!;
            var soldiersBefore = CountSoldiers();
            Assert.Equal(300, soldiersBefore);
            for (var i = 0; i < 10_000; i++)
            {
                var hero = heroes[random.Next(heroes.Count)];
                var army = armies[random.Next(armies.Count)];
                var position = random.Next(ArmyRules.Leader, ArmyRules.MaxHeroes + 1);
                // About a third of the rounds clear a position, which may be empty already.
                // Otherwise the hero joins, provided that the hero is free or in this same army;
                // one from another army is passed over in that round.
                if (random.Next(3) == 0)
                    Armies.Leave(Anna, army, position);
                else if (hero.ArmyUID is "" || hero.ArmyUID == army.Uid)
                    Armies.Join(Anna, army, hero, position, formation: random.Next(5));
                Assert.Equal(soldiersBefore, CountSoldiers());
                foreach (var each in armies)
                {
                    var positions = Armies.HeroesOf(Anna, each).Select(static hero => hero.ArmyPos).ToList();
                    Assert.Equal(positions.Distinct(), positions);
                    // Both directions are checked: an army with heroes has a leader in front, and
                    // an empty one isn't led. If an empty one were led, positions[0] would throw.
                    Assert.Equal(positions.Count > 0, Armies.IsLed(each) && positions[0] == ArmyRules.Leader);
                }
            }

            // Heroes outside armies aren't counted, so their soldiers must have gone to the
            // reserves.
            long CountSoldiers() => armies.Sum(static army => army.TotalCount) + Reserves.CountAll(city);
        });
    }

    [Fact]
    public void A_camp_trains_reserves_for_crops_and_returns_half_when_it_is_stopped()
    {
        const BuildType camp = BuildType.BUILD_TYPE_REDIF_INFANTRY;
        Ask(() => server.Build(Anna, camp));
        var price = Troops.CostOf(Recruits.ReserveOf(SoldierClass.Infantry))[0].Each;
        var crop = Crop;

        Assert.Equal("logic_error", Train(10_000)); // more than the camp has room for
        Assert.Null(Train(60));
        Assert.Equal(crop - 60 * price, Crop);
        Assert.Equal("Camp_Busy", Train(1));
        // 60 reserves take two minutes and arrive together: just before the end there are none, a
        // moment later all of them.
        server.Clock.Advance(2 * Minute - 1);
        Assert.Equal(0, FootReserves);
        server.Clock.Advance(1);
        Assert.Equal(60, FootReserves);
        Assert.Equal([(int)camp, 0, 60, client.City], client.Answer(SCBuildConstuct.Trained));

        crop = Crop;
        Assert.Null(Train(100));
        Assert.Null(
            client.Refusal(
                C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_CANCEL,
                new StopTraining { Camp = camp, City = client.City }
            )
        );
        // 100 were paid for and half the price came back, so the loss is that of 50.
        Assert.Equal(crop - 50 * price, Crop);

        string? Train(int count) =>
            client.Refusal(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT, TestOrders.Train(camp, client.City, count));
    }

    [Fact]
    public void Reserves_fill_the_ranks_and_only_those_who_exist_are_paid_for()
    {
        var army = server.Arm("Anna", soldiers: 10);
        var hero = Ask(() => Armies.HeroesOf(Anna, Armies.Led(Anna).Single()).First().Uid);
        Assert.Equal(Recruits.NobodyCanJoin, Fill(90));

        Ask(() => Reserves.Add(Anna.City(client.City)!, SoldierClass.Infantry, 60));
        var crop = Crop;
        // 1000 are asked for but 60 exist: the hero goes from 10 to 70 soldiers, and crops are
        // taken for 60.
        Assert.Null(Fill(1000));
        Assert.Equal(0, FootReserves);
        Assert.Equal(70, Ask(() => Heroes.Of(Anna, hero)!.SoldierCount));
        Assert.Equal(crop - 60 * Troops.CostOf(Spearmen)[0].Each, Crop);

        string? Fill(int count) =>
            client.Refusal(ArmyOrders.CS_SUB_MSG_ARMY_RECRUIT, TestOrders.Fill(army, (hero, count)));
    }

    long Crop => Ask(() => Purse.Resource(Anna, Purse.Crop));

    long FootReserves => Ask(() => Reserves.Count(Anna.City(Anna.Role.MainCityUID)!, SoldierClass.Infantry));

    [Fact]
    public void A_saved_formation_stands_up_again_with_everybody_who_is_free()
    {
        var (army, empty) = Ask(() =>
            (Armies.Led(Anna).Single().Uid, Anna.Own<Army>().First(static army => !Armies.IsLed(army)).Uid)
        );
        Assert.Equal(
            "ErrorCode21109", // "This name is not allowed. Use only letters, digits…"
            client.Refusal(SavedArmyOrders.Save, new SaveArmy { Name = "<b>Mine</b>", Army = army })
        );
        Assert.Null(client.Refusal(SavedArmyOrders.Save, new SaveArmy { Name = "Mine", Army = army }));
        var saved = Ask(() => Anna.Role.SavedArmies.Single().FormationUid);

        // The army is loaded into the empty place, not where it was saved, so the first army still
        // counts against the limit until it is dissolved.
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
        // A hero in office can't join. The order then answers that somebody is missing, yet the
        // others stand up: Hero4003 takes the lead at 1 and Hero3002 keeps position 5.
        Ask(() => Anna.Own<Hero>().First().SumState = HeroAssistDef.SumState.SS_TAKEOFFICE);
        Assert.Equal("Army_SavedMissing", Load());
        Assert.Equal(["1 Hero4003", "5 Hero3002"], HeroesIn(empty));
        // The hero has learned another formation of the same kind since the army was saved, so the army uses that one.
        const int wedge = 2;
        const int boarsHead = 21;
        Assert.Equal(
            boarsHead,
            Ask(() =>
            {
                var loaded = Armies.Of(Anna, empty)!;
                // The hero now knows formations 1 and 21 but not 2, so asking for the wedge must
                // give 21.
                Armies.HeroesOf(Anna, loaded).First().FormationID = $"1,{boarsHead}";
                Armies.Lead(Anna, loaded, wedge);
                return loaded.Formation;
            })
        );
        Assert.Null(client.Refusal(SavedArmyOrders.Delete, saved));
        Assert.Empty(Ask(() => Anna.Role.SavedArmies.ToList()));
    }
}
