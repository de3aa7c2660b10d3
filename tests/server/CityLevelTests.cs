/// <summary>Tests of a city's level on the world map.</summary>
public sealed class CityLevelTests
{
    [Fact]
    public async Task A_city_levels_up_when_its_castle_and_stores_allow_it()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var city = client.City;
        // A newly settled city is refused for want of a building. Raising the castle to level 3
        // afterwards is what removes this reason, so the same order then succeeds.
        Assert.Equal(
            BuildingRules.NeedsBuilding,
            client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL, city)
        );

        // With a castle of level 3, the upgrade takes a minute. A player who cancels it gets half of its price back.
        server.Loop.Ask(() => server.Player("Anna").Role.Cities.Single().Level = 3);
        // Read before the order, because the price is taken when the upgrade begins and not when
        // it ends: 2000 crop go at once, and cancelling brings 1000 of them back.
        var cropBefore = Crop();
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL, city);
        // The answer carries the time at which the upgrade ends. The test clock only moves when it
        // is told to, so the sum is exact.
        Assert.Equal([city, server.Clock.Now + 60], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_UPLEVEL_REC));
        Assert.Equal(cropBefore - 2000, Crop());

        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_CANCEL_UPLEVEL, city);
        Assert.Equal([city], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_CANCEL_UPLEVEL));
        Assert.Equal(cropBefore - 1000, Crop());

        // A finished upgrade strengthens the walls, and the player is told.
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL, city);
        // Waiting for this answer makes sure that the upgrade has begun before the walls are read
        // and the clock moves.
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_UPLEVEL_REC);
        var wallsBefore = Walls();
        server.Clock.Advance(Minute);
        // Level 2 adds a tenth to the walls. Multiplying before dividing keeps the whole-number
        // rounding to the last step.
        Assert.Equal(wallsBefore * 110 / 100, Walls());
        // The last part of the text is the level that was reached, here 2.
        Assert.Contains(client.ReadNews(), static news =>
            news.StartsWith("UpgradeCity_Done#", StringComparison.Ordinal)
            && news.EndsWith(",2", StringComparison.Ordinal)
        );
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_CCG_ASK_INFO, city);
        // An end of -1 means that no upgrade is under way any more.
        var level = new CityLevel
        {
            City = city,
            Level = 2,
            Castle = 3,
            UpgradeEnd = -1,
        };
        Assert.Equal(level, client.Answer<CityLevel>(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_CITYINFO));

        long Crop() => server.Loop.Ask(() => Purse.Resource(server.Player("Anna"), Purse.Crop));
        int Walls() =>
            server.Loop.Ask(() =>
                Cities.MaxWallHealth(Cities.Of(server, server.Player("Anna"), Cities.MainOf(server.Player("Anna"))!))
            );
    }
}
