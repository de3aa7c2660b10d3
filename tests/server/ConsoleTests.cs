using Server.Features;
using Server.Wire;

/// <summary>Orders by text change the world: only masters give them.</summary>
public sealed class ConsoleTests
{
    [Fact]
    public async Task Only_masters_give_orders()
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000, Masters = ["Anna"] });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        string Say(TestClient client, string order)
        {
            client.Ask(CustomHeader.CUSTOMMSG_GM, new WideText(order));
            return client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO)[^1].ToString()!;
        }
        int Chests(string name) => server.Loop.Ask(() => (int)Bag.Count(server.World.PlayerNamed(name)!, "Exp1001"));
        var before = (Chests("Anna"), Chests("Bert"));
        Assert.Contains("Only game masters", Say(bert, "give Exp1001 5"));
        Assert.Contains("5 Exp1001", Say(anna, "GIVE Exp1001 5"));
        Assert.Equal((before.Item1 + 5, before.Item2), (Chests("Anna"), Chests("Bert")));
        foreach (var (order, answer) in ((string, string)[])[("help", "occupy_city X Y"), ("give Nothing 1", "give ITEM COUNT"),
            ("give Exp1001 -1", "give ITEM COUNT"), ("occupy_city a b", "occupy_city X Y"), ("curtain 1 60", "rests for 60"),
            ("curtain 9 60", "curtain KIND"), ("", "Unknown")])
            Assert.Contains(answer, Say(anna, order));
    }
}
