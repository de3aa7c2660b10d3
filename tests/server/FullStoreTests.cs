/// <summary>Tests that refunds and one-time gifts reach players even when their stores are full.</summary>
public sealed class FullStoreTests : PlayerTest
{
    /// <summary>
    /// Amounts are set directly, past the limit: a store with a maximum of 1000 starts with 3000.
    /// </summary>
    public FullStoreTests() =>
        Ask(() =>
        {
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Purse.Stock(Anna, kind).Amount = Purse.Stock(Anna, kind).Maximum * 3;
        });

    /// <summary>
    /// One sum over all kinds shows a gain whichever resource it comes in.
    /// </summary>
    long Stores => Ask(() => Enumerable.Range(1, Purse.Kinds).Sum(kind => Purse.Resource(Anna, kind)));

    [Fact]
    public void The_refund_for_a_cancelled_construction_arrives_in_full_stores()
    {
        const int castlePlot = 1;
        var castle = TestOrders.Building(BuildType.BUILD_TYPE_CASTLE, castlePlot, client.City);
        client.Refusal(BuildOperteType.Build, castle);
        // Measured after paying, so that only the refund can lift the sum above it. The check asks
        // for some gain, not for the whole price.
        var storesAfterPaying = Stores;
        client.Refusal(BuildOperteType.Cancel, castle);
        Assert.True(Stores > storesAfterPaying);
    }

    [Fact]
    public void The_gift_of_a_new_rank_arrives_in_full_stores()
    {
        const int baronet = 4;
        const int enough = 100_000_000;
        // Both totals are raised far up, so that neither holds back the promotion.
        Ask(() => (Anna.Role.TotalAtkCityValue, Anna.Role.ExploitTotal) = (enough, enough));
        var storesBefore = Stores;
        client.Refusal(NobilityOrders.CS_NOBILITY_MSG_HONOUR_PROMOTE, baronet);
        Assert.True(Stores > storesBefore);
    }
}
