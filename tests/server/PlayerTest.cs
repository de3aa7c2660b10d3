using Server.World;

/// <summary>Base class of tests with a single player, Anna, who has a city.</summary>
public abstract class PlayerTest : ServerTest
{
    protected readonly TestClient client;

    protected PlayerTest(ServerOptions? options = null)
    {
        server = new(options ?? new() { FixedTime = TestClock.Start });
        client = TestClient.Settled(server);
    }

    public override async Task DisposeAsync()
    {
        client.Dispose();
        await server.DisposeAsync();
    }

    /// <summary>The player's data. It must be used on the world's thread, with <see cref="ServerTest.Ask{T}"/>.</summary>
    protected Player Anna => server.Player("Anna");
}
