/// <summary>Tests of tax collections.</summary>
public sealed class TaxTests
{
    [Fact]
    public async Task Taxes_are_free_after_a_pause_and_begin_anew_each_day()
    {
        const TAXATION_TYPE free = TAXATION_TYPE.TAXATION_TYPE_FREE;
        const TAXATION_TYPE paid = TAXATION_TYPE.TAXATION_TYPE_NOW;
        const int maxPerDay = 5;
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() => server.Build(server.Player("Anna"), BuildType.BUILD_TYPE_TAXATION));

        Assert.Null(Collect(free));
        Assert.Equal("UITaxation004", Collect(free)); // "Not yet"
        // A paid collection doesn't have to wait for the pause.
        Assert.Null(Collect(paid));
        Assert.Equal((2, 180L), (Taken(), server.Money("Anna", Purse.Silver)));
        // Two collections are done, so i runs from 2 to 4, and three more make five. An hour is a
        // long enough pause before each of them.
        for (var i = 2; i < maxPerDay; i++)
        {
            server.Clock.Advance(Hour);
            Assert.Null(Collect(free));
        }
        // At the limit, paying doesn't help either, and the refused order leaves the silver at
        // 180.
        Assert.Equal("UITaxation015", Collect(paid)); // "No more collections today."
        Assert.Equal((maxPerDay, 180L), (Taken(), server.Money("Anna", Purse.Silver)));
        server.Clock.Advance(Day);
        // The collections are gone once the day is over, before anyone collects again.
        Assert.Equal(0, Taken());

        // Returns null if the collection was accepted, or else the key of the refusal.
        string? Collect(TAXATION_TYPE type) => client.Refusal(TaxationOrders.C2S_SUB_MSG_TAXATION, (int)type);
        int Taken() => server.Loop.Ask(() => server.Player("Anna").Role.TaxCollections.Count);
    }
}
