using Server.Features;
using Server.World;
using Part = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;

/// <summary>Tests of the ruins and the island, to which cities can move for a short time.</summary>
public sealed class RuinsTests : ServerTest
{
    const int Stay = 30 * Minute;

    // "mine" and "his" are in the province where the first ruins open. "outside" and "town" are in another one.
    static readonly Landmark mine = TestWorld.Town(2104, 2110, level: 3);
    static readonly Landmark his = TestWorld.Town(2114, 2110, level: 4);
    static readonly Landmark outside = TestWorld.Town(410, 310, level: 3);
    static readonly Landmark town = TestWorld.Town(430, 310, level: 2);

    readonly TestClient anna;
    readonly TestClient bert;

    public RuinsTests()
    {
        server = new(
            new()
            {
                Places = new FlatPlaces { Resource = (Purse.Crop, Level: 1), Landmarks = [mine, his, outside, town] },
                FixedTime = TestClock.Start,
            }
        );
        anna = TestClient.Settled(server);
        bert = TestClient.Settled(server, "Bert");
        Ask(() => Eras.Begin(server.World, era: 2, server.Clock.Now));
        AtTime(12, 30);
    }

    (int X, int Y) PlaceOf(string name) =>
        Ask(() =>
        {
            var city = server.Player(name).Role.Cities[0];
            return (city.X, city.Y);
        });

    /// <summary>Moves the player's city to a town in the ruins. Returns the text key of a refusal, or null.</summary>
    static string? Go(TestClient client, Landmark target) =>
        client.Refusal(
            C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_RUINS,
            new MapPoint { X = target.X, Y = target.Y }
        );

    /// <summary>Returns why a player can't attack this place, or null.</summary>
    string? RefusalOfAttack(string name, (int X, int Y) place) =>
        Ask(() => Targets.Refusal(server, server.Player(name), MarchType.PURPOSE_TYPE_FIGHT, place.X, place.Y));

    /// <summary>Moves the clock forward to the next time that it shows this hour and minute.</summary>
    void AtTime(int hour, int minute)
    {
        var wait = (long)(new TimeSpan(hour, minute, 0) - server.Clock.LocalTime.TimeOfDay).TotalSeconds;
        server.Clock.Advance(wait < 0 ? wait + Day : wait);
    }

    [Fact]
    public void Cities_can_move_to_the_ruins_for_half_an_hour_and_then_return()
    {
        var home = PlaceOf("Anna");
        Assert.Equal("Ruins_NotThere", Go(anna, outside));
        AtTime(15, 0);
        Assert.Equal("Ruins_Closed", Go(anna, mine));
        AtTime(20, 10);
        Assert.Null(Go(anna, mine));
        Assert.Equal((mine.X, mine.Y), PlaceOf("Anna"));
        Assert.Equal("Ruins_NotThere", Go(bert, mine));
        server.PassTime(Stay - 10);
        Assert.Equal((mine.X, mine.Y), PlaceOf("Anna"));
        server.PassTime(20);
        Assert.Equal(home, PlaceOf("Anna"));
        Assert.Equal("Ruins_Again", Go(anna, mine));
    }

    [Fact]
    public void A_city_in_the_ruins_is_cut_off_and_its_old_place_is_reserved()
    {
        // On this flat map, players begin on open land. Only a town can stay reserved for its owner.
        Assert.Null(
            anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = town.X, Y = town.Y })
        );
        var home = PlaceOf("Anna");
        Assert.Null(Go(anna, mine));
        Assert.Equal(
            "Ruins_Inside",
            anna.Refusal(
                C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY,
                new MapPoint { X = outside.X, Y = outside.Y }
            )
        );
        // A fleet can't sail from the ruins, because it would be called home without its goods.
        var (sailX, sailY) = TradeHouses.PlaceOf(TradeHouses.All[0]);
        Assert.Equal(
            "Ruins_Inside",
            anna.March(server.ArmyOf("Anna"), MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC, sailX, sailY)
        );
        // The alliance can't ask for a truce for a city in the ruins.
        Ask(() => server.FoundAlliance("Owls", "Bert", "Anna"));
        Assert.Equal(
            "Ruins_Inside",
            bert.Refusal(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = mine.X, Y = mine.Y })
        );
        // Meanwhile nobody can settle in the city's old place, or conquer it.
        Assert.Equal(MarchRefusals.Held, RefusalOfAttack("Bert", home));
        Assert.Equal("Anna", bert.AskForTile(home.X, home.Y).Holder);
        Assert.Contains(home, Ask(() => Cities.Taken(server.World)));
    }

    /// <summary>The first task asks the player to enter the ruins. It is followed by another one.</summary>
    [Fact]
    public void The_reward_of_a_task_that_a_player_forgets_to_take_comes_by_mail_once()
    {
        Assert.Null(Go(anna, mine));
        server.PassTime(Stay + 10);
        Assert.Equal([TaskStatusTypes.TASK_STATUS_CANSUBMIT, TaskStatusTypes.TASK_STATUS_DOING], StatesOfTasks("Anna"));
        AtTime(2, 30);
        Assert.Equal([TaskStatusTypes.TASK_STATUS_DOING], StatesOfTasks("Anna"));
        Assert.Equal(1, CountLetters("Anna", "Ruins_LetterReward"));
        server.PassTime(Minute);
        server.Clock.Advance(Day);
        Assert.Equal(1, CountLetters("Anna", "Ruins_LetterReward"));
    }

    [Fact]
    public void Fights_in_the_ruins_cost_no_stamina_and_the_loser_returns_home()
    {
        var home = PlaceOf("Bert");
        Assert.Null(Go(anna, mine));
        Assert.Null(Go(bert, his));
        server.Arm("Bert", soldiers: 200);
        Assert.Null(
            anna.March(server.Arm("Anna", soldiers: 4000, stamina: 0), MarchType.PURPOSE_TYPE_FIGHT, his.X, his.Y)
        );
        server.PassTime(400);
        Assert.Equal(home, PlaceOf("Bert"));
        Assert.False(Ask(() => server.Player("Bert").Role.IsInRuins));
        Assert.Equal(1, CountLetters("Bert", "Ruins_LetterFallen"));
        Assert.Contains("Ruins_DrivenOut#Anna", bert.ReadNews());
        Assert.True(Ask(() => server.Player("Anna").Role.IsInRuins));
        var exploit = Ask(() => Ruins.ExploitOf(server.Player("Anna")));
        Assert.InRange(exploit, 50, int.MaxValue);
        Assert.Equal(exploit, Ask(() => server.Player("Anna").Role.ExploitTotal));
    }

    /// <summary>
    /// A victory sends the loser home. A player outside would conquer the loser's city instead.
    /// </summary>
    [Fact]
    public void Only_players_in_the_ruins_can_attack_there()
    {
        using var dora = TestClient.Settled(server, "Dora");
        Assert.Null(Go(anna, mine));
        Assert.Null(Go(bert, his));
        AddOutpost("Dora", mine.X, mine.Y + 20);
        AddOutpost("Bert", outside.X, outside.Y);
        Assert.Equal(MarchRefusals.OnlyInSameBattle, RefusalOfAttack("Dora", (his.X, his.Y)));
        // Outposts outside still can't be attacked without a fort.
        Assert.Equal(MarchRefusals.NeedsFort, RefusalOfAttack("Anna", (outside.X, outside.Y)));

        void AddOutpost(string name, int x, int y) =>
            Ask(() =>
                server
                    .Player(name)
                    .Role.ExtraCities.Add(
                        new()
                        {
                            X = x,
                            Y = y,
                            CityUid = "Outpost of " + name,
                            Level = 1,
                        }
                    )
            );
    }

    [Fact]
    public void The_prize_of_the_day_is_paid_once_even_if_the_player_asks_for_it_twice()
    {
        Assert.Null(Go(anna, mine));
        Ask(() => Ruins.CountExploit(server.Player("Anna"), 1000));
        var silverBefore = server.Money("Anna", Purse.Silver);
        anna.Refusal(CS_SUB_MSG_RUINS.CS_SUB_MSG_OBTAIN_TODAY_TASK_REWARD);
        anna.Refusal(CS_SUB_MSG_RUINS.CS_SUB_MSG_OBTAIN_TODAY_TASK_REWARD);
        Assert.Equal(silverBefore + 80, server.Money("Anna", Purse.Silver));
    }

    [Fact]
    public void Armies_that_are_away_when_the_time_is_over_come_home_with_the_city()
    {
        Assert.Null(Go(anna, mine));
        server.PassTime(Stay - 60);
        var army = server.Arm("Anna", soldiers: 4000);
        Assert.Equal(MarchRefusals.AwayForBattle, anna.March(army, MarchType.PURPOSE_TYPE_FIGHT, mine.X + 5, mine.Y));
        // A town without a holder can't be attacked until another player comes there.
        Assert.Equal(MarchRefusals.AwayForBattle, anna.March(army, MarchType.PURPOSE_TYPE_FIGHT, his.X, his.Y));
        Assert.Null(Go(bert, his));
        Assert.Null(anna.March(army, MarchType.PURPOSE_TYPE_FIGHT, his.X, his.Y));
        Assert.NotEmpty(Ask(() => server.Player("Anna").Role.Marches.ToList()));
        server.PassTime(70);
        Assert.Empty(Ask(() => server.Player("Anna").Role.Marches.ToList()));
        Assert.Equal(
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL,
            Ask(() => Armies.Led(server.Player("Anna")).Single().MoveStatus)
        );
        Assert.Empty(Ask(() => server.Player("Anna").Role.ExtraCities.ToList()));
    }

    [Fact]
    public void The_weekly_battle_on_the_island_gives_its_prize_to_the_last_player_left()
    {
        var homes = (OfAnna: PlaceOf("Anna"), OfBert: PlaceOf("Bert"));
        Assert.Equal("Island_Closed", anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        while (server.Clock.LocalTime.DayOfWeek != DayOfWeek.Saturday)
            server.Clock.Advance(Day);
        AtTime(18, 5);
        Assert.Null(anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        Assert.Equal("Ruins_Inside", anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        var bertsCity = PlaceOf("Bert");
        Assert.Equal(IslandHours.Province, Ask(() => server.Places.AreaAt(bertsCity.X, bertsCity.Y).Province));
        // On the island, even members of the same alliance are enemies.
        Ask(() => server.FoundAlliance("Owls", "Bert", "Anna"));
        server.Arm("Anna", soldiers: 4000, stamina: 0);
        server.Arm("Bert", soldiers: 200);
        var army = server.ArmyOf("Anna");
        Assert.Equal(
            MarchRefusals.NoIslandBattle,
            anna.March(army, MarchType.PURPOSE_TYPE_FIGHT, bertsCity.X, bertsCity.Y)
        );
        AtTime(18, 16);
        Assert.Null(anna.March(army, MarchType.PURPOSE_TYPE_FIGHT, bertsCity.X, bertsCity.Y));
        server.PassTime(400);
        // Allies see both reports in one list, and open them by their ids.
        Assert.NotEqual(LastReport("Anna"), LastReport("Bert"));
        // Anna is the only one left, so the battle ends.
        Assert.Equal(homes, (PlaceOf("Anna"), PlaceOf("Bert")));
        Assert.Equal((1, 1), (CountLetters("Anna", "Island_LetterHeld"), CountLetters("Bert", "Island_LetterFallen")));
        Assert.Contains("Island_DrivenOut#", bert.ReadNews());
        Assert.Equal("Island_Closed", bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        // The battle ended as soon as only one player was left, long before its time was over.
        Assert.Equal(
            (Part.ISP_CLOSED, Part.ISP_CLOSED),
            Ask(() => (server.Player("Anna").Role.IslandSurviveState, server.Player("Bert").Role.IslandSurviveState))
        );
        // A player who is alone when the battle begins gets the prize immediately.
        AtTime(18, 5);
        server.Clock.Advance(6 * Day);
        Assert.Null(anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        AtTime(18, 16);
        Assert.Equal((homes.OfAnna, 1), (PlaceOf("Anna"), CountLetters("Anna", "Island_LetterAlone")));

        string LastReport(string name) => Ask(() => server.Player(name).Role.Reports[^1].BattleUid);
    }

    [Fact]
    public void A_battle_on_the_island_ends_before_the_next_also_when_the_server_slept()
    {
        var home = PlaceOf("Anna");
        while (server.Clock.LocalTime.DayOfWeek != DayOfWeek.Saturday)
            server.Clock.Advance(Day);
        AtTime(18, 5);
        Assert.Null(anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
        anna.Refusal(IslandOrders.CS_IS_SUB_MSG_GIVE_UP);
        // The map shows Anna how much time the other players have left.
        Assert.Equal(
            new TimeSpan(18, 45, 0),
            Ask(() =>
                server
                    .Clock.LocalTime.AddSeconds(server.Player("Anna").Role.IslandSurviveGiveUpTime - server.Clock.Now)
                    .TimeOfDay
            )
        );
        server.Clock.Advance(7 * Day);
        Assert.Equal((home, 1), (PlaceOf("Anna"), CountLetters("Bert", "Island_LetterHeld")));
        Assert.Null(anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MIGRATION_ISLAND_SURVIVE));
    }

    TaskStatusTypes[] StatesOfTasks(string name) =>
        Ask(() =>
            server
                .Player(name)
                .Role.Tasks.Where(static task => task.Type == TaskKind.Ruins)
                .Select(static task => task.State)
                .ToArray()
        );

    int CountLetters(string name, string content) =>
        Ask(() => Mails.Box(server.Player(name)).Count(mail => mail.Content.StartsWith(content)));

    public override async Task DisposeAsync()
    {
        anna.Dispose();
        bert.Dispose();
        await server.DisposeAsync();
    }
}
