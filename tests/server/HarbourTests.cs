using Server.Features;
using Server.World;

/// <summary>Tests of the trade houses at the harbours, and of what players know about them.</summary>
public sealed class HarbourTests
{
    [Fact]
    public async Task Harbours_near_a_moved_city_are_known_at_once()
    {
        var (x, y) = TradeHouses.PlaceOf(TradeHouses.All[^1]);
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [TestWorld.Town(x + 20, y)] },
                FixedTime = TestClock.Start,
            }
        );
        using var anna = TestClient.Settled(server);
        server.Loop.Ask(() => server.Build(server.Player("Anna"), BuildType.BUILD_TYPE_SHIPYARD, 2));
        HashSet<int> Known() =>
            server.Loop.Ask(() =>
                server.Player("Anna").Role.ExchangeHouses.Select(static house => house.SourceTrade).ToHashSet()
            );
        var knownBefore = Known();
        Assert.NotEmpty(knownBefore);
        // One of these houses is still waiting for an errand that can't be finished anywhere else, so it must stay in
        // the list of houses.
        var favour = GameTables
            .Get<TradeErrandConfig>()
            .Rows.First(errand =>
                knownBefore.Contains(errand.TradeID)
                && GameTables.Get<TaskMainConfig>().Find(errand.TaskID)!.CriteriaType != TaskCriteria.SailToHouse
            );
        server.Loop.Ask(() =>
            server.Player("Anna").Role.HouseErrands.Add(new() { SourceTrade = favour.TradeID, TaskId = favour.TaskID })
        );
        anna.Ask(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = x + 20, Y = y });
        anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_MIGRATE);
        Assert.Contains(TradeHouses.All[^1].TradeID, Known());
        Assert.Equal([favour.TradeID], knownBefore.Intersect(Known()));
    }

    /// <summary>On days when the harbours talk about a house, trading there must bring more than usual.</summary>
    [Fact]
    public void Trading_with_a_house_that_the_harbours_talk_about_pays_more()
    {
        var seller = TradeHouses.All[0];
        var buyer = TradeHouses.All[1];
        var gains = Enumerable
            .Range(20_000, 10_000)
            .ToLookup(
                static day => TradeHouses.SpecialPriceOn(day),
                day =>
                {
                    var offer = new TradeOffer(buyer, seller, Colour: 0, day);
                    return (double)(offer.BuyPrice - offer.SalePrice);
                }
            );
        var usual = gains[(SpecialPrice.PaysMore, seller)].Average();
        Assert.True(gains[(SpecialPrice.SellsForLess, seller)].Average() > usual);
        Assert.True(gains[(SpecialPrice.PaysMore, buyer)].Average() > usual);
    }
}
