using Server.Wire;

public class TerritoryTests
{
    [Fact]
    public async Task Clients_learn_who_holds_a_province_and_hear_of_each_change()
    {
        await using var server = new LocalServer(new ServerOptions { StandingTime = 1_700_000_000 });
        using var anna = new TestClient(server);
        using var bert = new TestClient(server);
        anna.Settle("anna", "Anna", 6001);
        server.Clock.Advance(1);
        anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_REGION);
        var before = Version();

        bert.Settle("bert", "Bert", 6001);
        server.Clock.Advance(1);
        var (uid, area) = server.Loop.Ask(() =>
            server.World.PlayerNamed("Bert") is { } player && player.Thing.Table("city_rec").Rows[0] is var city
                ? (player.Uid, server.Places.AreaAt(city.Int("x"), city.Int("y")).Area)
                : default
        );
        Assert.Equal([2, area, uid, new WideText("")], anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_REGION));
        Assert.NotEqual(before, Version());

        anna.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_REGION, 6001);
        var province = anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION);
        Assert.Equal([6001, 2, 0, 2, 0], province[..5]);
        Assert.Equal([2, 0, uid, 1, 1], province[9..14]);
        Assert.Equal([2, area], province[15..]);

        long Version() =>
            server.Loop.Ask(() =>
                server.World.PlayerNamed("Anna")!.Thing.Table("region_version_rec").Rows.Single().Long("version")
            );
    }
}
