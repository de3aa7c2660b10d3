/// <summary>Tests of tax collections.</summary>
public sealed class TaxTests
{
    [Fact]
    public async Task Taxes_are_free_after_a_pause_and_begin_anew_each_day()
    {
        const int free = 1;
        const int paid = 2;
        const int pause = 3600;
        const int most = 5;
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() => server.Build(server.Player("Anna"), BuildType.BUILD_TYPE_TAXATION));

        Assert.Null(Collect(free));
        Assert.Equal("UITaxation004", Collect(free));
        Assert.Null(Collect(paid));
        Assert.Equal((2, 180L), (Taken(), server.Money("Anna", Purse.Silver)));
        for (var i = 2; i < most; i++)
        {
            server.Clock.Advance(pause);
            Assert.Null(Collect(free));
        }
        Assert.Equal("UITaxation015", Collect(paid));
        Assert.Equal((most, 180L), (Taken(), server.Money("Anna", Purse.Silver)));
        server.Clock.Advance(24 * pause);
        Assert.Equal(0, Taken());

        string? Collect(int how) => client.Refusal(TaxationOrders.C2S_SUB_MSG_TAXATION, how);
        int Taken() => server.Loop.Ask(() => server.Player("Anna").Role.TaxCollections.Count);
    }
}
