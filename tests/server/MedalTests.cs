using Server.Features;

/// <summary>Medals work while others can see them.</summary>
public sealed class MedalTests
{
    const int Show = 0, Hide = 1, Give = 2;

    [Fact]
    public async Task Three_are_shown_and_friends_can_have_one()
    {
        await using var server = new LocalServer(new ServerOptions { StandingTime = 1_700_000_000 });
        using var client = new TestClient(server);
        using var other = new TestClient(server);
        client.Settle("anna", "Anna", 6001);
        other.Settle("berta", "Berta", 6001);
        var (anna, berta) = server.Loop.Ask(() => (server.World.PlayerNamed("Anna")!, server.World.PlayerNamed("Berta")!));
        string[] medals = ["MedalAnvil", "MedalSheaf", "MedalOak", "MedalRoad"];
        server.Loop.Ask(() =>
        {
            foreach (var medal in medals) Bag.Add(anna, medal, 1);
            anna.Thing.Table("friend_rec").Add(("player uid", berta.Uid));
            return 0;
        });
        double Farms() => server.Loop.Ask(() => server.Rules.BuffBonus(anna, "", "CropOutputAdd"));
        var before = Farms();

        foreach (var medal in medals) client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_MEDAL, Show, medal);
        Assert.Equal("UI_CollectionsFull", client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO)[1].ToString());
        Assert.Equal(3, server.Loop.Ask(() => anna.Thing.Int("MedalCur")));
        Assert.True(Farms() > before);

        // Silver for the pilgrim's shell.
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_MEDAL, Give, "MedalRoad", berta.Uid, 1);
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_MEDAL, Give, "MedalSheaf", berta.Uid, 1);
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO);
        Assert.Equal((0, 1, 1), server.Loop.Ask(() => (Bag.Count(anna, "MedalRoad"), Bag.Count(berta, "MedalRoad"), anna.Thing.Int("MedalGiftCount"))));
        Assert.Equal(1, server.Loop.Ask(() => Bag.Count(anna, "MedalSheaf")));
    }
}
