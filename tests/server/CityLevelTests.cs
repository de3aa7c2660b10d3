using Server.Features;

/// <summary>Tests of a city's level on the world map.</summary>
public sealed class CityLevelTests
{
    [Fact]
    public async Task A_city_levels_up_when_its_castle_and_stores_allow_it()
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var city = client.City;
        var role = server.Loop.Ask(() => server.Player("Anna").Role);
        long Crop() => server.Loop.Ask(() => role.Resources.Find(resource => resource.ResourceType == 1)!.Amount);

        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL, city);
        Assert.Equal("UIPreBuildNotBuild", client.NextRefusal());

        server.Loop.Ask(() => role.Cities.Find(owned => owned.CityUid == city)!.Level = 3);
        var cropBefore = Crop();
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL, city);
        Assert.Equal([city, server.Clock.Now + 60], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_UPLEVEL_REC));
        Assert.Equal(cropBefore - 2000, Crop());

        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_CANCEL_UPLEVEL, city);
        Assert.Equal([city], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_CANCEL_UPLEVEL));
        Assert.Equal(cropBefore - 1000, Crop());
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL, city);
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_UPLEVEL_REC);
        int Walls() =>
            server.Loop.Ask(() =>
                Cities.MaxWallHealth(Cities.Of(server, server.Player("Anna"), Cities.MainOf(server.Player("Anna"))!))
            );
        var walls = Walls();
        server.Clock.Advance(60);
        Assert.Equal(walls * 110 / 100, Walls());
        Assert.Contains(client.ReadNews(), static news =>
            news.StartsWith("UpgradeCity_Done#", StringComparison.Ordinal)
            && news.EndsWith(",2", StringComparison.Ordinal)
        );
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_CCG_ASK_INFO, city);
        var level = new CityLevel
        {
            City = city,
            Level = 2,
            Castle = 3,
            UpgradeEnd = -1,
        };
        Assert.Equal(level, client.Answer<CityLevel>(ServerMsgDefine.SERVER_CUSTOMMSG_CCG_CITYINFO));
    }
}
