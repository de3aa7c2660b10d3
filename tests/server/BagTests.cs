using Server.World;

/// <summary>Tests of what players own, and of what rewards give them.</summary>
public sealed class BagTests
{
    const int CastlePlot = 1;

    [Fact]
    public async Task A_card_shortens_a_construction_and_is_used_up()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var city = client.City;
        var anna = server.Loop.Ask(() => server.Player("Anna"));
        long End() =>
            server.Loop.Ask(() => anna.City(city)!.Buildings.Find(building => building.ChunkId == CastlePlot)!.EndTime);
        server.Loop.Ask(() => Bag.Add(anna, "SpeedUp5m", 1));

        server.Loop.Ask(() =>
            anna.City(city)!.Buildings.Find(building => building.ChunkId == CastlePlot)!.EndTime =
                server.Clock.Now + 4000
        );
        var endBefore = End();
        client.Ask(
            BuildOperteType.UseCard,
            new UseBuildingCard
            {
                Kind = BuildType.BUILD_TYPE_CASTLE,
                Plot = CastlePlot,
                City = city,
                Card = "SpeedUp5m",
            }
        );
        Assert.Equal([CastlePlot], client.Answer(SCBuildConstuct.CardUsed));
        Assert.Equal((endBefore - 300, 0), (End(), server.Loop.Ask(() => Bag.Count(anna, "SpeedUp5m"))));
    }

    [Fact]
    public async Task Each_part_of_a_reward_goes_where_it_belongs()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            var limit = Purse.Stock(anna, Purse.Crop).Maximum;
            Purse.Stock(anna, Purse.Crop).Amount = limit - 100;
            var copper = Purse.Money(anna, Purse.Copper).Value;
            Rewards.Give(
                anna,
                [
                    Rewards.One("Copper", 700),
                    Rewards.One("ResCrop", 2500),
                    Rewards.One("Exp1001", 5),
                    new(DropKind.Reserves, "CityResCavalry", 50),
                    new(DropKind.Hero, "Hero4001", 1),
                ]
            );
            Assert.Equal((copper + 700, 5), (Purse.Money(anna, Purse.Copper).Value, Bag.Count(anna, "Exp1001")));
            // Resources that don't fit into the stores come in carts, so nothing is lost.
            Assert.Equal((limit + 400, 2), (Purse.Resource(anna, Purse.Crop), Bag.Count(anna, "ResourcesCrop1")));
            Assert.Equal(50, Reserves.Count(anna.City(anna.Role.MainCityUID)!, SoldierClass.Cavalry));
            Assert.Equal("Hero4001", anna.Own<Hero>().Last().Config);
        });
    }
}
