using Server.World;

/// <summary>Tests of what players own, and of what rewards give them.</summary>
public sealed class BagTests : PlayerTest
{
    const int CastlePlot = 1;

    [Fact]
    public void A_card_shortens_a_construction_and_is_used_up()
    {
        var city = client.City;
        long End() => Ask(() => Anna.City(city)!.Buildings.Find(building => building.ChunkId == CastlePlot)!.EndTime);
        Ask(() => Bag.Add(Anna, "SpeedUp5m", 1));

        Ask(() =>
            Anna.City(city)!.Buildings.Find(building => building.ChunkId == CastlePlot)!.EndTime =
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
        Assert.Equal((endBefore - 300, 0), (End(), Ask(() => Bag.Count(Anna, "SpeedUp5m"))));
    }

    [Fact]
    public void Each_part_of_a_reward_goes_where_it_belongs()
    {
        Ask(() =>
        {
            var limit = Purse.Stock(Anna, Purse.Crop).Maximum;
            Purse.Stock(Anna, Purse.Crop).Amount = limit - 100;
            var copper = Purse.Money(Anna, Purse.Copper).Value;
            Rewards.Give(
                Anna,
                [
                    Rewards.One("Copper", 700),
                    Rewards.One("ResCrop", 2500),
                    Rewards.One("Exp1001", 5),
                    new(DropKind.Reserves, "CityResCavalry", 50),
                    new(DropKind.Hero, "Hero4001", 1),
                ]
            );
            Assert.Equal((copper + 700, 5), (Purse.Money(Anna, Purse.Copper).Value, Bag.Count(Anna, "Exp1001")));
            // Resources that don't fit into the stores come in carts, so nothing is lost.
            Assert.Equal((limit + 400, 2), (Purse.Resource(Anna, Purse.Crop), Bag.Count(Anna, "ResourcesCrop1")));
            Assert.Equal(50, Reserves.Count(Anna.City(Anna.Role.MainCityUID)!, SoldierClass.Cavalry));
            Assert.Equal("Hero4001", Anna.Own<Hero>().Last().Config);
        });
    }
}
