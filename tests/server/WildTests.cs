using Server.Features;
using Server.World;

/// <summary>Tests of robbers in old keeps.</summary>
public sealed class WildTests
{
    const int Fight = 0;
    const WildIslandFightResult CanFight = WildIslandFightResult.ISLAND_FIGHT_RESULT_SUCCESS;
    const int Keep = 160;
    const int Day = 86_400;

    [Fact]
    public async Task Beating_robbers_brings_their_hoard_and_the_place_for_a_day()
    {
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        using var other = TestClient.Settled(server, "Bert");
        var (army, x, y) = server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            var city = anna.Role.Cities[0];
            var place = (X: city.X + 5, Y: city.Y);
            server
                .World.Only<FrontierPiece>()
                .WildPlaces.Add(
                    new()
                    {
                        X = place.X,
                        Y = place.Y,
                        Kind = (CityType)Keep,
                        Level = 1,
                        Near = anna.Uid,
                    }
                );
            var own = Armies.Led(anna).Single();
            foreach (var hero in Armies.HeroesOf(anna, own))
                hero.SoldierCount = 3000;
            Armies.UpdateTotals(anna, own);
            return (own.Uid, place.X, place.Y);
        });
        Assert.Equal((CanFight, 0, 0), State(client));
        var copper = Copper();
        Assert.Null(client.March(army, Fight, x, y));
        server.Clock.Advance(600);
        server.Clock.Advance(10);
        Assert.True(Copper() > copper);
        var held = State(client).HeldUntil;
        Assert.InRange(held, server.Clock.Now + Day - 620, server.Clock.Now + Day);
        Assert.Equal((WildIslandFightResult.ISLAND_FIGHT_RESULT_INVALID, 0, held), State(other));
        Assert.Equal(("March_OwnField", "March_Held"), (Refusal("Anna"), Refusal("Bert")));
        Assert.Equal([held], Holdings());
        Assert.Equal(
            "UIEstate_Gone",
            client.Refusal(EstateOrders.CS_PSBUILDING_DISTORY, new MapPoint { X = x, Y = y })
        );

        // A day after a victory, other robbers move into the keep.
        server.Clock.Advance(Day);
        Assert.Equal((CanFight, 0, 0), State(other));
        Assert.Null(Refusal("Bert"));
        Assert.Empty(Holdings());

        // An automatic march waits until the keep can be attacked again.
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            anna.Role.TriedWildPlaces.Find(place => place.PackedTile == (int)PackedTile.Pack(x, y))!.RestUntil =
                server.Clock.Now + Day / 6;
            anna.Role.AutoDefendEndDate = server.Clock.Now + Day;
            return anna.Role.StandingOrders.Add(
                new()
                {
                    ArmyUid = army,
                    RoadText = $"{x},{y}",
                    State = AutoArmyState.AS_FIGHT,
                }
            );
        });
        server.Clock.Advance(Day / 8);
        Assert.False(Marches());
        server.Clock.Advance(Day / 8);
        Assert.True(Marches());

        bool Marches() => server.Loop.Ask(() => server.Player("Anna").Role.Marches.Count > 0);
        (WildIslandFightResult Result, long SecondsToWait, long HeldUntil) State(TestClient asking)
        {
            asking.Ask(MapOrders.CS_SUB_MSG_WILD_OCCUPATION, new MapPoint { X = x, Y = y });
            var state = asking.Answer<WildBuildingState>(MapAnswers.SC_SUB_WILD_BUILG_INFO);
            return (state.Result, state.SecondsToWait, state.HeldUntil);
        }

        string? Refusal(string name) =>
            server.Loop.Ask(() => Targets.Refusal(server, server.Player(name), MarchType.PURPOSE_TYPE_FIGHT, x, y));
        List<long> Holdings() =>
            server.Loop.Ask(() =>
                Estates.Of(server.Player("Anna")).Select(static estate => estate.OccupationEnd).ToList()
            );
        long Copper() => server.Loop.Ask(() => Purse.Money(server.Player("Anna"), Purse.Copper).Value);
    }

    [Fact]
    public async Task After_an_undecided_fight_the_army_attacks_the_same_robbers_again()
    {
        await using var server = new LocalServer(new() { Places = new FlatPlaces(), FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Arm("Anna", 3000);
        var (x, y) = server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            var (x, y) = Cities.HomeOf(anna)!.Value;
            Frontier.Add(
                server.World,
                static piece => piece.WildPlaces,
                new()
                {
                    X = x + 5,
                    Y = y,
                    Kind = (CityType)Keep,
                    Level = 1,
                    Near = anna.Uid,
                }
            );
            // Record the attack as after an undecided fight.
            anna.Role.TriedWildPlaces.Add(
                new() { PackedTile = (int)PackedTile.Pack(x + 5, y), RestUntil = server.Clock.Now + Day }
            );
            Garrisons.Add(
                anna,
                Armies.Led(anna).Single(),
                (x + 5, y),
                ArmyStateOnGrid.GRID_STATUS_BATTLE,
                Fight,
                server.Clock.Now + 60
            );
            return (x + 5, y);
        });
        server.PassTime(60);
        Assert.Equal(
            "March_OwnField",
            server.Loop.Ask(() => Targets.Refusal(server, server.Player("Anna"), MarchType.PURPOSE_TYPE_FIGHT, x, y))
        );
    }

    [Fact]
    public async Task Hard_land_costs_attackers_soldiers_once_and_the_report_says_so()
    {
        const int heroes = 3000;
        const int percent = 2;
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Land = (Climate.Polar, Ground.Snow) },
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        var (army, x, y, count) = server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            var city = anna.Role.Cities[0];
            var place = (X: city.X + 5, Y: city.Y);
            server
                .World.Only<FrontierPiece>()
                .WildPlaces.Add(
                    new()
                    {
                        X = place.X,
                        Y = place.Y,
                        Kind = (CityType)Keep,
                        Level = 1,
                        Near = anna.Uid,
                    }
                );
            var own = Armies.Led(anna).Single();
            foreach (var hero in Armies.HeroesOf(anna, own))
                hero.SoldierCount = heroes;
            Armies.UpdateTotals(anna, own);
            return (own.Uid, place.X, place.Y, own.TotalCount);
        });
        Assert.Null(client.March(army, Fight, x, y));
        server.Clock.Advance(600);
        server.Clock.Advance(600);
        var story = server.Loop.Ask(() => server.Player("Anna").Own<SavedBattle>().Single().Actions);
        Assert.Contains($"#33,{count * percent / 100},0,{(int)Ground.Snow},{(int)Climate.Polar}", story);
    }
}
