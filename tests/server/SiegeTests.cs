/*
 * Plays out attacks on cities against a real server on a flat map whose only landmarks are a town
 * and a bridge. A test settles one client per player, arms the armies through the server, sends
 * them off with Attack and then moves the clock, because marches and fights take game time. It
 * then checks what the clients were told, through refusals and news, and reads the world's state
 * through Ask, which runs on the world's thread. Players and world rows are therefore looked up
 * inside Ask, while the calls of clients stay outside.
 */
using Server.World;

/// <summary>Tests of attacks on the cities of other players, and on cities that nobody holds.</summary>
public sealed class SiegeTests : ServerTest
{
    const MarchType Fight = MarchType.PURPOSE_TYPE_FIGHT;

    /// <summary>
    /// The number of soldiers per hero that is enough to beat a city's first defenders together with its walls.
    /// </summary>
    const int Strong = 3000;

    /// <summary>
    /// Nobody holds this town at first. Tests give attackers fields 7 to 9 tiles east of it, as a
    /// foothold for their marches.
    /// </summary>
    static readonly Landmark free = TestWorld.Town(2000, 310);
    static readonly Landmark bridge = new(2000, 290, AreaKind.Bridge, Level: 1, Name: "");

    /// <summary>
    /// The test framework creates a new instance for each test, so each one gets its own server and
    /// starts at the same time of the clock.
    /// </summary>
    public SiegeTests() =>
        server = new(
            new()
            {
                Places = new FlatPlaces { Resource = (Purse.Crop, Level: 1), Landmarks = [free, bridge] },
                FixedTime = TestClock.Start,
            }
        );

    /// <summary>
    /// The clients are disposed at the end of each test method, so they are gone before the server
    /// stops.
    /// </summary>
    public override async Task DisposeAsync() => await server.DisposeAsync();

    /// <summary>
    /// Single throws unless the player leads exactly one army, so a test that gave out a second one
    /// would fail here.
    /// </summary>
    static Army ArmyOf(Player player) => Armies.Led(player).Single();

    static CityRow CityOf(Player player) => player.Role.Cities.Single();

    /// <summary>
    /// Returns null if the march is accepted, or else the key of the refusal. Acceptance says
    /// nothing about the fight, which comes only when the clock moves. The client and the name must
    /// belong to the same player.
    /// </summary>
    string? Attack(TestClient client, string name, int x, int y) => client.March(server.ArmyOf(name), Fight, x, y);

    [Fact]
    public void A_conquered_city_moves_to_another_place_and_gets_a_truce()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        // Kept from before the siege, because the city will leave this place.
        var (x, y) = server.HomeOf("Anna");
        server.Arm("Anna", soldiers: 100);
        server.Arm("Bert", Strong);
        const int crop = Purse.Crop;
        var cropBefore = Ask(() => Purse.Resource(server.Player("Bert"), crop));
        Ask(() => Purse.Stock(server.Player("Anna"), crop).Amount = 1_000_000L);
        // The target is one tile off the city's own coordinates in both directions, and still
        // counts as the city.
        Assert.Null(Attack(bert, "Bert", x + 1, y + 1));
        server.Clock.Advance(1);
        // The alarm is on while the enemy is still marching. After the fight it must be off again.
        Assert.True(Ask(() => server.Player("Anna").Role.AlertFlag));
        server.PassTime(200);

        Ask(() =>
        {
            var loser = server.Player("Anna");
            var winner = server.Player("Bert");
            // Anna's report says that she lost and Bert's that he won, and both show the same damage.
            var hers = loser.Role.Reports.Single();
            var his = winner.Role.Reports.Single();
            Assert.Equal(
                (FightResultType.Failure, FightResultType.Win, "500"),
                (
                    hers.Result,
                    his.Result,
                    hers.ReportText.Split(BattleReportText.Separator)[(int)ReportBattleField.WallDamage]
                )
            );
            Assert.Equal((0, false), (ArmyOf(loser).TotalCount, loser.Role.AlertFlag));
            // The limit is what Bert set out with, 3000 for each of his heroes, so this checks
            // that the victory cost him soldiers.
            Assert.True(ArmyOf(winner).TotalCount < Strong * Armies.HeroesOf(winner, ArmyOf(winner)).Count());
            Assert.Equal(
                (500, true, false),
                (winner.Role.HistoryAtkCityValue, LostCities.Has(loser), loser.Role.IsMainCityExist)
            );
            // Bert gets a tenth of Anna's stores, and both reports say so.
            Assert.Equal((900_000, "Bert"), (Purse.Resource(loser, crop), loser.Role.OccupyMainCity));
            // A tenth of 1,000,000 is 100,000, which leaves Anna 900,000. The other 10,000 leave
            // room for crop that Bert gets in other ways meanwhile.
            Assert.InRange(Purse.Resource(winner, crop), cropBefore + 100_000, cropBefore + 110_000);
            Assert.StartsWith("100000,", loser.Role.LostResInfo);
            Assert.Contains(
                "UIBattleReport_CarriedOff^@,goods:100000|",
                BattleReports.SavedBattleOf(loser, hers.BattleUid)!.Actions
            );
            // Each player's battle is looked up by the id in that player's own report.
            Assert.Contains(
                "UIBattleReport_CarriedOff^@,goods:100000|",
                BattleReports.SavedBattleOf(winner, his.BattleUid)!.Actions
            );
            // The report must not say that the city held out or was conquered, because it moves away.
            Assert.Equal(AttackResult.BATTLE_REPORT_WALLS_FELL, his.OccupyResult);
            Assert.EndsWith("UIBattleReport_CityMoves^", BattleReports.SavedBattleOf(winner, his.BattleUid)!.Actions);
        });
        // Both need new soldiers: Bert had losses and Anna has none left. With an armed army,
        // Anna's refusal below can only come from her missing home.
        server.Arm("Bert", Strong);
        server.Arm("Anna", soldiers: 300);
        var (farX, farY) = server.HomeOf("Bert");
        Assert.Equal(MarchRefusals.NoHome, Attack(anna, "Anna", farX, farY));
        // Anna has no home until she asks for one. The answer must be read before her new place is
        // looked up.
        anna.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_RANMDOM_CITY);
        anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_MIGRATE);
        // The next line overwrites x and y, so the old place is saved for the comparison.
        var fallen = (x, y);
        (x, y) = server.HomeOf("Anna");
        Assert.NotEqual(fallen, (x, y));
        Assert.Equal(MarchRefusals.HasTruce, Attack(bert, "Bert", x, y));

        // An attack ends the attacker's own protection.
        Assert.Null(Attack(anna, "Anna", farX, farY));
        // The same attack was refused a moment ago. No time has passed, so only Anna's own attack
        // can have ended her truce.
        Assert.Null(Attack(bert, "Bert", x, y));
    }

    [Fact]
    public void Armies_that_arrive_after_a_city_has_fallen_take_nothing_else()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var dora = TestClient.Settled(server, "Dora");
        foreach (var name in new string[] { "Bert", "Carl", "Dora" })
            server.Arm(name, soldiers: 20_000);
        Ask(() =>
        {
            // Anna's city stands on the place of a town that nobody holds, so the town remains when the city moves
            // away.
            CityOf(server.Player("Anna")).X = free.X;
            CityOf(server.Player("Anna")).Y = free.Y;
            Fields.Take(server, server.Player("Bert"), free.X + 8, free.Y);
            Fields.Take(server, server.Player("Carl"), free.X + 9, free.Y);
            Fields.Take(server, server.Player("Dora"), free.X + 7, free.Y);
            // Carl has room for another city, so a lack of room can't be why he turns back or why
            // the town stays free.
            server.Player("Carl").Role.ExtraCityMaxCounts = 1;
            server.FoundAlliance("Owls", "Bert", "Dora");
            // Only Bert and Dora are made fast. Carl starts with them but arrives when the city is
            // already gone.
            foreach (var name in new string[] { "Bert", "Dora" })
                ArmyOf(server.Player(name)).Speed = 2000f;
        });
        Assert.Null(Attack(bert, "Bert", free.X, free.Y));
        Assert.Null(Attack(dora, "Dora", free.X, free.Y));
        Assert.Null(Attack(carl, "Carl", free.X, free.Y));
        server.PassTime(4000);
        Assert.True(Ask(() => LostCities.Has(server.Player("Anna"))));
        Assert.Contains($"March_TurnedBack#{free.X},{free.Y},@,March_Gone", carl.ReadNews());
        // When two allies arrive together, one of them wins for both.
        Assert.Contains($"March_WonAlready#{free.X},{free.Y}", bert.ReadNews().Concat(dora.ReadNews()));
        // The town must still exist, or this would throw, and it must have no owner: neither the
        // winners nor Carl got it.
        Assert.Null(Ask(() => Cities.At(server, free.X, free.Y)!.Owner));
    }

    [Fact]
    public void A_truce_keeps_others_away_and_the_own_armies_at_home()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var (x, y) = server.HomeOf("Anna");
        var (hisX, hisY) = server.HomeOf("Bert");
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = x, Y = y }));
        Assert.Equal(MarchRefusals.HasTruce, Attack(bert, "Bert", x, y));
        Assert.Equal("March_OwnTruce", Attack(anna, "Anna", hisX, hisY));
        // The truce also keeps armies at home that live in a fort of the alliance.
        Ask(() =>
        {
            // The army now starts from a fort 40 tiles from the city, so the refusal must depend
            // on the player's truce and not on where the army lives.
            var fort = server.World.Add<Fort>(fort =>
                (fort.X, fort.Y, fort.Level, fort.Kind) = (x + 40, y, 1, CityType.CONF_CITY_TYPE_FORT)
            );
            Forts.MoveIn(server.Player("Anna"), ArmyOf(server.Player("Anna")), fort);
        });
        Assert.Equal("March_OwnTruce", Attack(anna, "Anna", hisX, hisY));
        Ask(() => Forts.MoveOut(server.Player("Anna"), ArmyOf(server.Player("Anna"))));
        // Land near the city may still be attacked during the truce.
        Assert.Null(Attack(anna, "Anna", x + 5, y));
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_CANCEL_INIT_AVOID_WAR, new MapPoint { X = x, Y = y }));
        Assert.Null(Attack(bert, "Bert", x, y));
        // Sending the army first doesn't help: it turns back when the truce begins.
        Assert.Null(bert.Refusal(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = hisX, Y = hisY }));
        server.PassTime(10 * Minute);
        Assert.Contains($"March_TurnedBack#{x},{y},@,March_OwnTruce", bert.ReadNews());
        // Anna cancelled her truce ten minutes ago and can't have another one yet. A day later she
        // can.
        Assert.Equal(
            "CityAvoidCoolTime",
            anna.Refusal(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = x, Y = y })
        );
        server.Clock.Advance(Day);
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = x, Y = y }));

        // The leader of an alliance can also ask for a truce for its members.
        Assert.Equal(
            MarchRefusals.Foreign,
            anna.Refusal(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = hisX, Y = hisY })
        );
        // The first name is the leader. So Anna can now ask for Bert, which was refused just
        // before, but Bert still can't ask for Anna.
        Ask(() => server.FoundAlliance("Owls", "Anna", "Bert"));
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = hisX, Y = hisY }));
        Assert.Contains($"City_TruceFor#Anna,{hisX},{hisY}", bert.ReadNews());
        Assert.Equal(
            MarchRefusals.Foreign,
            bert.Refusal(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, new MapPoint { X = x, Y = y })
        );
    }

    [Fact]
    public void A_free_city_is_guarded_and_belongs_to_whoever_breaks_its_walls()
    {
        using var anna = TestClient.Settled(server);
        // Anna needs land beside the city to attack it.
        Ask(() => Fields.Take(server, server.Player("Anna"), free.X + 8, free.Y));
        Assert.Equal(MarchRefusals.NoRoomForCity, Attack(anna, "Anna", free.X, free.Y));
        // Set only after the refusal above, which shows that a player without room for another
        // city can't even set out.
        Ask(() => server.Player("Anna").Role.ExtraCityMaxCounts = 1);
        server.Arm("Anna", soldiers: 100);
        Assert.Null(Attack(anna, "Anna", free.X, free.Y));
        server.PassTime(4000);
        // A hundred soldiers are too few: two guards and 700 points of wall remain. Both are asked
        // for at the current time of the clock.
        Assert.Equal(
            (2, 700),
            Ask(() =>
                (
                    Cities.GuardsOf(Cities.At(server, free.X, free.Y)!, server.Clock.Now)!.Value.Count,
                    Cities.WallHealth(Cities.At(server, free.X, free.Y)!, server.Clock.Now)
                )
            )
        );

        server.Arm("Anna", soldiers: 20_000);
        Ask(() => server.Player("Anna").Role.ExtraCityMaxCounts = 1);
        Assert.Null(Attack(anna, "Anna", free.X, free.Y));
        server.PassTime(4000);
        Assert.Equal(
            ("Anna", free.Name),
            Ask(() =>
            {
                var city = Cities.At(server, free.X, free.Y)!;
                // If the attack failed, the owner would be null and the comparison would show it.
                // The town keeps its name under its new holder.
                return (city.Owner?.Name, city.Name);
            })
        );
    }

    [Fact]
    public void A_bridge_belongs_to_the_alliance_whose_member_takes_it()
    {
        using var anna = TestClient.Settled(server);
        Assert.Equal(MarchRefusals.ForAlliances, Attack(anna, "Anna", bridge.X, bridge.Y));
        // The alliance is returned so that it can be compared with the bridge's holder below.
        var owls = Ask(() =>
        {
            Fields.Take(server, server.Player("Anna"), bridge.X + 8, bridge.Y);
            return server.FoundAlliance("Owls", "Anna");
        });
        server.Arm("Anna", soldiers: 20_000);
        Assert.Null(Attack(anna, "Anna", bridge.X, bridge.Y));
        server.PassTime(4000);
        Assert.Equal(owls, Ask(() => Cities.At(server, bridge.X, bridge.Y)?.Alliance));
        Assert.Equal(MarchRefusals.AlreadyOurs, Attack(anna, "Anna", bridge.X, bridge.Y));
        // The bridge is held by the alliance, but isn't listed among its famous cities.
        Assert.Empty(Ask(() => FamousCities.Of(owls)));
    }
}
