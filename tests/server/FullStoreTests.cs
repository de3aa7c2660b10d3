using Server.World;

/// <summary>Tests that refunds and one-time gifts reach players even when their stores are full.</summary>
public sealed class FullStoreTests : IAsyncLifetime
{
    readonly LocalServer server = new(new ServerOptions { FixedTime = TestClock.Start });
    TestClient client = null!;

    public Task InitializeAsync()
    {
        client = TestClient.Settled(server);
        Change(anna =>
        {
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                Purse.Stock(anna, kind).Amount = Purse.Stock(anna, kind).Maximum * 3;
        });
        return Task.CompletedTask;
    }

    public async Task DisposeAsync()
    {
        client.Dispose();
        await server.DisposeAsync();
    }

    [Fact]
    public void The_refund_for_a_cancelled_construction_arrives_in_full_stores()
    {
        const int castlePlot = 1;
        var castle = TestOrders.Building(BuildType.BUILD_TYPE_CASTLE, castlePlot, client.City);
        client.Refusal(BuildOperteType.Build, castle);
        var storesAfterPaying = Stores;
        client.Refusal(BuildOperteType.Cancel, castle);
        Assert.True(Stores > storesAfterPaying);
    }

    [Fact]
    public void The_gift_of_a_new_rank_arrives_in_full_stores()
    {
        const int baronet = 4;
        const int enough = 100_000_000;
        Change(static anna => (anna.Role.TotalAtkCityValue, anna.Role.ExploitTotal) = (enough, enough));
        var storesBefore = Stores;
        client.Refusal(NobilityOrders.CS_NOBILITY_MSG_HONOUR_PROMOTE, baronet);
        Assert.True(Stores > storesBefore);
    }

    long Stores =>
        server.Loop.Ask(() =>
            Enumerable.Range(1, Purse.Kinds).Sum(kind => Purse.Resource(server.Player("Anna"), kind))
        );

    void Change(Action<Player> change) => server.Loop.Ask(() => change(server.Player("Anna")));
}
