using Server.Features;
using Server.World;

/// <summary>Tests of what armies do on the map apart from fighting.</summary>
public sealed class ArmyWorkTests : PlayerTest
{
    const int Level = 2;
    const int Infantry = (int)ResType.CITY_RESOURCE_TYPE_REDIF_INFANTRY;

    readonly string army;
    readonly (int X, int Y) home;
    readonly (int X, int Y) field;

    public ArmyWorkTests()
        : base(
            new()
            {
                Places = new FlatPlaces { Resource = (Purse.Crop, Level) },
                FixedTime = TestClock.Start,
            }
        )
    {
        (army, home) = Ask(() => (Army.Uid, (Army.ReturnX, Army.ReturnZ)));
        field = (home.X + 4, home.Y + 4);
        Ask(() => Fields.Take(server, Anna, field.X, field.Y));
    }

    Army Army => Armies.Led(Anna).First();

    /// <summary>Returns how much has been counted for tasks of a kind.</summary>
    /// <param name="task">One of <see cref="TaskCriteria"/>.</param>
    /// <param name="details">What the task asks for, as in the table of tasks.</param>
    long CountFor(int task, string details = "") =>
        Ask(() => Totals.Of(Anna, TaskProgress.EventsFor(new(task, details))!.Value));

    ARMY_DYNAMIC_STATUS Status() => Ask(() => Army.MoveStatus);

    string? Send(MarchType purpose, (int X, int Y) to, int rounds = 0) =>
        client.March(army, purpose, to.X, to.Y, rounds: rounds);

    [Fact]
    public void Collecting_needs_enough_heroes_and_is_limited_each_day()
    {
        Assert.Equal(MarchRefusals.TooFewHeroes, Send(MarchType.PURPOSE_TYPE_COLLECT, field));
        Ask(() =>
        {
            Anna.Role.CreateArmyMaxCounts = 1;
            Anna.FillFirstArmy();
        });
        var cropBefore = Ask(() => Purse.Resource(Anna, Purse.Crop));
        Assert.Null(Send(MarchType.PURPOSE_TYPE_COLLECT, field));
        server.PassTime(Minute);
        Assert.Equal(
            (ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_COLLECT, 1),
            Ask(() => (Army.MoveStatus, Anna.Role.TileWorks.Count))
        );
        server.PassTime(700);
        Assert.Equal(
            (ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL, 1),
            Ask(() => (Army.MoveStatus, Anna.Role.FinishedTileWorks.Count))
        );
        Assert.InRange(Ask(() => Purse.Resource(Anna, Purse.Crop)) - cropBefore, 50, 1000);

        // Tasks that ask for a search near home must count this search.
        Assert.Null(Send(MarchType.PURPOSE_TYPE_SEARCH, (home.X + 6, home.Y + 6)));
        server.PassTime(20 * Minute);
        Assert.Equal((1, 1), (CountFor(TaskCriteria.SearchArea, "0"), CountFor(TaskCriteria.SearchProvince, "0")));

        Ask(() =>
        {
            const int maxPerDay = 30;
            for (var finished = 1; finished < maxPerDay - 1; finished++)
                Anna.Role.FinishedTileWorks.Add(new() { Type = CollectType.CT_COLLECT });
            return Anna.Role.Marches.Add(
                new()
                {
                    ArmyUid = "A2",
                    Purpose = MarchType.PURPOSE_TYPE_COLLECT,
                    Arrival = long.MaxValue,
                }
            );
        });
        // The last collection of the day is reserved for the army that is already on its way.
        Assert.Equal("March_EnoughToday", Send(MarchType.PURPOSE_TYPE_COLLECT, field)); // "Your armies can't do this…"
        Ask(() => Anna.Role.Marches.Clear());
        server.Clock.Advance(Day);
        Assert.Null(Send(MarchType.PURPOSE_TYPE_COLLECT, field));
    }

    [Fact]
    public void An_army_called_back_from_training_keeps_the_experience_of_finished_rounds()
    {
        Assert.Equal(MarchRefusals.TooTiredToTrain, Send(MarchType.PURPOSE_TYPE_TRAIN, field));
        Assert.Null(Send(MarchType.PURPOSE_TYPE_TRAIN, field, rounds: 3));
        Assert.Equal(70, Ask(() => Armies.StaminaOf(Anna, Army)));
        server.PassTime(Minute);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DRILL, Status());
        server.PassTime(5 * Minute);
        Assert.Null(client.CallHome(army));
        var (level, experience) = Ask(() =>
            (Armies.HeroesOf(Anna, Army).First().Level, Armies.HeroesOf(Anna, Army).First().Exp)
        );
        Assert.True(level > 1 || experience > 0);
        Assert.Equal(0, Ask(() => Anna.Role.FinishedTileWorks.Count));
    }

    [Fact]
    public void An_army_sweeps_by_itself_until_it_is_tired()
    {
        server.Arm("Anna", soldiers: 2000);
        Assert.Null(Send(MarchType.PURPOSE_TYPE_AUTO_SAODANG, field));
        server.PassTime(10 * Minute);
        Assert.Equal(
            (ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL, 0),
            Ask(() => (Army.MoveStatus, Anna.Role.StandingOrders.Count))
        );
        Assert.InRange(Ask(() => Armies.StaminaOf(Anna, Army)), 0, 19);
        Assert.Contains($"March_NoMore#{field.X},{field.Y},@,March_Tired", client.ReadNews());
        var sweeps = CountFor(TaskCriteria.Sweep);
        Assert.True(sweeps > 1);
        Assert.Equal(sweeps, CountFor(TaskCriteria.BeatGuards, $"0:-1:{Level}"));
    }

    [Fact]
    public void An_army_on_watch_only_leaves_home_while_an_ally_is_attacked()
    {
        using var bert = TestClient.Settled(server, "Bert");
        server.Arm("Anna", soldiers: 2000);
        var watched = WatchFieldOfCleo();
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL, Status());
        Assert.Null(bert.March(server.ArmyOf("Bert"), MarchType.PURPOSE_TYPE_FIGHT, watched.X, watched.Y));
        server.Clock.Advance(1);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH, Status());
        server.PassTime(5 * Minute);
        // The army beat the attacker and went home.
        Assert.Equal(
            (ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL, "Cleo"),
            (Status(), Ask(() => Fields.HolderOf(server.World, watched.X, watched.Y)!.Name))
        );

        // An attacker who didn't win waits on the field for the next fight, so the watching army must stay there, too.
        LetBertAttack(watched);
        server.PassTime(2 * Minute);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND, Status());
    }

    [Fact]
    public void An_army_ordered_to_the_edge_of_a_city_watches_the_whole_city()
    {
        TestClient.Settled(server, "Bert").Dispose();
        TestClient.Settled(server, "Cleo").Dispose();
        var (x, y) = Ask(() =>
        {
            server.FoundAlliance("Owls", "Cleo", "Anna");
            return Cities.HomeOf(server.Player("Cleo"))!.Value;
        });
        Assert.Null(Send(MarchType.PURPOSE_TYPE_AUTO_DEFEND, (x + 1, y)));
        LetBertAttack((x, y));
        server.PassTime(2);
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH, Status());
    }

    /// <summary>Puts an army of Bert's on a tile, where it waits for its next fight.</summary>
    void LetBertAttack((int X, int Y) place) =>
        Ask(() =>
            server
                .Player("Bert")
                .Role.StandingArmies.Add(
                    new()
                    {
                        ArmyUid = "A2",
                        X = place.X,
                        Y = place.Y,
                        Purpose = MarchType.PURPOSE_TYPE_FIGHT,
                        EndTime = long.MaxValue,
                    }
                )
        );

    [Fact]
    public void A_watch_ends_when_it_is_cancelled_or_the_field_changes_hands()
    {
        using var bert = TestClient.Settled(server, "Bert");
        var watched = WatchFieldOfCleo();
        Assert.Equal(1, Watches());
        Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_CANCEL_AUTO_MARCH, army));
        Assert.Equal(0, Watches());

        Assert.Null(Send(MarchType.PURPOSE_TYPE_AUTO_DEFEND, watched));
        server.PassTime(2);
        Assert.Equal(1, Watches());
        Ask(() => Fields.Take(server, server.Player("Bert"), watched.X, watched.Y));
        server.PassTime(2);
        Assert.Equal(0, Watches());

        int Watches() => Ask(() => Anna.Role.StandingOrders.Count);
    }

    /// <summary>Lets Anna's army watch a field that belongs to Cleo, an ally. Returns the field.</summary>
    (int X, int Y) WatchFieldOfCleo()
    {
        TestClient.Settled(server, "Cleo").Dispose();
        var watched = (X: home.X + 4, Y: home.Y + 6);
        Ask(() =>
        {
            server.FoundAlliance("Owls", "Cleo", "Anna");
            Fields.Take(server, server.Player("Cleo"), watched.X, watched.Y);
        });
        Assert.Null(Send(MarchType.PURPOSE_TYPE_AUTO_DEFEND, watched));
        server.PassTime(2);
        return watched;
    }

    [Fact]
    public void Reserves_and_armies_move_to_another_city()
    {
        var second = Found();
        var room = Ask(() =>
        {
            Reserves.Add(Anna.City(Army.CityUID)!, SoldierClass.Infantry, 500);
            return Freight.CapacityOf(Anna, Army);
        });
        client.Ask(TransportOrders.CS_SUB_QUERY_TRANSPORT_LIMIT, army);
        Assert.Equal([army, room], client.Answer(TransportAnswers.SC_SUB_QUERY_TRANSPORT_LIMIT));
        Assert.Equal("March_NoLoad", Carry(501)); // "This army can't carry that."
        Assert.Null(Carry(400));
        server.PassTime(400);
        // There was only room for 300 reserves. The others came home again.
        Assert.Equal(
            (ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL, 300L, 200L),
            Ask(() =>
                (
                    Army.MoveStatus,
                    Reserves.Count(second, SoldierClass.Infantry),
                    Reserves.Count(Anna.City(Army.CityUID)!, SoldierClass.Infantry)
                )
            )
        );

        Assert.Null(Send(MarchType.PURPOSE_TYPE_TRANSFER, (home.X + 20, home.Y)));
        server.PassTime(200);
        Assert.Equal(
            (second.Uid, home.X + 20, 5),
            Ask(() => (Army.CityUID, Army.ReturnX, Armies.Of(Anna, second).Count()))
        );
        Assert.Equal(MarchRefusals.AtHome, Send(MarchType.PURPOSE_TYPE_TRANSFER, (home.X + 20, home.Y)));
        // Give every army in the main city a leader, so that the city has no room for another army.
        Ask(() =>
        {
            foreach (var other in Armies.Of(Anna, Anna.City(Anna.Role.MainCityUID)!))
                other.ChiefUID = "somebody";
        });
        Assert.Equal(MarchRefusals.NoFreeSlot, Send(MarchType.PURPOSE_TYPE_TRANSFER, home));

        string? Carry(long soldiers) => client.Carry(army, home.X + 20, home.Y, (Infantry, soldiers));
    }

    /// <summary>The armies must bring their goods home, and must no longer be listed as working on a tile.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Armies_whose_city_is_given_up_lose_nothing(bool carries)
    {
        const int load = 200;
        var second = Found();
        var soldiers = Ask(() =>
        {
            Armies.Move(Anna, Army, second);
            Reserves.Add(second, SoldierClass.Infantry, load);
            return Soldiers();
        });
        Assert.Null(
            carries
                ? client.Carry(army, home.X, home.Y, (Infantry, load))
                : Send(MarchType.PURPOSE_TYPE_TRAIN, field, rounds: 3)
        );
        server.PassTime(100);
        Ask(() => Cities.TurnIntoOutpost(server, Anna, Anna.Role.Cities.Find(city => city.CityUid == second.Uid)!));
        Assert.Equal((soldiers, 0), Ask(() => (Soldiers(), Anna.Role.TileWorks.Count)));

        long Soldiers() =>
            Armies.Led(Anna).Sum(static army => army.TotalCount) + Anna.Own<City>().Sum(Reserves.CountAll);
    }

    /// <summary>Founds a second city for Anna.</summary>
    City Found() =>
        Ask(() =>
        {
            var city = server.World.Give<City>(Anna, server.Rules.NewCity);
            Anna.Role.Cities.Add(
                new()
                {
                    X = home.X + 20,
                    Y = home.Y,
                    CityKind = eCitySort.SubCity,
                    CityUid = city.Uid,
                    Name = "Farbrook",
                    Level = 1,
                }
            );
            city.Reserves.Add(new() { ResourceType = Infantry, Maximum = 300 });
            Armies.UpdateSlots(Anna, city);
            return city;
        });
}
