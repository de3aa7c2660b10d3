/*
 * Puts a keep with robbers next to Anna's city and checks who may attack it, who holds it after a
 * victory, and what a fight costs. AddKeep inserts the keep into the world directly and returns
 * its place, to which the tests then send an army by a client's march or by the server's own
 * automatic marches. Refusal asks the rules for targets without sending anything, so it can be
 * used before and after a fight. The clock starts at a fixed time and is moved by the tests, which
 * lets them check the ends of rests and holdings.
 */
using Server.Features;
using Server.World;

/// <summary>Tests of robbers in old keeps.</summary>
public sealed class WildTests
{
    const MarchType Fight = MarchType.PURPOSE_TYPE_FIGHT;
    const WildIslandFightResult CanFight = WildIslandFightResult.ISLAND_FIGHT_RESULT_SUCCESS;
    const WildIslandFightResult CannotFight = WildIslandFightResult.ISLAND_FIGHT_RESULT_INVALID;
    const CityType Keep = CityType.CONF_CITY_TYPE_WILD_BUILDING_HSHYD;

    static LocalServer NewServer() => new(new() { Places = new FlatPlaces(), FixedTime = TestClock.Start });

    /// <summary>Adds a keep with robbers near Anna's city, and returns its place.</summary>
    static (int X, int Y) AddKeep(LocalServer server)
    {
        // The keep lies five tiles from the city in x. The place is always the same for one city,
        // so a test should add only one keep.
        var (x, y) = server.HomeOf("Anna");
        server.Loop.Ask(() =>
            Frontier.Add(
                server.World,
                static piece => piece.WildPlaces,
                new()
                {
                    X = x + 5,
                    Y = y,
                    Kind = Keep,
                    Level = 1,
                    Near = server.Player("Anna").Uid,
                }
            )
        );
        return (x + 5, y);
    }

    /// <summary>Returns why a player can't attack this place, or null.</summary>
    static string? Refusal(LocalServer server, string name, (int X, int Y) place) =>
        server.Loop.Ask(() => Targets.Refusal(server, server.Player(name), Fight, place.X, place.Y));

    /// <summary>
    /// Follows one keep from the robbers through Anna's victory to the next robbers. The local
    /// functions State and Holdings read it as a client and as the server see it.
    /// </summary>
    [Fact]
    public async Task Beating_robbers_brings_their_hoard_and_the_place_for_a_day()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var keep = AddKeep(server);
        Assert.Equal((CanFight, 0, 0), State(anna));

        var copperBefore = server.Money("Anna", Purse.Copper);
        Assert.Null(anna.March(server.Arm("Anna", soldiers: 3000), Fight, keep.X, keep.Y));
        // Just over ten minutes are enough for both the march and the fight.
        server.PassTime(610);
        Assert.True(server.Money("Anna", Purse.Copper) > copperBefore);
        var heldUntil = State(anna).HeldUntil;
        // The day starts with the victory, which happened at some moment within the last 610
        // seconds. The end is therefore at most a day from now, and at most 610 seconds earlier
        // than that, with 10 seconds to spare.
        Assert.InRange(heldUntil, server.Clock.Now + Day - 620, server.Clock.Now + Day);
        Assert.Equal((CannotFight, 0, heldUntil), State(bert));
        // The holder and other players are refused for different reasons, so both are checked.
        Assert.Equal(MarchRefusals.AlreadyOurs, Refusal(server, "Anna", keep));
        Assert.Equal(MarchRefusals.Held, Refusal(server, "Bert", keep));
        // The keep is listed among Anna's estates with the same end that clients are told,
        // although she can't tear it down.
        Assert.Equal([heldUntil], Holdings());
        // A keep is no estate that its owner could tear down.
        Assert.Equal(
            "UIEstate_Gone",
            anna.Refusal(EstateOrders.CS_PSBUILDING_DISTORY, new MapPoint { X = keep.X, Y = keep.Y })
        );

        // A day after the victory, other robbers move into the keep.
        server.Clock.Advance(Day);
        Assert.Equal((CanFight, 0, 0), State(bert));
        Assert.Null(Refusal(server, "Bert", keep));
        Assert.Empty(Holdings());

        (WildIslandFightResult Result, long SecondsToWait, long HeldUntil) State(TestClient asking)
        {
            asking.Ask(MapOrders.CS_SUB_MSG_WILD_OCCUPATION, new MapPoint { X = keep.X, Y = keep.Y });
            var state = asking.Answer<WildBuildingState>(MapAnswers.SC_SUB_WILD_BUILG_INFO);
            return (state.Result, state.SecondsToWait, state.HeldUntil);
        }

        List<long> Holdings() =>
            server.Loop.Ask(() =>
                Estates.Of(server.Player("Anna")).Select(static estate => estate.OccupationEnd).ToList()
            );
    }

    /// <summary>
    /// The rest after an earlier attack lasts Day / 6, or four hours. After three hours nothing may
    /// march, and after six hours the march must have started.
    /// </summary>
    [Fact]
    public async Task An_automatic_march_waits_until_the_player_can_attack_the_keep_again()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        var keep = AddKeep(server);
        var army = server.Arm("Anna", soldiers: 3000);
        server.Loop.Ask(() =>
        {
            var role = server.Player("Anna").Role;
            // The rest is stored by packed tile, so it must be packed from the same coordinates
            // that the standing order names.
            role.TriedWildPlaces.Add(
                new() { PackedTile = (int)PackedTile.Pack(keep.X, keep.Y), RestUntil = server.Clock.Now + Day / 6 }
            );
            // The automatic marches end well after the six hours that this test lets pass, so they
            // can't be what stops the army.
            role.AutoDefendEndDate = server.Clock.Now + Day;
            role.StandingOrders.Add(
                new()
                {
                    ArmyUid = army,
                    RoadText = $"{keep.X},{keep.Y}",
                    State = AutoArmyState.AS_FIGHT,
                }
            );
        });
        server.Clock.Advance(Day / 8);
        Assert.False(Marches());
        server.Clock.Advance(Day / 8);
        Assert.True(Marches());

        bool Marches() => server.Loop.Ask(() => server.Player("Anna").Role.Marches.Count > 0);
    }

    [Fact]
    public async Task After_an_undecided_fight_the_army_attacks_the_same_robbers_again()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        // The army must exist before the attack is recorded, because Single below needs exactly
        // one.
        server.Arm("Anna", soldiers: 3000);
        var keep = AddKeep(server);
        server.Loop.Ask(() =>
        {
            // Record the attack as after an undecided fight.
            var anna = server.Player("Anna");
            // The rest lasts a whole day, but the repeated attack takes place within a minute. It
            // thus isn't held up as an automatic march is.
            anna.Role.TriedWildPlaces.Add(
                new() { PackedTile = (int)PackedTile.Pack(keep.X, keep.Y), RestUntil = server.Clock.Now + Day }
            );
            StandingArmies.Add(anna, Armies.Led(anna).Single(), keep, Fight, server.Clock.Now + 60);
        });
        server.PassTime(Minute);
        // This refusal appears only once Anna holds the keep, so it shows that the repeated attack
        // was made and won.
        Assert.Equal(MarchRefusals.AlreadyOurs, Refusal(server, "Anna", keep));
    }

    [Fact]
    public async Task Hard_land_costs_attackers_soldiers_once_and_the_report_says_so()
    {
        // The loss on this land, in percent of the army.
        const int percent = 2;
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Land = (Climate.Polar, Ground.Snow) },
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        var keep = AddKeep(server);
        var army = server.Arm("Anna", soldiers: 3000);
        // The army is counted before it marches, as the loss is worked out from its full size.
        var soldiers = server.Loop.Ask(() => Armies.Led(server.Player("Anna")).Single().TotalCount);
        Assert.Null(client.March(army, Fight, keep.X, keep.Y));
        server.PassTime(20 * Minute);
        // Single also checks that exactly one battle was saved.
        var story = server.Loop.Ask(() => server.Player("Anna").Own<SavedBattle>().Single().Actions);
        // The record holds the attacker's loss, then 0, the ground and the climate. With 3000
        // soldiers, the loss is 3000 * 2 / 100 = 60. The multiplication has to come first, since 2
        // / 100 is 0 for whole numbers.
        Assert.Contains(
            $"#{(int)ReportRecord.PreLose},{soldiers * percent / 100},0,{(int)Ground.Snow},{(int)Climate.Polar}",
            story
        );
    }
}
