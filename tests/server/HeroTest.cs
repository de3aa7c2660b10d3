using Server.World;

/// <summary>Base class of tests of Anna's heroes.</summary>
public abstract class HeroTest : ServerTest
{
    protected readonly LocalServer server = new(new() { FixedTime = TestClock.Start });
    protected readonly TestClient client;

    protected HeroTest() => client = TestClient.Settled(server);

    public override async Task DisposeAsync()
    {
        client.Dispose();
        await server.DisposeAsync();
    }

    protected Player Anna => server.Player("Anna");

    protected void Give(string id, int count) => server.Loop.Ask(() => Rewards.Give(Anna, [Rewards.One(id, count)]));

    /// <summary>Returns how much the player has of an item or a currency.</summary>
    protected long Held(string id) => server.Loop.Ask(() => Costs.Held(Anna, id));
}
