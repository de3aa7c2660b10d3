/// <summary>Tests of the levies of one day: the free ones, one that is hurried, and those for silver.</summary>
public sealed class LevyTests
{
    const ResType Crop = ResType.RESOURCE_TYPE_CROP;
    const ResType Stone = ResType.RESOURCE_TYPE_STONE;

    [Fact]
    public async Task Three_levies_with_a_cooldown_are_free_and_five_more_cost_rising_prices()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var city = client.City;
        client.Ask(CitySyncOrders.Whole, city);
        long Silver() => server.Money("Anna", Purse.Silver);
        void Set(long crop, long silver) =>
            server.Loop.Ask(() =>
            {
                Purse.Stock(server.Player("Anna"), Purse.Crop).Amount = crop;
                Purse.Money(server.Player("Anna"), Purse.Silver).Value = silver;
            });
        // Collects crops, and returns how many the player gets.
        int Collect()
        {
            client.Ask(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_FORCE_COLLECT, new RaiseLevy { Resource = Crop });
            var answer = client.Answer(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_FORCE_COLLECT);
            Assert.Equal((int)Crop, answer[0]);
            return (int)answer[1];
        }
        string? Refused(ResType kind) =>
            client.Refusal(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_FORCE_COLLECT, new RaiseLevy { Resource = kind });

        Set(crop: 6000, silver: 0);
        Assert.Equal("ui_resTrade_desMaxUpLimit", Refused(Crop));
        // The player's city yields no stone yet, so there is nothing to collect.
        Assert.Equal("ui_res_cannotGet", Refused(Stone));

        Set(crop: 0, silver: 29);
        Assert.Equal(600, Collect());
        Assert.Equal(600, server.Loop.Ask(() => Purse.Resource(server.Player("Anna"), Purse.Crop)));
        Assert.Equal("UISpeedUpLessMoney", Refused(Crop));
        Set(crop: 5850, silver: 30);
        // The player has paid, so the full amount arrives even if the stores can't hold it.
        Assert.Equal(600, Collect());
        Assert.Equal(0, Silver());
        server.Clock.Advance(Hour);
        Set(crop: 5850, silver: 0);
        // A free levy only fills the stores, and the rest is lost.
        Assert.Equal(150, Collect());

        server.Loop.Ask(() => Purse.Stock(server.Player("Anna"), Purse.Crop).Maximum = 20_000L);

        Set(crop: 0, silver: 49);
        Assert.Equal("UISpeedUpLessMoney", Refused(Crop));
        foreach (var (price, amount) in new (int, int)[] { (50, 600), (80, 720), (120, 840), (160, 960), (200, 1200) })
        {
            Set(crop: 0, silver: price);
            Assert.Equal(amount, Collect());
            Assert.Equal(0, Silver());
        }
        Set(crop: 0, silver: 1000);
        Assert.Equal("ui_res_cannotGet", Refused(Crop));
        server.Clock.Advance(Day);
        Set(crop: 0, silver: 0);
        Assert.Equal(600, Collect());
    }

    [Theory]
    [InlineData(200, 500, 0, 2f, 420)]
    [InlineData(200, 500, 20, 1.5f, 345)]
    [InlineData(7, 0, 0, 1f, 7)]
    public void A_levy_is_calculated_in_single_precision(int fields, int percent, int land, float hours, int gain)
    {
        var perHour = LevyRules.PerHour(fields, percent, land);
        Assert.Equal(gain, LevyRules.Gain(hours, perHour, rate: 100));
        Assert.Equal(gain * 3 / 2, LevyRules.Gain(hours, perHour, rate: 150));
    }
}
