using Server.World;

/// <summary>An army goes out to a field and comes home.</summary>
public sealed class MarchTests
{
    const int March = 3, Fight = 0, GoHome = 1, Way = 1;
    const long Start = 1_700_000_000;

    static Player Anna(LocalServer server) => server.World.PlayerNamed("Anna")!;
    static (string Uid, int X, int Y) Army(LocalServer server) =>
        server.Loop.Ask(() => Anna(server).Own(Schema.ArmyOwner).Select(army => (army.Uid, army.Int("ReturnX"), army.Int("ReturnZ"))).Single());
    static (int Status, int Marches) State(LocalServer server) =>
        server.Loop.Ask(() => (Anna(server).Own(Schema.ArmyOwner).Single().Int("MoveStatus"), Anna(server).Thing.Table("march_rec").Rows.Count));

    [Fact]
    public async Task A_march_survives_a_restart_and_ends_at_home()
    {
        var folder = Directory.CreateTempSubdirectory("ordovan").FullName;
        long there;
        await using (var server = new LocalServer(new() { StandingTime = Start, Folder = folder }))
        {
            using var client = TestClient.Settled(server);
            var (army, x, y) = Army(server);
            // The way between is the server's own.
            object[] order = [March, army, Fight, 0, 6, x, y, x + 90, y, x + 6, y + 8];
            Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, order));
            Assert.Equal((1, 1), State(server));
            Assert.Equal("UIArmyInBusy", client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, order));

            client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_MARCH, Way, army, server.Loop.Ask(() => Anna(server).Uid));
            var way = client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_MARCH);
            there = (long)way[^1];
            Assert.Equal([Way, army, 2, x, y, Start, x + 6, y + 8], way[..^1]);
            Assert.InRange(there, Start + 1, Start + 120);
        }
        await using (var server = new LocalServer(new() { StandingTime = there, Folder = folder }))
        {
            server.Clock.Advance(1);
            Assert.Equal((2, 1), State(server));
            server.Clock.Advance(there - Start);
            Assert.Equal((0, 0), State(server));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task Called_back_an_army_needs_as_long_as_it_was_gone()
    {
        await using var server = new LocalServer(new() { StandingTime = Start });
        using var client = TestClient.Settled(server);
        var (army, x, y) = Army(server);
        Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, March, army, Fight, 0, 4, x, y, x + 30, y));
        server.Clock.Advance(20);
        Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, March, army, GoHome, x + 30, y, x, y));
        Assert.Equal((2, 1), State(server));
        server.Clock.Advance(15);
        Assert.Equal((2, 1), State(server));
        server.Clock.Advance(10);
        Assert.Equal((0, 0), State(server));
    }
}
