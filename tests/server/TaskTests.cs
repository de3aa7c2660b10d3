/*
 * Follows the tasks of one player, Anna, from being given to being paid. Things happen either
 * through orders of the client or by telling server.Events directly, and At then reads the state
 * and the count of a task. The base class supplies Ask, which runs code on the player's data,
 * together with server, client and Anna. Task numbers refer to rows of TaskMainConfig, so the
 * expected counts depend on that table. Some tests write tasks or rewarded tasks by hand to reach
 * a later point of the game at once.
 */
using Server.Features;
using Server.World;

/// <summary>Tests that tasks are given to players, count what happens, and pay once.</summary>
public sealed class TaskTests : PlayerTest
{
    const TaskStatusTypes Doing = TaskStatusTypes.TASK_STATUS_DOING;
    const TaskStatusTypes Done = TaskStatusTypes.TASK_STATUS_CANSUBMIT;
    /// <summary>
    /// The task numbers are IDs in TaskMainConfig. The second task is given when the first is paid.
    /// </summary>
    const int FirstTask = 1003;
    const int SecondTask = 1001;
    const int RecruitTask = 1005;
    const BuildType Castle = BuildType.BUILD_TYPE_CASTLE;
    const int CastlePlot = 1;

    /// <summary>
    /// Returns the state of a task and how much has been counted for it, or null if the player doesn't have the task.
    /// </summary>
    (TaskStatusTypes State, string Now)? At(int task) =>
        Ask(() =>
            Anna.Role.Tasks.Find(other => other.TaskId == task) is { } row
                ? (row.State, row.CurrentValues)
                : ((TaskStatusTypes, string)?)null
        );

    long Copper => Ask(() => Purse.Money(Anna, Purse.Copper).Value);

    [Fact]
    public void A_task_is_done_by_the_work_and_paid_once_and_the_next_one_follows()
    {
        Assert.Equal((Doing, "0"), At(FirstTask));
        Assert.Null(At(SecondTask));
        // The side tasks must be possible in a new city. It has no market yet, for example, so nothing can be
        // exchanged.
        Assert.All(
            Ask(() =>
                Anna
                    .Role.Tasks.Where(static task => task.Type == TaskKind.Branch)
                    .Select(static row => row.TaskId)
                    .ToList()
            ),
            static sideTask =>
                Assert.Equal(TaskCriteria.Build, GameTables.Get<TaskMainConfig>().Find(sideTask)!.CriteriaType)
        );
        var copperBefore = Copper;
        // Submitting before the work is done must pay nothing.
        client.Ask(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, FirstTask);
        Assert.Null(client.Refusal(BuildOperteType.Build, TestOrders.Building(Castle, CastlePlot, client.City)));
        // Long enough for the castle to be finished.
        server.Clock.Advance(10 * Minute);
        Assert.Equal((Done, "1"), At(FirstTask));
        // Finishing the work pays nothing either. The reward needs the submission that follows.
        Assert.Equal(copperBefore, Copper);

        client.Ask(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, FirstTask);
        Assert.Equal([FirstTask], client.Answer(SC_TaskSubMsg.SC_TASK_SUB_SUBMIT_SUCCESS));
        var copperAfter = Copper;
        Assert.True(copperAfter > copperBefore);
        // The paid task is gone from the list, and the next one starts at zero.
        Assert.Equal((null, (Doing, "0")), (At(FirstTask), At(SecondTask)!.Value));
        // The task is submitted twice more. The result of the second call is ignored, because only
        // the unchanged copper matters.
        client.Ask(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, FirstTask);
        client.Refusal(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, FirstTask);
        Assert.Equal(copperAfter, Copper);
    }

    /// <summary>Amounts are added up to the number that the task asks for, and not beyond it.</summary>
    [Fact]
    public void Amounts_are_added_up()
    {
        Ask(() =>
        {
            // The task is put in by hand with a goal of 50. Goal and count are stored as text.
            Anna.Role.Tasks.Add(
                new()
                {
                    TaskId = RecruitTask,
                    Type = TaskKind.Main,
                    State = Doing,
                    CurrentValues = "0",
                    TotalValues = "50",
                }
            );
            server.Events.Tell(Anna, GameEvent.Trained, (int)SoldierClass.Infantry, amount: 30);
        });
        Assert.Equal((Doing, "30"), At(RecruitTask));
        // 30 + 30 would be 60, but the count stops at the goal of 50, and the task is done.
        Ask(() => server.Events.Tell(Anna, GameEvent.Trained, (int)SoldierClass.Infantry, amount: 30));
        Assert.Equal((Done, "50"), At(RecruitTask));
    }

    /// <summary>
    /// Work that was done before a task was given counts for it. Some tasks only count the work of the same day.
    /// </summary>
    [Theory]
    [InlineData(1007, GameEvent.WonInTavern, "", 1, "1", "1")]
    [InlineData(1014, GameEvent.Taxed, "Copper", 500, "1", "1")]
    [InlineData(1016, GameEvent.Bought, "MarketGoods", 1, "1", "1")]
    [InlineData(1016, GameEvent.Bought, "ShopExploit", 1, "0", "0")]
    [InlineData(1021, GameEvent.FieldTaken, "2", 1, "1", "1")]
    [InlineData(5005, GameEvent.FieldTaken, "2", 1, "0", "0")]
    [InlineData(3043, GameEvent.Trained, "0", 60, "60", "0")]
    public void Work_done_before_a_task_was_given_counts(
        int task,
        GameEvent what,
        string id,
        int amount,
        string now,
        string nextDay
    )
    {
        // The event comes before the task is in the list. For 3043, the 60 count today and are 0
        // the next day, while 1007 still has its 1. Task 5005 ignores the earlier work altogether,
        // and 1016 counts a purchase of MarketGoods but not one of ShopExploit.
        Ask(() => server.Events.Tell(Anna, what, id, amount));
        Assert.Equal(now, Begun());
        server.Clock.Advance(Day);
        Assert.Equal(nextDay, Begun());

        // Gives the player the asked task anew and returns the count it starts with. With the
        // others marked as rewarded, it is the one left to be given. The lookup at the end fails
        // if the server didn't give it.
        string Begun() =>
            Ask(() =>
            {
                // Mark all other tasks as done.
                var tasks = Anna.Role.Tasks;
                var rewarded = Anna.Role.RewardedTasks;
                // Without this, the second call could find the row of the first call with its old
                // count.
                tasks.Clear();
                foreach (var other in GameTables.Get<TaskMainConfig>().Rows.Where(row => row.ID != task))
                    rewarded.Add(new() { TaskId = other.ID });
                // Tasks are handed out when the player enters.
                server.Events.Tell(Anna, GameEvent.Entered);
                server.Events.Tell(Anna, GameEvent.DayBegun, "", amount: 7);
                return tasks.Find(row => row.TaskId == task)!.CurrentValues;
            });
    }

    /// <summary>
    /// Also tests kinds of tasks that the content doesn't use yet. A new row in the table must be enough to use them.
    /// </summary>
    [Fact]
    public void Tasks_of_all_kinds_are_counted()
    {
        // Prepares the player so that many of the cases below come in pairs: a goal that is just
        // reached, and one that is just missed.
        Ask(() =>
        {
            var hero = Anna.Own<Hero>()[0];
            // A hero who evolved once, leads 100 spearmen of level 7, and has four stars.
            hero.Config = "Hero5101";
            hero.Color = 4;
            // Read together with the four stars: "4:6" is met, but "5:6" asks for a fifth star.
            hero.Skill = "1:6";
            // Type 1107 is the only one left, so level 7 meets "4:7" but not "4:8".
            hero.SoldierTypes.Clear();
            hero.SoldierTypes.Add(new() { LevelType = 1107 });
            var army = Armies.Led(Anna).First();
            // ArmySize is met for 100 and not for 101.
            army.TotalCount = 100;
            // The increments become 10, 20, 30 and 40. AllYields expects their sum, 100, and Yield
            // expects 40.
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Purse.Stock(Anna, kind).Increment = kind * 10;
            // The end lies one day ahead, so the card is still valid. It meets HoldCard "2" but
            // not "1".
            Anna.Role.QuarterCardEndDate = server.Clock.LocalTime.Date.AddDays(1).ToOADate();
            // The events from here on add to the player's totals, which serve the kinds of tasks
            // that can't be read from the present state.
            server.Events.Tell(Anna, GameEvent.SmallTreasureTaken, "21", amount: 3);
            server.Events.Tell(Anna, GameEvent.LessonTaken, "Atk", amount: 5);
            server.Events.Tell(Anna, GameEvent.PutTogether, 4);
            // These 5 must not count as rare fields, or the case "-1:5" would be met. The 4 on
            // gold do count and meet "-1:4".
            server.Events.Tell(Anna, GameEvent.FieldTaken, "2", amount: 5);
            server.Events.Tell(Anna, GameEvent.FieldTaken, GreatPlaces.Gold, amount: 4);
            server.Events.Tell(Anna, GameEvent.FamousCityTaken, "", amount: 6);
            server.Events.Tell(Anna, GameEvent.FortRaised, (int)CityType.CONF_CITY_TYPE_FORT, amount: 2);
            // StormGold has no goal in its text and returns the amount itself, 700.
            server.Events.Tell(Anna, GameEvent.AllianceLandTaken, GreatPlaces.Gold, amount: 700);
            server.Events.Tell(Anna, GameEvent.WarFought, "", amount: 120);
            // In a task, -1 stands for any value, so "6:-1:4" is met by these four. "6:12:5" asks
            // for one more, and "6:1:1" must not take 12 for 1.
            server.Events.Tell(Anna, GameEvent.GuardBeaten, "6:12", amount: 4);
            // HaveCities is met for "3" and for the list "2,3", though not for "2" alone, so one
            // match in a list is enough.
            Anna.Role.ExtraCities.Add(new() { CityUid = "C9" });
            // ArenaRank asks for more than its number: region 3 meets "2" but not "3".
            Anna.Role.ArenaRegion = 3;
        });
        (int Kind, string Info, int Has)[] cases =
        [
            (TaskCriteria.ArmySize, "100", 1),
            (TaskCriteria.ArmySize, "101", 0),
            (TaskCriteria.Yield, "", 40),
            (TaskCriteria.AllYields, "", 100),
            (TaskCriteria.KnowSoldiers, "-1:11", 1),
            (TaskCriteria.KnowSoldiers, "Hero5101:21", 0),
            (TaskCriteria.SkillOfStars, "4:6", 1),
            (TaskCriteria.SkillOfStars, "5:6", 0),
            (TaskCriteria.SoldiersOfStars, "4:7", 1),
            (TaskCriteria.SoldiersOfStars, "4:8", 0),
            (TaskCriteria.HoldCard, "2", 1),
            (TaskCriteria.HoldCard, "1", 0),
            (TaskCriteria.Evolve, "1:1", 1),
            (TaskCriteria.Evolve, "2:0", 1),
            (TaskCriteria.Evolve, "2:1", 0),
            (TaskCriteria.TreasureOfKind, "21:3", 1),
            (TaskCriteria.TreasureOfKind, "-1:4", 0),
            (TaskCriteria.TakeLesson, "5", 1),
            (TaskCriteria.TakeLesson, "6", 0),
            (TaskCriteria.PutTogether, "", 1),
            (TaskCriteria.TakeRareField, "-1:4", 1),
            (TaskCriteria.TakeRareField, "-1:5", 0),
            (TaskCriteria.TakeGreatCity, "6", 1),
            (TaskCriteria.TakeGreatCity, "7", 0),
            (TaskCriteria.HaveCities, "3", 1),
            (TaskCriteria.HaveCities, "2", 0),
            (TaskCriteria.HaveCities, "2,3", 1),
            (TaskCriteria.ArenaRank, "2", 1),
            (TaskCriteria.ArenaRank, "3", 0),
            (TaskCriteria.RaiseFort, "121:2", 1),
            (TaskCriteria.RaiseFort, "121:3", 0),
            (TaskCriteria.TakeGold, "", 1),
            (TaskCriteria.StormGold, "", 700),
            (TaskCriteria.ExploitInWar, "100", 1),
            (TaskCriteria.ExploitInWar, "200", 0),
            (TaskCriteria.BeatGuards, "6:-1:4", 1),
            (TaskCriteria.BeatGuards, "6:12:5", 0),
            (TaskCriteria.BeatGuards, "6:1:1", 0),
        ];
        // TaskProgress.Of answers from the present state and returns null for kinds that are
        // counted by events. Those are then looked up in the totals, under the event that
        // EventsFor names. A kind that neither of them knows fails here. Assert.All goes through
        // all cases and reports the failing ones together.
        Assert.All(cases, asked =>
            Assert.Equal(
                asked.Has,
                Ask(() =>
                    TaskProgress.Of(Anna, new(asked.Kind, asked.Info), server.Clock)
                    ?? Totals.Of(Anna, TaskProgress.EventsFor(new(asked.Kind, asked.Info))!.Value)
                )
            )
        );
    }

    /// <summary>Tasks for growth and conquest continue beside the main tasks, a few at a time.</summary>
    [Fact]
    public void A_conquest_task_counts_fields_pays_once_and_is_followed_by_the_next()
    {
        const int fields = 5002;
        const int next = 5006;
        Assert.Equal((Doing, "0"), At(fields));
        Assert.Null(At(next));
        // Nine fields are taken, but the task needs four, and its count stops there.
        Ask(() =>
        {
            for (var i = 0; i < 9; i++)
                server.Events.Tell(Anna, GameEvent.FieldTaken, "2", amount: 1);
        });
        Assert.Equal((Done, "4"), At(fields));
        var reservesBefore = FootReserves;
        // The second submission isn't refused, but it changes nothing: the reserves have grown by
        // 60 only once. The next task starts at 0, although nine fields were taken before it was
        // given.
        for (var times = 0; times < 2; times++)
        {
            Assert.Null(client.Refusal(CS_TaskSubMsg.CS_TASK_SUB_SUBMIT, fields));
            Assert.Equal((null, (Doing, "0")), (At(fields), At(next)!.Value));
            Assert.Equal(reservesBefore + 60, FootReserves);
        }
    }

    /// <summary>Without this limit, a player who is alone on a server could never continue.</summary>
    [Fact]
    public void The_task_to_join_an_alliance_stops_blocking_others_after_a_day()
    {
        const int join = 1022;
        const int next = 1015;
        Ask(() =>
        {
            // ToList makes a copy first, because removing rows from the table while running
            // through it would break the loop.
            foreach (var task in Anna.Role.Tasks.Where(static task => task.Type == TaskKind.Main).ToList())
                task.Table.Remove(task);
            // Marks the main tasks before the one to join as paid. This relies on the order of the
            // rows, because TakeWhile stops at the first row with that ID.
            foreach (
                var row in GameTables
                    .Get<TaskMainConfig>()
                    .Rows.Where(static row => row.Type == TaskKind.Main)
                    .TakeWhile(static row => row.ID != join)
            )
                Anna.Role.RewardedTasks.Add(new() { TaskId = row.ID });
            // Now the task to join is given, and the one after it has to wait.
            server.Events.Tell(Anna, GameEvent.Entered);
        });
        Assert.Equal(((Doing, "0"), null), (At(join)!.Value, At(next)));
        server.Clock.Advance(Day);
        // The player enters again after the day, so that tasks are handed out once more. The task
        // to join stays open beside the next one.
        Ask(() => server.Events.Tell(Anna, GameEvent.Entered));
        Assert.Equal(((Doing, "0"), Doing), (At(join)!.Value, At(next)!.Value.State));
    }

    /// <summary>
    /// A player who has already built more gets the rewards, and still has as many open tasks as others.
    /// </summary>
    [Fact]
    public void Finished_tasks_take_no_place_from_open_ones()
    {
        const int openTasks = 3;
        var states = Ask(() =>
        {
            // Levels and camps are written directly, without orders, so the Built event further
            // down has to tell the tasks about them.
            var buildings = Anna.City(client.City)!.Buildings;
            foreach (var building in buildings)
                building.Level = 5;
            foreach (
                var (plot, camp) in new[]
                {
                    (16, BuildType.BUILD_TYPE_REDIF_CAVALRY),
                    (15, BuildType.BUILD_TYPE_REDIF_ARCHER),
                }
            )
                buildings.Add(
                    new()
                    {
                        ChunkId = plot,
                        AreaId = 1,
                        BuildingType = camp,
                        Level = 1,
                    }
                );
            server.Events.Tell(Anna, GameEvent.Built, (int)Castle, amount: 5);
            // Only side tasks about buildings are looked at, because others would change the
            // numbers.
            return Anna
                .Role.Tasks.Where(static task => task.Type == TaskKind.Branch)
                .Where(static task => TaskProgress.IsBuilding(GameTables.Get<TaskMainConfig>().Find(task.TaskId)!))
                .Select(static task => task.State)
                .ToList();
        });
        Assert.Equal(openTasks, states.Count(static state => state == Doing));
        // How many tasks are finished depends on the rows of the table, so only a range is
        // checked.
        Assert.InRange(states.Count(static state => state == Done), 2, 9);
    }

    [Fact]
    public void An_exchange_task_swaps_goods_once()
    {
        const int task = 2041;
        const string good = "Exp1001";
        // The details of the row hold how many goods are given away and what may come back for
        // them.
        var offer = ExchangeTask.Read(GameTables.Get<TaskMainConfig>().Find(task)!.Details.Text)!;
        Ask(() =>
        {
            Anna.Role.Tasks.Add(
                new()
                {
                    TaskId = task,
                    Type = TaskKind.Branch,
                    State = Doing,
                    CurrentValues = "0",
                    TotalValues = "1",
                }
            );
            // Leaves the player with exactly one too few, so the first try must fail and a single
            // further item is enough.
            Bag.Take(Anna, good, Bag.Count(Anna, good));
            Bag.Add(Anna, good, offer.Count - 1);
        });
        var goodsBefore = Held();
        Assert.NotNull(client.Refusal(CS_TaskSubMsg.CS_TASK_SUB_EXCHANGE, task));
        // A refused exchange takes nothing and doesn't count.
        Assert.Equal(goodsBefore, Held());
        Assert.Equal((Doing, "0"), At(task));
        Ask(() => Bag.Add(Anna, good, 1));
        Assert.Null(client.Refusal(CS_TaskSubMsg.CS_TASK_SUB_EXCHANGE, task));
        Assert.Equal((Done, "1"), At(task));
        var goodsAfter = Held();
        Assert.Equal(0, goodsAfter[good]);
        // Exactly one of the possible outcomes was handed over, in its full number. Single fails
        // for none and for two.
        Assert.Single(offer.Outcomes, outcome => goodsAfter[outcome.Good] == goodsBefore[outcome.Good] + outcome.Count);
        // The result is ignored. What matters is that a second exchange moves no goods.
        client.Refusal(CS_TaskSubMsg.CS_TASK_SUB_EXCHANGE, task);
        Assert.Equal(goodsAfter, Held());

        // Counts the good that is given and all possible outcomes. ToDictionary throws on a
        // duplicate key, so the outcomes must differ from each other and from that good.
        Dictionary<string, int> Held() =>
            Ask(() =>
                offer
                    .Outcomes.Select(static outcome => outcome.Good)
                    .Append(good)
                    .ToDictionary(static id => id, id => Bag.Count(Anna, id))
            );
    }

    /// <summary>
    /// The reserves of infantry in Anna's city, to which the conquest task adds its reward.
    /// </summary>
    long FootReserves => Ask(() => Reserves.Count(Anna.City(client.City)!, SoldierClass.Infantry));

    /// <summary>A task that can't be counted would stop every player who reaches it.</summary>
    [Fact]
    public void Every_task_of_the_content_can_be_done()
    {
        // Fleets complete the tasks to sail to a trade house, and an order those to give items. Leave both out here.
        var stuck = GameTables
            .Get<TaskMainConfig>()
            .Rows.Where(row =>
                row.CriteriaType != TaskCriteria.SailToHouse
                && row.CriteriaType != TaskCriteria.GiveItems
                && Ask(() => TaskProgress.Of(Anna, row.Details, server.Clock)) is null
                && TaskProgress.EventsFor(row.Details) is null
            );
        // A row is stuck if neither the present state nor an event can count it. The query runs
        // only now, while Empty reads it, and a failure lists the IDs of the stuck rows.
        Assert.Empty(stuck.Select(static row => row["ID"]));
    }
}
