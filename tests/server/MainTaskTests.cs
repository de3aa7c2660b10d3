/*
 * Plays the main tasks in the order of their table, with one client and a clock that moves when
 * the test moves it. In each round the loop checks that the server has opened the expected task,
 * lets Work fulfil it if necessary, and submits it, which opens the next one. Work sends the
 * orders that a real client would send, and Raise handles buildings together with everything that
 * they require. The local functions share the world, the player and the city, and read the
 * server's state through Now, inside its loop. Rounds build on each other, so soldiers, heroes and
 * buildings from early tasks are still there for later ones.
 */
using Server.World;

/// <summary>Tests that players can do the main tasks in their order.</summary>
public sealed class MainTaskTests
{
    /// <summary>
    /// The task is fulfilled but not yet submitted.
    /// </summary>
    const TaskStatusTypes Done = TaskStatusTypes.TASK_STATUS_CANSUBMIT;
    const BuildType Castle = BuildType.BUILD_TYPE_CASTLE;

    /// <summary>
    /// Plays the main tasks of the first week. The player never gets more resources than the stores can hold, and no
    /// task may need something that only comes later.
    /// </summary>
    [Fact]
    public async Task A_new_player_can_do_one_main_task_after_the_other()
    {
        const int firstLand = 1021;
        const int lastOfWeek = 1027;
        const int castleOfWeek = 8;
        // With flat places, any tile near the city is a crop field of level 1, so the test needn't
        // search for a target.
        await using var world = new LocalServer(
            new()
            {
                FixedTime = TestClock.Start,
                Places = new FlatPlaces { Resource = (Purse.Crop, Level: 1) },
            }
        );
        using var player = TestClient.Settled(world);
        var city = player.City;
        Player Lord() => world.Player("Anna");
        T Now<T>(Func<Player, T> read) => world.Loop.Ask(() => read(Lord()));
        // Returns null when the server accepts the order, and otherwise the reason for its
        // refusal.
        string? Do(Order order, params object[] about) => player.Refusal(order, about);
        string Army() => Now(static lord => Armies.Led(lord).First().Uid);
        // A building that doesn't exist yet counts as level 0, so Raise can treat its construction
        // like any other step.
        int LevelOf(BuildType type) =>
            Now(lord => lord.City(city)!.Buildings.Find(building => building.BuildingType == type)?.Level ?? 0);
        var begun = world.Clock.Now;

        foreach (var task in GameTables.Get<TaskMainConfig>().Rows.Where(static row => row.Type == TaskKind.Main))
        {
            var id = task.ID;
            // Both conditions must hold. If the castle is still at level 7 after task 1027, the
            // test goes on with later tasks until one of them has raised it to 8.
            if (id > lastOfWeek && LevelOf(Castle) == castleOfWeek)
                break;
            // Single fails if the server has no main task open, or several at once.
            Assert.Equal(
                id,
                Now(static lord => lord.Role.Tasks.Single(static task => task.Type == TaskKind.Main).TaskId)
            );
            // Earlier work may have fulfilled a task already, for example when a building was
            // raised as a requirement of another one.
            if (StateOf(id) != Done)
                Work(task);
            Assert.True(StateOf(id) == Done, $"task {id} cannot be done");
            // The answer isn't checked here. If the server didn't accept this, the next round
            // would find the old task still open.
            Do(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, id);
            if (id == firstLand)
                Assert.InRange(world.Clock.Now - begun, 0, Hour);
            // The side tasks must not ask for a building that the castle's level forbids, either.
            var sideTasks = Now(static lord =>
                lord.Role.Tasks.Where(static task => task.Type == TaskKind.Branch)
                    .Select(static task => task.TaskId)
                    .ToList()
            );
            Assert.All(sideTasks, branch =>
            {
                // Side tasks of other kinds are skipped. With a castle of level 3, a side task
                // that asks for a building of level 4 would fail here.
                if (GameTables.Get<TaskMainConfig>().Find(branch) is { } row && row.CriteriaType == TaskCriteria.Build)
                    Assert.InRange(row.Details.Number("level"), 1, LevelOf(Castle));
            });
        }

        TaskStatusTypes StateOf(int task) => Now(lord => lord.Role.Tasks.Find(row => row.TaskId == task)!.State);

        // Does what a task asks for.
        void Work(TaskMainConfig task)
        {
            // A kind of task that is missing here does nothing, and the check after Work then
            // names the task that cannot be done.
            switch (task.CriteriaType)
            {
                case TaskCriteria.Build:
                    Raise((BuildType)task.Details.Number("building"), task.Details.Number("level"));
                    break;
                case TaskCriteria.TakeField:
                    var (x, y) = Now(static lord =>
                        (Armies.Led(lord).First().ReturnX, Armies.Led(lord).First().ReturnZ)
                    );
                    Assert.Null(player.March(Army(), MarchType.PURPOSE_TYPE_FIGHT, x + 5, y));
                    // Five minutes cover the march and the fight. The short steps let the server
                    // handle one stage after the other.
                    world.PassTime(5 * Minute, step: Minute);
                    break;
                case TaskCriteria.JoinAlliance:
                    Assert.Null(
                        Do(AllianceOrders.CS_GUILD_CREATE, new FoundAlliance { Name = "Owls", ShortName = "OWL" })
                    );
                    break;
                case TaskCriteria.FreeRegion:
                    Assert.Null(
                        player.Refusal(
                            CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA,
                            TestOrders.AttackRegion(task.Details.Number("region"), Army(), city)
                        )
                    );
                    world.Clock.Advance(Minute);
                    break;
                case TaskCriteria.HeroLevel:
                    // Uses up all cards of both kinds, and skips a kind that the player doesn't
                    // have, because an order for no cards proves nothing.
                    foreach (var card in new string[] { "Exp1001", "Exp1002" })
                        if (Now(lord => Bag.Count(lord, card)) is > 0 and var count)
                            Assert.Null(
                                Do(
                                    HeroOrders.CS_SUB_MSG_LEVEL_UP_EXP,
                                    new UseExperienceCards
                                    {
                                        Hero = First().Uid,
                                        Resource = Purse.Crop,
                                        Card = card,
                                        CardCount = count,
                                    }
                                )
                            );
                    break;
                case TaskCriteria.Recruit:
                    // The answers to both orders are ignored, because the state of the task shows
                    // whether the hero was won.
                    Do(
                        PubOrders.C2S_SUB_MSG_REFRESH,
                        new SendPubLetter { Place = CARD_PACK_SOURCE.CARD_PACK_NEW_HAND, Letter = 1 }
                    );
                    Do(PubOrders.C2S_SUB_MSG_INTERACT, new TalkToGuest { Seat = 2, Topic = PubRules.Oath });
                    break;
                case TaskCriteria.Train:
                    Assert.Null(
                        player.Refusal(
                            C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT,
                            TestOrders.Train(BuildType.BUILD_TYPE_REDIF_INFANTRY, city, task.TotalCount)
                        )
                    );
                    world.Clock.Advance(10 * Minute);
                    break;
                case TaskCriteria.Tax:
                    Assert.Null(Do(TaxationOrders.C2S_SUB_MSG_TAXATION, (int)TAXATION_TYPE.TAXATION_TYPE_FREE));
                    break;
                case TaskCriteria.HeroesOfArmy:
                    // Heroes without an army have an empty id here. First throws if no hero is
                    // free, so earlier tasks must have brought enough of them.
                    var free = Now(static lord => lord.Own<Hero>().First(static hero => hero.ArmyUID == "").Uid);
                    Assert.Null(player.AddHero(Army(), position: 2, free));
                    break;
                case TaskCriteria.BuyInMarket:
                    world.Clock.Advance(1);
                    Assert.Null(Do(MarketOrders.C2S_SUB_MSG_MARKET_BUY, new BuyMarketGoods { City = city, Row = 0 }));
                    break;
                case TaskCriteria.GainStar:
                    var star = new AddStar { Hero = First().Uid, Card = Heroes.StarCard("Hero3001")! };
                    Assert.Null(Do(HeroOrders.CS_SUB_MSG_STAGE_UP, star));
                    break;
            }
        }

        Hero First() => Now(static lord => lord.Own<Hero>().First(static hero => hero.Config == "Hero3001"));

        // Raises what a level needs first, and then the building itself, with full stores if necessary.
        void Raise(BuildType type, int level)
        {
            // The level is read again in each round, because each round adds one level. From 3 to
            // 5, the first round uses the row of level 4 and the second that of level 5.
            while (LevelOf(type) < level)
            {
                var step = GameTables
                    .Get<InnerCityLevelupConfig>()
                    .Rows.Single(row => row.BuildType == type && row.Level == LevelOf(type) + 1);
                // Requirements can have requirements of their own, so this calls itself until all
                // of them are met.
                foreach (var (needed, least) in step.PreBuild)
                    Raise(needed, (int)least);
                var plot = CityLand.Plots().First(row => row.BuildTypeList.Contains(type)).ChunkID;
                // The first attempt uses what the player has earned. Only a lack of resources
                // leads to a gift and a second attempt.
                if (
                    player.Refusal(BuildOperteType.Build, TestOrders.Building(type, plot, city))
                    == BuildingRules.NeedsResources
                )
                {
                    // This is more than stores hold, so it fills them to the brim. A price above
                    // their capacity would still fail in the second attempt.
                    Now(static lord =>
                        Enumerable.Range(1, Purse.Kinds).Sum(kind => Purse.Give(lord, kind, long.MaxValue / 2))
                    );
                    Assert.Null(player.Refusal(BuildOperteType.Build, TestOrders.Building(type, plot, city)));
                }
                // Lets the construction finish, so that the next look at the level sees the
                // result.
                world.Clock.Advance(step.Time);
            }
        }
    }
}
