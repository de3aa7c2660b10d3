using Server.World;

/// <summary>Base class of tests with a single player, Anna, who has a city.</summary>
public abstract class PlayerTest : ServerTest
{
    protected readonly LocalServer server;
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

    /// <summary>The player's data. It must be used on the world's thread, with <see cref="Ask{T}"/>.</summary>
    protected Player Anna => server.Player("Anna");

    /// <summary>Runs a function on the world's thread.</summary>
    protected T Ask<T>(Func<T> question) => server.Loop.Ask(question);

    /// <inheritdoc cref="Ask{T}"/>
    protected void Ask(Action action) => server.Loop.Ask(action);
}
